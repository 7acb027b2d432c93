import { api } from "~/services/api";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** What blocks an automation account until the dealer resolves it. The service writes all texts. */
export type RequiredAction = {
  /** A `RequiredActionType`, or a code that is newer than this application. */
  type: string;
  title?: string;
  summary?: string;
  description?: string;
  info?: string;
  /** Which of these come depends on `type`. */
  data?: {
    customerId?: string;
    customerName?: string;
    locationId?: string;
    locationName?: string;
    currentCustomerName?: string;
    currentLocationName?: string;
    targetCustomerName?: string;
    targetLocationName?: string;
    offendingControllers?: { id?: string; name?: string; macAddress?: string }[];
  };
};

/** A resolution maps an account, updates a controller or moves it to another location. */
const changedByResolution = [
  "locationsLocationIdAccountRequiredActionV1",
  "locationsLocationIdAccountMappingsStateV1",
  "keysteadCustomersV1",
  "accountsAutomationV2",
  "automationControllersV1",
  "driversOsversionsV1",
  "devicesDetailsV1",
  "devicesV1",
] as const;

const staleTags = ["keysteadCustomersExternalAccountIdRequiredActionV1", ...changedByResolution] as const;

type Resolution = { externalAccountId: string; projectType?: string; resolutionType: string };

const requiredActionsApi = api.enhanceEndpoints({ addTagTypes: staleTags }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsLocationIdAccountRequiredActionV1: build.query<{ requiredAction?: RequiredAction }, { locationId: string }>({
      query: get("v1/locations/{locationId}/account/required-action"),
      providesTags: ["locationsLocationIdAccountRequiredActionV1"],
    }),
    postLocationsLocationIdAccountRequiredActionV1: build.mutation<ServiceAnswer, { locationId: string; requiredActionType: string }>({
      query: post("v1/locations/{locationId}/account/required-action"),
      invalidatesTags: changedByResolution,
    }),
    postKeysteadCustomersExternalAccountIdRequiredActionV1: build.mutation<ServiceAnswer, Resolution>({
      query: post("v1/keystead/customers/{externalAccountId}/required-action"),
      invalidatesTags: staleTags,
    }),
  }),
});

export const {
  useGetLocationsLocationIdAccountRequiredActionV1Query,
  usePostLocationsLocationIdAccountRequiredActionV1Mutation,
  usePostKeysteadCustomersExternalAccountIdRequiredActionV1Mutation,
} = requiredActionsApi;

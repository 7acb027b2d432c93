/*
 * Adds the subscription endpoints to the shared api and exports their hooks. Queries read
 * locations, plans and the two catalogs; two mutations add a plan or change one. Both mutations
 * invalidate the same set of tags, so open lists and summaries reload after a save without the
 * callers doing anything.
 */
import { api } from "~/services/api";
import { getList, getListUnder, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/**
 * The name is the only link to the catalogs, as a plan has no `sku` here.
 */
export type SystemSubscription = { systemSubscriptionId: string; planName?: string; planExpiration?: string };

/** Only the list of all dealers has a row for each plan. */
export type SubscribedLocationRow = Partial<SystemSubscription> & {
  locationId: string;
  customerId: string;
  dealerName: string;
  customerName: string;
  /**
   * May be missing, so messages need a fallback for it.
   */
  locationName?: string;
  address: string;
  phone: string;
  email: string;
};

/**
 * `sku` is what an addition sends, `name` what the user sees and what an existing plan is matched
 * by.
 */
export type SubscriptionPlanCatalog = { skus: { name: string; sku: string }[] };

/**
 * Canceling is an update of the plan like a new date, not a request of its own kind.
 */
type SubscriptionChange = { systemSubscriptionId: string } & ({ expirationDate: string } | { canceled: true });

// The last two are the location's own summary of its plans: the chips at its title, and its subscriptions page.
const changedByPlans = [
  "systemsubscriptionsLocationslistV1",
  "systemsubscriptionsLocationplansV1",
  "systemsubscriptionsSubscriptionPlanLocationIdV1",
  "systemsubscriptionsV1",
] as const;

/**
 * The new tag types must be made known before endpoints can use them. Both location lists share
 * one tag, so a change reloads whichever is open. The catalogs have no tag: adding a plan doesn't
 * change what can be chosen, and a reload would replace the open form with a loading indicator.
 */
const subscriptionsApi = api.enhanceEndpoints({ addTagTypes: changedByPlans }).injectEndpoints({
  endpoints: (build) => ({
    getSystemsubscriptionsLocationslistV1: build.query<{ items: SubscribedLocationRow[] }, void>({
      query: getList("v1/systemsubscriptions/locationslist"),
      providesTags: ["systemsubscriptionsLocationslistV1"],
    }),
    listDealerSubscribedLocations: build.query<{ items: SubscribedLocationRow[] }, { dealerId: string }>({
      query: getList("v1/systemsubscriptions/dealerlocations"),
      providesTags: ["systemsubscriptionsLocationslistV1"],
    }),
    listLocationSubscriptions: build.query<{ items: SystemSubscription[] }, { locationId: string }>({
      query: getList("v1/systemsubscriptions/locationplans"),
      providesTags: ["systemsubscriptionsLocationplansV1"],
      // A plan is edited from its row, which must be of this visit.
      keepUnusedDataFor: 0,
    }),
    getKeysteadPlanCatalog: build.query<SubscriptionPlanCatalog, void>({
      query: getListUnder("skus")("v1/systemsubscriptions/catalog/keystead"),
    }),
    getHalcyraPlanCatalog: build.query<SubscriptionPlanCatalog, void>({
      query: getListUnder("skus")("v1/systemsubscriptions/catalog/halcyra"),
    }),
    addSubscription: build.mutation<ServiceAnswer, { locationId: string; sku: string; expirationDate?: string }>({
      query: post("v1/systemsubscriptions"),
      invalidatesTags: changedByPlans,
    }),
    updateSubscription: build.mutation<ServiceAnswer, SubscriptionChange>({
      query: put("v1/systemsubscriptions"),
      invalidatesTags: changedByPlans,
    }),
  }),
});

export const {
  useGetSystemsubscriptionsLocationslistV1Query,
  useListDealerSubscribedLocationsQuery,
  useListLocationSubscriptionsQuery,
  useGetKeysteadPlanCatalogQuery,
  useGetHalcyraPlanCatalogQuery,
  useAddSubscriptionMutation,
  useUpdateSubscriptionMutation,
} = subscriptionsApi;

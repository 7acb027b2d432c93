/*
 * Adds endpoints to the app's shared RTK Query api for a household's workspace: reading the dealer
 * company's support contacts, storing which contact a location shows, and listing the household's
 * activity.
 */
import { api } from "~/services/api";
import { get, getList, put } from "~/services/requests";
import type { PagedResult, ServiceAnswer } from "~/services/serviceAnswer";
import type { Company } from "~/services/session/CompanyContext";

export type SupportProfiles = Pick<Company, "supportProfile1" | "supportProfile2">;
export type HouseholdActivityEntry = { activityId: string; createdAt: string; display: string };

const workspaceApi = api.enhanceEndpoints({ addTagTypes: ["locationsV3"] }).injectEndpoints({
  endpoints: (build) => ({
    /** `id` is the dealer company's. */
    getCompaniesSupportprofilesV1: build.query<SupportProfiles, { id: string }>({ query: get("v1/companies/supportprofiles") }),
    putLocationsV1: build.mutation<ServiceAnswer, { locationId: string; supportProfile: number }>({
      query: put("v1/locations"),
      // A failed write returns no tags, so nothing is read again. A successful one makes cached
      // reads tagged locationsV3 stale, and those on screen are fetched anew.
      invalidatesTags: (_answer, failure) => (failure ? [] : ["locationsV3"]),
    }),
    /** Newest first. */
    getConnectActivitiesV1: build.query<PagedResult<HouseholdActivityEntry>, { locationId: string }>({
      query: getList("v1/connect/activities"),
    }),
  }),
});

export const { useGetCompaniesSupportprofilesV1Query, usePutLocationsV1Mutation, useGetConnectActivitiesV1Query } = workspaceApi;

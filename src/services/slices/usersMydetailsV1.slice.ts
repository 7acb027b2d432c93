/*
 * Adds the read of the user's details to the shared `api`; it takes no argument, so its callers
 * share one cache entry.
 */
import { api } from "../api";
import { get } from "../requests";
import type { UserDetails } from "../session/UserContext";

export const usersMydetailsV1Api = api.enhanceEndpoints({ addTagTypes: ["usersMydetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getUsersMydetailsV1: build.query<UserDetails, void>({ query: get("v1/users/mydetails"), providesTags: ["usersMydetailsV1"] }),
  }),
});

export const { useGetUsersMydetailsV1Query } = usersMydetailsV1Api;

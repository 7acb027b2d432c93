/*
 * Adds the requests for operations staff to the shared API. Every write here invalidates the staff
 * tag, so that lists in use are read again. A deletion also takes the user out of the cached
 * lists, so the row can go even when the new read fails.
 */
import { api } from "~/services/api";
import { patchAll, patchOnSuccess } from "~/services/cachePatches";
import { del, getList, post, put } from "~/services/requests";
import type { ListQuery, PagedResult, ServiceAnswer } from "~/services/serviceAnswer";
import { withLists } from "~/services/withLists";
import type { UserGroup } from "../groups/groups.slice";

export type OpsGroup = Pick<UserGroup, "groupId" | "name">;

/** `phoneNumber` is in its full international form. */
export type OpsUserDetails = { firstName: string; lastName: string; phoneNumber: string; technicianId: string };

/** One of the service's own staff. */
export type OpsUser = Partial<OpsUserDetails> & { userId: string; fullName?: string; groups: OpsGroup[] };

export const opsUsersApi = api.enhanceEndpoints({ addTagTypes: ["opsusersV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getOpsusersV1: build.query<PagedResult<OpsUser>, { userId?: string }>({
      query: getList("v1/opsusers"),
      // A user may arrive without `groups`, while the type promises a list.
      transformResponse: (answer: PagedResult<OpsUser>) => ({ ...answer, items: answer.items.map((user) => withLists(user, "groups")) }),
      providesTags: ["opsusersV1"],
    }),
    getOpsusersGroupsV1: build.query<PagedResult<OpsGroup>, ListQuery>({ query: getList("v1/opsusers/groups") }),
    postOpsusersV1: build.mutation<ServiceAnswer, OpsUserDetails & { groupIds: string[] }>({
      query: post("v1/opsusers"),
      invalidatesTags: ["opsusersV1"],
    }),
    putOpsusersV1: build.mutation<ServiceAnswer, { userId: string; groupIds: string[] }>({
      query: put("v1/opsusers"),
      invalidatesTags: ["opsusersV1"],
    }),
    deleteOpsusersV1: build.mutation<ServiceAnswer, { userId: string }>({
      query: del("v1/opsusers"),
      invalidatesTags: ["opsusersV1"],
      // Refers to `opsUsersApi` inside its own definition, which works because the handler runs
      // only once a deletion is dispatched.
      onQueryStarted({ userId }, mutation): void {
        // With a, b and c in a cached list, deleting b leaves a and c.
        const removal = patchAll(opsUsersApi.endpoints.getOpsusersV1, (answer) => {
          answer.items = answer.items.filter((user) => user.userId !== userId);
        });
        patchOnSuccess(mutation, removal);
      },
    }),
  }),
});

/**
 * The deletion has no hook here because `removeOpsUser` dispatches it on the store.
 */
export const { useGetOpsusersV1Query, useGetOpsusersGroupsV1Query, usePostOpsusersV1Mutation, usePutOpsusersV1Mutation } = opsUsersApi;

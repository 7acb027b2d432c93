import { readAllPages } from "~/services/allPages";
import { api } from "~/services/api";
import { patchAll, patchOnSuccess } from "~/services/cachePatches";
import { del, getList, post, put } from "~/services/requests";
import type { ListQuery, PagedResult, ServiceAnswer } from "~/services/serviceAnswer";

export type GroupCustomerAccess = { customerId: string; hasAllLocations: boolean; locations?: { locationId: string }[] };

export type GroupPermissions = { hasAdministrationActions: boolean; hasDeleteActions: boolean; hasSurveillanceActions: boolean };

export type UserGroup = GroupPermissions & {
  groupId: string;
  name: string;
  description?: string;
  isOwner: boolean;
  canTransferOwnership?: boolean;
  hasAllCustomers: boolean;
  customers?: GroupCustomerAccess[];
  customerCount?: number;
  userCount?: number;
};

/** Replaces all that the group was. `customerIds` are whole customers, `locationIds` the chosen locations of the others. */
export type GroupBody = GroupPermissions & {
  name: string;
  description: string;
  hasAllCustomers: boolean;
  customerIds: string[];
  locationIds: string[];
  userIds: string[];
  customerCount?: number;
  userCount?: number;
};

/** Filters: `groupId`, `locationId` (the groups that cover it), `userId` (the user's groups). */
export type GroupQuery = ListQuery & { fields?: string };

/** Without a `limit`, so that every page is read. */
export const ALL_GROUPS: GroupQuery = { sort: "name:asc" };

const PAGE_SIZE = 100;
const readGroups = getList("v1/groups");

// A user's record names its groups, and a location's coverage counts them.
const changedByGroups = ["groupsV1", "usersV1", "locationsCoverageV1"] as const;

export const groupsApi = api.enhanceEndpoints({ addTagTypes: changedByGroups }).injectEndpoints({
  endpoints: (build) => ({
    /** With a `limit` the first page only, else all of them. */
    getGroupsV1: build.query<PagedResult<UserGroup>, GroupQuery>({
      async queryFn(query, _api, _options, send) {
        if (query.filter === "groupId:undefined") return { error: { status: "CUSTOM_ERROR", error: "Group ID is required" } };
        const first = send(readGroups({ ...query, offset: 0, limit: Math.min(query.limit || PAGE_SIZE, PAGE_SIZE) }));
        // Most companies have one page of groups, which also tells their number.
        const readPage = (page: { offset: number; limit: number }) => (page.offset === 0 ? first : send(readGroups({ ...query, ...page })));
        if (!query.limit) return readAllPages<UserGroup>(readPage, { cap: PAGE_SIZE });
        const { data, error } = await first;
        return error ? { error } : { data: data as PagedResult<UserGroup> };
      },
      providesTags: ["groupsV1"],
    }),
    getGroupsCustomersV1: build.query<PagedResult<{ name: string; locationAccessString: string }>, { groupIds: string[] }>({
      query: ({ groupIds }) => getList("v1/groups/customers")({ groupIds: groupIds.join(",") }),
      providesTags: ["groupsV1"],
    }),
    postGroupsV1: build.mutation<ServiceAnswer, GroupBody & { companyId: string }>({
      query: post("v1/groups"),
      invalidatesTags: changedByGroups,
    }),
    putGroupsV1: build.mutation<ServiceAnswer, GroupBody & { groupId: string }>({
      query: put("v1/groups"),
      invalidatesTags: changedByGroups,
    }),
    deleteGroupsV1: build.mutation<ServiceAnswer, { ids: string[] }>({
      query: del("v1/groups"),
      invalidatesTags: changedByGroups,
      onQueryStarted({ ids }, mutation): void {
        const removal = patchAll(groupsApi.endpoints.getGroupsV1, (answer) => {
          answer.items = answer.items.filter(({ groupId }) => !ids.includes(groupId));
        });
        patchOnSuccess(mutation, removal);
      },
    }),
  }),
});

export const { useGetGroupsV1Query, useGetGroupsCustomersV1Query, usePutGroupsV1Mutation } = groupsApi;

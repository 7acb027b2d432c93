import { readAllPages } from "~/services/allPages";
import { api } from "~/services/api";
import { patchAll, patchOnSuccess } from "~/services/cachePatches";
import { filterPair } from "~/services/filters";
import { del, get, getList, post, put } from "~/services/requests";
import type { ListQuery, PagedResult, ServiceAnswer } from "~/services/serviceAnswer";
import { withLists } from "~/services/withLists";

export type CompanyUser = {
  userId: string;
  /** The e-mail address. */
  username: string;
  fullName: string;
  /** An external user's own company. */
  companyName?: string;
  /** By name. */
  groups: string[];
  /** "PENDING" until the invitation is accepted. */
  status: "ENABLED" | "PENDING";
  isOwner: boolean;
  /** Belongs to another company and was granted access to this one. */
  isExternal: boolean;
  /** On the owner's row: whether the signed-in user may start the transfer. */
  canTransferOwnership?: boolean;
};

/** `fields` names what the answer must carry, separated by commas. */
export type UsersQuery = ListQuery & { fields?: string };
export type UsernameLookup = { companyName?: string; availableToInvite: boolean };
export type OwnershipTransfer = { newOwnerUserId: string; transferOwnerToGroupIds: string[] };

export const DEFAULT_USERS_SORT = "isOwner:desc,status:desc,name:desc";
const MAX_PAGE_SIZE = 1000;

const usersRequest = getList("v1/users");

/** Whoever has not signed up yet may have no name. */
const complete = (user: CompanyUser) => ({ ...withLists(user, "groups"), fullName: user.fullName ?? user.username ?? "" });
const completeAll = (answer: PagedResult<CompanyUser>) => ({ ...answer, items: answer.items.map(complete) });

// Groups count their members.
const usersAndGroups = ["usersV1", "groupsV1"] as const;

export const usersApi = api.enhanceEndpoints({ addTagTypes: usersAndGroups }).injectEndpoints({
  endpoints: (build) => ({
    /** One request. */
    getUsersV1: build.query<PagedResult<CompanyUser>, UsersQuery>({
      query: usersRequest,
      transformResponse: completeAll,
      providesTags: ["usersV1"],
    }),
    /** Every matching user; `limit` is only the size of the pages. */
    getMoreUsersV1: build.query<PagedResult<CompanyUser>, UsersQuery>({
      async queryFn({ limit, ...query }, _api, _options, send) {
        const readPage = (page: ListQuery) => send(usersRequest({ ...query, ...page }));
        const answer = await readAllPages<CompanyUser>(readPage, { limit, cap: MAX_PAGE_SIZE });
        return "data" in answer ? { data: completeAll(answer.data) } : answer;
      },
      providesTags: ["usersV1"],
    }),
    getUsersLookupV1: build.query<UsernameLookup, { username: string }>({ query: get("v1/users/lookup"), keepUnusedDataFor: 0 }),
    postUsersV1: build.mutation<{ ids: string[] }, { usernames: string[] }>({ query: post("v1/users"), invalidatesTags: ["usersV1"] }),
    deleteUsersV1: build.mutation<ServiceAnswer, { ids: string[] }>({
      query: del("v1/users"),
      invalidatesTags: usersAndGroups,
      onQueryStarted({ ids }, mutation): void {
        const removal = patchAll(usersApi.endpoints.getMoreUsersV1, (answer) => {
          answer.items = answer.items.filter(({ userId }) => !ids.includes(userId));
        });
        patchOnSuccess(mutation, removal);
      },
    }),
    /** Replaces the groups of these users. */
    putUsersGroupsV1: build.mutation<ServiceAnswer, { userIds: string[]; groupIds: string[] }>({
      query: put("v1/users/groups"),
      invalidatesTags: usersAndGroups,
    }),
    postUsersResendinviteV1: build.mutation<ServiceAnswer, { userId: string }>({
      query: post("v1/users/resendinvite"),
      invalidatesTags: ["usersV1"],
    }),
    postUsersTransferownershipV1: build.mutation<ServiceAnswer, OwnershipTransfer>({
      query: post("v1/users/transferownership"),
      invalidatesTags: usersAndGroups,
    }),
  }),
});

export const {
  useGetUsersV1Query,
  useGetMoreUsersV1Query,
  useGetUsersLookupV1Query,
  usePostUsersV1Mutation,
  usePutUsersGroupsV1Mutation,
  usePostUsersResendinviteV1Mutation,
} = usersApi;

/** The query whose first item is that user. */
export const oneUser = (userId: string): UsersQuery => ({ filter: filterPair("userId", userId) });

/*
 * Lets code outside React components make group calls through plain functions. Creating, updating
 * and deleting go through the slice's mutations on the store, whereas reading and the two
 * assignments call the API client directly and so run no slice mutation. The `v2` names are the
 * same functions as those without.
 */
import { apiClient } from "~/services/apiClient";
import type { PagedResult, ServiceAnswer } from "~/services/serviceAnswer";
import { store } from "~/services/store";
import { type GroupBody, type GroupQuery, groupsApi, type UserGroup } from "./groups.slice";

const { postGroupsV1, putGroupsV1, deleteGroupsV1 } = groupsApi.endpoints;

/**
 * `track: false` keeps no record of the mutation's state in the store, and `unwrap` makes a
 * failure reject.
 */
const create = (group: GroupBody & { companyId: string }) => store.dispatch(postGroupsV1.initiate(group, { track: false })).unwrap();
const update = (group: GroupBody & { groupId: string }) => store.dispatch(putGroupsV1.initiate(group, { track: false })).unwrap();

/** The group calls of the older screens. `read` answers one page, which its caller keeps. */
export const GroupsActions = {
  // The default applies only when no query is passed at all; a partial query is not filled up.
  read: (params: GroupQuery = { limit: 100, offset: 0, sort: "name:asc" }) =>
    apiClient.get<PagedResult<UserGroup>>("/v1/groups", { params }),
  create,
  createv2: create,
  update,
  updatev2: update,
  delete: (removal: { ids: string[] }) => store.dispatch(deleteGroupsV1.initiate(removal, { track: false })).unwrap(),
  assignUsers: (change: Pick<GroupBody, "userIds"> & { groupId: string }) => apiClient.patch<ServiceAnswer>("/v1/groups", change),
  assignCustomerAccess: (change: Pick<GroupBody, "hasAllCustomers" | "customerIds" | "locationIds"> & { groupId: string }) =>
    apiClient.patch<ServiceAnswer>("/v1/groups", change),
};

/*
 * Gathers the group calls for the older screens. Both kinds of write defined here run inside
 * `changeAccess`, and the read goes through `afterAccessChanges`.
 */
import { apiClient } from "~/services/apiClient";
import type { PagedResult, ServiceAnswer } from "~/services/serviceAnswer";
import { store } from "~/services/store";
import { afterAccessChanges, changeAccess } from "../../accessChanges";
import { type GroupBody, type GroupQuery, groupsApi, type UserGroup } from "../groups.slice";
import { createGroup, removeGroups } from "../groupWrites";

/**
 * `unwrap` turns a failed mutation into a rejection, which callers need for their `catch`.
 */
const update = (group: GroupBody & { groupId: string }) =>
  changeAccess(() => store.dispatch(groupsApi.endpoints.putGroupsV1.initiate(group, { track: false })).unwrap());
/**
 * Naming the fields in the type argument makes a caller pass just those, so the patch carries
 * nothing else of the group.
 */
const assign = <Field extends keyof GroupBody>(change: Pick<GroupBody, Field> & { groupId: string }) =>
  changeAccess(() => apiClient.patch<ServiceAnswer>("/v1/groups", change));

/** The group calls of the older screens. `read` answers one page, which its caller keeps. */
export const GroupsActions = {
  // A given object replaces the default as a whole: a caller that passes only offset and limit
  // sends no sort.
  read: (params: GroupQuery = { limit: 100, offset: 0, sort: "name:asc" }) =>
    afterAccessChanges(() => apiClient.get<PagedResult<UserGroup>>("/v1/groups", { params, list: "items" })),
  createv2: createGroup,
  updatev2: update,
  delete: removeGroups,

  // @unlinked No screen calls the operations from here on.
  create: createGroup,
  update,
  assignUsers: assign<"userIds">,
  assignCustomerAccess: assign<"hasAllCustomers" | "customerIds" | "locationIds">,
};

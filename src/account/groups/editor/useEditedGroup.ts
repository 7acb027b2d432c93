import { filterPair, joinFilters } from "~/services/filters";
import { storedRecord } from "~/services/storedRecord";
import { withEditedValues } from "~/ui/form/changedValues";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { afterAccessChanges } from "../../accessChanges";
import { type CompanyUser, usersApi } from "../../users/users.slice";
import { groupsApi, type UserGroup } from "../groups.slice";
import { type GroupFormValues, toFormValues } from "./groupForm";

/** `group` is absent for a new one, and for an id that no group has. */
export type EditedGroup = { group?: UserGroup; users: CompanyUser[]; startValues: GroupFormValues };

async function findGroup(...pairs: string[]): Promise<UserGroup | undefined> {
  const { items } = await storedRecord(groupsApi.endpoints.getGroupsV1, { limit: 1, filter: joinFilters(...pairs) }).read();
  return items[0];
}

/** A user names its groups only by name. Where that finds too many, two groups share the name, and the service has to tell them apart. */
async function findMembers(group: UserGroup, users: CompanyUser[]): Promise<string[]> {
  const userIds = users.filter((user) => user.groups.includes(group.name)).map((user) => user.userId);
  if (userIds.length <= (group.userCount ?? userIds.length)) return userIds;
  const answers = await Promise.all(userIds.map((userId) => findGroup(filterPair("groupId", group.groupId), filterPair("userId", userId))));
  return userIds.filter((_, index) => answers[index]);
}

async function readEditedGroup(groupId: string | undefined): Promise<EditedGroup> {
  const [group, { items: users }] = await Promise.all([
    groupId ? findGroup(filterPair("groupId", groupId)) : undefined,
    storedRecord(usersApi.endpoints.getMoreUsersV1, { limit: 1000 }).read(),
  ]);
  return { group, users, startValues: toFormValues(group, group ? await findMembers(group, users) : []) };
}

/** What an editor starts from: read when it opens, and never again under the user's hands. */
export function useEditedGroup(groupId: string | undefined) {
  return useFreshRead(() => afterAccessChanges(() => readEditedGroup(groupId)));
}

/** What to send of a group, which is stored whole. What was left alone is as it is by now: a colleague may have withdrawn a permission. */
export async function withGroupEdits(groupId: string, shown: GroupFormValues, edited: GroupFormValues) {
  const { group, startValues } = await afterAccessChanges(() => readEditedGroup(groupId));
  return group ? withEditedValues(startValues, shown, edited) : edited;
}

import { useQuery } from "@tanstack/react-query";
import { filterPair, joinFilters } from "~/services/filters";
import { store } from "~/services/store";
import { type CompanyUser, usersApi } from "../../users/users.slice";
import { groupsApi, type UserGroup } from "../groups.slice";
import { type GroupFormValues, toFormValues } from "./groupForm";

/** `group` is absent for a new one, and for an id that no group has. */
export type EditedGroup = { group?: UserGroup; users: CompanyUser[]; startValues: GroupFormValues };

const AFRESH = { subscribe: false, forceRefetch: true };

async function findGroup(...pairs: string[]): Promise<UserGroup | undefined> {
  const read = groupsApi.endpoints.getGroupsV1.initiate({ limit: 1, filter: joinFilters(...pairs) }, AFRESH);
  return (await store.dispatch(read).unwrap()).items[0];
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
    store.dispatch(usersApi.endpoints.getMoreUsersV1.initiate({ limit: 1000 }, AFRESH)).unwrap(),
  ]);
  return { group, users, startValues: toFormValues(group, group ? await findMembers(group, users) : []) };
}

/** What an editor starts from: read when it opens, and never again under the user's hands. */
export function useEditedGroup(groupId: string | undefined) {
  return useQuery({
    queryKey: ["editedGroup", groupId],
    queryFn: () => readEditedGroup(groupId),
    staleTime: "static",
    gcTime: 0,
    retry: false,
  });
}

/*
 * Reads one user together with the groups the user is in, as the starting values for an edit. A
 * company user takes two reads, which are joined into one record; an operations user takes one,
 * used as it comes. Both run inside `afterAccessChanges`, and both turn an empty answer into an
 * error, so a missing user ends as a failed read and not as an empty record.
 */
import { filterPair } from "~/services/filters";
import { storedRecord } from "~/services/storedRecord";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { afterAccessChanges } from "../accessChanges";
import { ALL_GROUPS, groupsApi } from "../groups/groups.slice";
import { type OpsGroup, opsUsersApi } from "../users/opsUsers.slice";
import { type CompanyUser, oneUser, usersApi } from "../users/users.slice";

export type EditedUser = Partial<Pick<CompanyUser, "fullName" | "username" | "companyName" | "isExternal" | "isOwner">> & {
  groups?: OpsGroup[];
};

function found<User>({ items: [user] }: { items: User[] }): User {
  if (!user) throw new Error("There is no such user");
  return user;
}

async function readCompanyUser(userId: string): Promise<EditedUser> {
  const [users, groups] = await Promise.all([
    storedRecord(usersApi.endpoints.getUsersV1, oneUser(userId)).read(),
    storedRecord(groupsApi.endpoints.getGroupsV1, { ...ALL_GROUPS, filter: filterPair("userId", userId) }).read(),
  ]);
  // A user record can carry `groups` of its own, so the group records come last and replace them.
  return { ...found(users), groups: groups.items };
}

const readOpsUser = (userId: string) => storedRecord(opsUsersApi.endpoints.getOpsusersV1, { userId }).read().then(found);

/** The user and the user's groups as they were when the page opened; an empty record without a `userId`. */
export function useEditedUser(userId: string | undefined, isOps: boolean) {
  return useFreshRead<EditedUser>(async () => {
    if (!userId) return {};
    return afterAccessChanges<EditedUser>(() => (isOps ? readOpsUser(userId) : readCompanyUser(userId)));
  });
}

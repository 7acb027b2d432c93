import { filterPair } from "~/services/filters";
import { store } from "~/services/store";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { ALL_GROUPS, groupsApi } from "../groups/groups.slice";
import { type OpsGroup, opsUsersApi } from "../users/opsUsers.slice";
import { type CompanyUser, oneUser, usersApi } from "../users/users.slice";

export type EditedUser = Partial<Pick<CompanyUser, "fullName" | "username" | "companyName" | "isExternal">> & { groups?: OpsGroup[] };

const ONCE = { subscribe: false, forceRefetch: true };

function found<User>({ items: [user] }: { items: User[] }): User {
  if (!user) throw new Error("There is no such user");
  return user;
}

async function readCompanyUser(userId: string): Promise<EditedUser> {
  const [users, groups] = await Promise.all([
    store.dispatch(usersApi.endpoints.getUsersV1.initiate(oneUser(userId), ONCE)).unwrap(),
    store.dispatch(groupsApi.endpoints.getGroupsV1.initiate({ ...ALL_GROUPS, filter: filterPair("userId", userId) }, ONCE)).unwrap(),
  ]);
  return { ...found(users), groups: groups.items };
}

const readOpsUser = (userId: string) => store.dispatch(opsUsersApi.endpoints.getOpsusersV1.initiate({ userId }, ONCE)).unwrap().then(found);

/** The user and the user's groups as they were when the page opened; an empty record without a `userId`. */
export function useEditedUser(userId: string | undefined, isOps: boolean) {
  return useFreshRead<EditedUser>(async () => {
    if (!userId) return {};
    return isOps ? readOpsUser(userId) : readCompanyUser(userId);
  });
}

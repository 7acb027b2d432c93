import { carriedOut } from "~/services/carriedOut";
import { store } from "~/services/store";
import { storedRecord } from "~/services/storedRecord";
import { changeAccess } from "../accessChanges";
import { opsUsersApi } from "./opsUsers.slice";
import { type OwnershipTransfer, oneUser, usersApi } from "./users.slice";

const UNTRACKED = { track: false };

const readUser = async (userId: string) => (await storedRecord(usersApi.endpoints.getUsersV1, oneUser(userId)).read()).items[0];

// What can't be sent twice. These reject only when nothing has happened, or nobody can tell.

export const removeCompanyUsers = (ids: string[]) =>
  changeAccess(() =>
    carriedOut(
      () => store.dispatch(usersApi.endpoints.deleteUsersV1.initiate({ ids }, UNTRACKED)).unwrap(),
      async () => (await Promise.all(ids.map(readUser))).every((user) => !user),
    ),
  );

export const removeOpsUser = (userId: string) =>
  changeAccess(() =>
    carriedOut(
      () => store.dispatch(opsUsersApi.endpoints.deleteOpsusersV1.initiate({ userId }, UNTRACKED)).unwrap(),
      async () => (await storedRecord(opsUsersApi.endpoints.getOpsusersV1, { userId }).read()).items.length === 0,
    ),
  );

export const transferOwnership = (transfer: OwnershipTransfer) =>
  carriedOut(
    () => store.dispatch(usersApi.endpoints.postUsersTransferownershipV1.initiate(transfer, UNTRACKED)).unwrap(),
    async () => Boolean((await readUser(transfer.newOwnerUserId))?.isOwner),
  );

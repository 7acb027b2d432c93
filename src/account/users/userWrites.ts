/*
 * Starts the user writes on the store itself, so callers need no hook. Both removals run inside
 * `changeAccess`, the counterpart of the `afterAccessChanges` around the older list's reads; the
 * transfer does not.
 */
import { store } from "~/services/store";
import { changeAccess } from "../accessChanges";
import { opsUsersApi } from "./opsUsers.slice";
import { type OwnershipTransfer, usersApi } from "./users.slice";

/**
 * Keeps the store from holding a result entry that no component would read.
 */
const UNTRACKED = { track: false };

// For the newer and the older screens. All three reject with the failure.

export const removeCompanyUsers = (ids: string[]) =>
  changeAccess(() => store.dispatch(usersApi.endpoints.deleteUsersV1.initiate({ ids }, UNTRACKED)).unwrap());

export const removeOpsUser = (userId: string) =>
  changeAccess(() => store.dispatch(opsUsersApi.endpoints.deleteOpsusersV1.initiate({ userId }, UNTRACKED)).unwrap());

export const transferOwnership = (transfer: OwnershipTransfer) =>
  store.dispatch(usersApi.endpoints.postUsersTransferownershipV1.initiate(transfer, UNTRACKED)).unwrap();

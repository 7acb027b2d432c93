import type { UserRights } from "~/services/session/UserContext";

/** The console's account pages are for operations users who manage the users of any brand. */
export function canManageUsers(rights: UserRights): boolean {
  return Boolean(rights.canManageKeysteadUsers || rights.canManageOpsUsers || rights.canManageHalcyraUsers);
}

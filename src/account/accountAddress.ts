/*
 * Builds the addresses of the account area's user pages on the root that `accountRoot` picks,
 * except the transfer of ownership, which has its place under the plain account root alone.
 */
import { encodeSegment } from "~/services/requests";
import { RoutePath } from "~/services/session/RoutePath";

/** Operations staff reach the area inside their console. */
export const accountRoot = (isOps = false) => (isOps ? RoutePath.ops.children.account : RoutePath.account);

export const usersAddress = (isOps = false) => `${accountRoot(isOps)}/users`;
/**
 * Where `encodeSegment` gives null or undefined, "-" keeps the last segment filled.
 */
export const editUserAddress = (userId: string, isOps = false) => `${accountRoot(isOps)}/edit-user/${encodeSegment(userId) ?? "-"}`;
export const addUserAddress = (isOps = false) => `${accountRoot(isOps)}/add-user`;
export const TRANSFER_OWNERSHIP_ADDRESS = `${RoutePath.account}/transfer-ownership`;

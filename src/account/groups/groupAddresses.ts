/*
 * Builds the addresses of the group pages, with both editor addresses opening on the permissions
 * tab.
 */
import { encodeSegment } from "~/services/requests";
import { RoutePath } from "~/services/session/RoutePath";
import { TRANSFER_OWNERSHIP_ADDRESS } from "../accountAddress";

export const GROUPS_ADDRESS = `${RoutePath.account}/groups`;
export const ADD_GROUP_ADDRESS = `${RoutePath.account}/add-group/permissions`;

/**
 * The id is encoded so that it stays a single segment of the path.
 */
export const editGroupAddress = (groupId: string) => `${RoutePath.account}/edit-group/${encodeSegment(groupId)}/permissions`;
export const transferOwnershipAddress = (groupId: string) => `${TRANSFER_OWNERSHIP_ADDRESS}/${encodeSegment(groupId)}`;

/*
 * Turns accounts, locations and invitations into flat rows for the two grids. A user gets a row
 * for each known location, and one row without a location if there is nothing to list. Ids unknown
 * to the customer can lead to the unassigned rows, depending on their place in the user's list.
 * Invitations to automation systems follow after all users, shaped like users so that one grid can
 * show both.
 */
import { formatInviteStatus } from "~/automation/account/invitation";
import type { AutomationAccountRecord, InviteStatus } from "~/services/slices/automationAccounts.slice";
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import type { LocationSummary } from "~/services/slices/Location";
import type { SystemTypes } from "../applications";

type Site = Pick<LocationSummary, "locationId" | "name">;

/** One user at one location, or the invitation to a location's automation system. */
export type CustomerUserRow = EndUserAppUser & { rowId: string; location?: Site; projects: SystemTypes };

/** `unassigned` holds the users who begin with, or have nothing but, locations that the customer does not have. */
export function buildCustomerUserRows(users: EndUserAppUser[], locations: Site[], accounts: AutomationAccountRecord[]) {
  // A Map keeps the order of insertion, so a user with access to all gets rows in the order of the
  // locations.
  const locationsById = new Map(locations.map((location) => [location.locationId, location]));
  const assigned: CustomerUserRow[] = [];
  const unassigned: CustomerUserRow[] = [];

  for (const user of users) {
    const { connectUserId, locationsAccess: access } = user;
    // Duplicates are removed because the row id is built from user and location and must be
    // unique. A missing list gives an empty set.
    const ids = access?.allLocations ? [...locationsById.keys()] : [...new Set(access?.locations)];
    const row = { ...user, projects: { hasOculinView: user.oculinView, hasVelmoraConnect: true } };
    if (ids.length === 0) assigned.push({ ...row, rowId: connectUserId });

    // Order matters. With "sold-mill" unknown and "wren-barn" known, the list sold-mill, wren-barn
    // gives an unassigned row and an assigned one; the reverse order gives the assigned row alone.
    let isListed = false;
    for (const id of ids) {
      const location = locationsById.get(id);
      isListed ||= Boolean(location);
      if (location) assigned.push({ ...row, rowId: `${connectUserId}-${id}`, location });
      else if (!isListed) unassigned.push({ ...row, rowId: `${connectUserId}-${id}` });
    }
  }

  assigned.push(...accounts.flatMap((account) => invitationRow(account, locationsById.get(account.locationId)) ?? []));
  return { assigned, unassigned };
}

function invitationRow(account: AutomationAccountRecord, location?: Site): CustomerUserRow | undefined {
  const { locationId, projectType = "", inviteInfo } = account;
  // The invitation's own status goes before the account's.
  const inviteStatus = (inviteInfo?.status ?? account.inviteStatus ?? "NOT_SENT") as InviteStatus;
  if (!location || !inviteInfo || inviteStatus === "NOT_SENT") return undefined;

  const rowId = `${locationId}-${projectType}-account`;
  // There is no account behind this row, so its id stands in for `connectUserId`.
  // `hasVelmoraConnect: false` is what the row menu recognises an invitation by.
  return {
    rowId,
    connectUserId: rowId,
    username: inviteInfo.invitedEmail || account.email || "",
    status: formatInviteStatus({ inviteStatus, inviteInfo }),
    location,
    projects: { hasOculinView: false, hasVelmoraConnect: false, hasKeystead: projectType === "KT", hasOrrin: projectType === "ORRIN" },
    oculinView: false,
    locationsAccess: { allLocations: false, locations: [locationId] },
  };
}

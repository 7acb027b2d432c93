/*
 * Builds the addresses of a location's client services in one place for links and redirects,
 * encoding the profile id as a single segment but adding `page` unchanged, slashes included.
 */
import { encodeSegment } from "~/services/requests";
import { type LocationIds, locationAddress } from "~/services/session/addresses";

export const commandsAddress = (ids: LocationIds) => locationAddress(ids, "client-services/commands");

export const networkControlsAddress = (ids: LocationIds) => locationAddress(ids, "client-services/network-controls");

/** `page` is "edit-profile", "add-schedule" or "edit-schedule/<id>/". */
export const profileAddress = (ids: LocationIds, profileId: string, page = "edit-profile") =>
  `${networkControlsAddress(ids)}/${encodeSegment(profileId)}/${page}`;

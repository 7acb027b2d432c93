/*
 * Holds the plain rules behind a location's row: which end-user apps are in use there, and which
 * handoff its menu offers.
 */
import { reachesLocation } from "~/client-services/access/endUserAccess";
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import type { LocationSummary } from "~/services/slices/Location";

/** The end-user apps in use at a location. */
export type Projects = { hasVelmoraConnect: boolean; hasOculinView: boolean };
export type LocationRow = LocationSummary & { projects: Projects };

/**
 * Any admitted user makes hasVelmoraConnect true, but an Oculin viewer counts only if admitted to
 * this very location. With no users both are false.
 */
export function projectsAt(locationId: string, users: EndUserAppUser[]): Projects {
  const admitted = users.filter((user) => reachesLocation(user, locationId));
  return { hasVelmoraConnect: admitted.length > 0, hasOculinView: admitted.some((user) => user.oculinView) };
}

export const formatProjects = ({ hasVelmoraConnect, hasOculinView }: Projects) =>
  [hasVelmoraConnect && "Velmora Connect", hasOculinView && "Oculin View"].filter(Boolean).join(", ");

/**
 * useLocationActions also builds the action's id and label from these words, so renaming one
 * changes what the menu shows.
 */
export type HandoffType = "keystead" | "orrin" | "surveillance";

/** A location offers one handoff at a time, that of its automation system first. */
export function offeredHandoff(location: Partial<LocationSummary>, offersAutomation: boolean): HandoffType | undefined {
  // The order of the checks is the priority: with all three ready, the answer is "keystead".
  // Without offersAutomation the first two are passed over, and "surveillance" can still be
  // offered.
  if (offersAutomation && location.readyForKeysteadHandoff) return "keystead";
  if (offersAutomation && location.readyForOrrinHandoff) return "orrin";
  return location.readyForOculinHandoff ? "surveillance" : undefined;
}

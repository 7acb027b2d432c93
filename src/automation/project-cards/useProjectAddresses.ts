/*
 * Builds the links to a location's project pages, all of them under one category of the current
 * location. The location ids are spread into the result, so callers can read `locationId` from the
 * same object.
 */
import { useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { encodeSegment } from "~/services/requests";
import { locationAddress } from "~/services/session/addresses";
import { projectCategory } from "../projectTypes";

/** The project pages below the route's category. */
export function useProjectAddresses() {
  const ids = useLocationIds();
  const { categoryId = projectCategory() } = useParams();
  // Segments are encoded one by one before the join, so the joining slashes stay separators. For
  // category `c`, `managementOf("d1")` asks for `categories/c/automation_management/d1`.
  const below = (...segments: string[]) => locationAddress(ids, ["categories", categoryId, ...segments].map(encodeSegment).join("/"));
  return {
    ...ids,
    category: below(),
    setUp: below("configuration", "set_up_project"),
    management: below("automation_management"),
    managementOf: (deviceId: string) => below("automation_management", deviceId),
    settings: below("automation-project-settings"),
    settingsOf: (deviceId: string, ...page: string[]) => below("automation-project-settings", deviceId, ...page),
  };
}

/*
 * Lists the release tiers and stores a location's choice of them. The release tier and the
 * firmware release tier are separate fields of the location record, so one request can change
 * either or both.
 */
import type { ReleaseTier, ReleaseTierChange } from "~/services/slices/locations.slice";
import { ok, type Routes } from "../answers";
import { ownLocation } from "../records";
import type { World } from "../world";

export const AUTOMATION_RELEASE_TIERS: ReleaseTier[] = [
  { id: "general", description: "General Release", enabled: true },
  { id: "early", description: "Early Access", enabled: true },
  { id: "trial", description: "Field Trial", enabled: false },
];

export default function releaseTierRoutes(routes: Routes, world: World) {
  routes.put("/v1/locations/releasetier", async (call) => {
    const { locationId, releaseTier, firmwareReleaseTier } = await call.req.json<ReleaseTierChange>();
    const location = ownLocation(call, world, locationId);
    // A tier that is omitted or empty leaves the stored one as it is, here and in the next line.
    if (releaseTier) location.releaseTier = releaseTier;
    if (firmwareReleaseTier) location.firmwareReleaseTier = firmwareReleaseTier;
    return ok(call);
  });
}

import type { ProSettings } from "~/services/slices/proSettings.slice";
import { ok, type Routes } from "../answers";
import { devicesAt, isAgent, ownLocation } from "../records";
import type { World } from "../world";

export default function proSettingsRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/prosettings", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    return ok(call, { deviceDiscovery: { deviceId: devicesAt(world, locationId).find(isAgent)?.deviceId } } satisfies ProSettings);
  });
}

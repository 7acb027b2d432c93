/*
 * Reads and sets the content filtering of a location, which is stored by router and not by
 * location. Both routes pick the router through the same helper, so they work on the same settings
 * while the connections stay as they are.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { routerFilteringOf } from "../network/routerSecurity.routes";
import { devicesAt, isConnected, ownLocation } from "../records";
import type { World } from "../world";

const LEVELS = ["BASIC", "LIGHT", "MEDIUM", "STRICT"];

export const keptBy = "site";

/** A location's filtering is that of its router. */
export default function contentFilteringRoutes(routes: Routes, world: World) {
  function routerAt(call: Call, locationId: unknown) {
    const routers = devicesAt(world, ownLocation(call, world, locationId).locationId).filter(({ type }) => type.startsWith("ROUTER"));
    // A connected router comes first. Otherwise the first one is taken, so its settings can still
    // be read; without a router the result is undefined.
    return routers.find(isConnected) ?? routers.at(0);
  }

  routes.get("/v1/locations/contentfiltering", (call) => {
    const router = routerAt(call, call.req.query("locationId"));
    return ok(call, router ? routerFilteringOf(world, router.deviceId) : { isContentFilteringEnabled: false });
  });

  routes.put("/v1/locations/contentfiltering", async (call) => {
    const { locationId, enableContentFiltering, contentFilteringOption } = await call.req.json();
    const router = routerAt(call, locationId);
    // Switching off needs no level, but a level that is sent must be known even then.
    const needsLevel = enableContentFiltering || contentFilteringOption !== undefined;
    if (needsLevel && !LEVELS.includes(contentFilteringOption)) throw new Refusal(400, "There is no such level of filtering.");
    // Nothing is stored for a router that is not connected, and the caller learns it from the
    // status in an ordinary answer.
    if (!router || !isConnected(router)) return ok(call, { status: "failure" });
    const stored = routerFilteringOf(world, router.deviceId);
    stored.isContentFilteringEnabled = Boolean(enableContentFiltering);
    stored.contentFilteringOption = contentFilteringOption ?? stored.contentFilteringOption;
    return ok(call, { status: "success" });
  });
}

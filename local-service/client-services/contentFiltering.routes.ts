import { ok, type Routes } from "../answers";
import { ownLocation } from "../records";
import { stateById, type World } from "../world";

const contentFilteringOf = stateById(() => ({ isContentFilteringEnabled: true, contentFilteringOption: "MODERATE" }));

export default function contentFilteringRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/contentfiltering", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    return ok(call, contentFilteringOf(world, locationId));
  });
}

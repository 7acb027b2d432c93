import type { Routes } from "../answers";
import { type World, worldState } from "../world";

/** The uploaded company logos, by id. */
export const logosOf = worldState(() => new Map<string, Blob>());

/** The file store from which the browser fetches them, without a token. */
export default function logoRoutes(routes: Routes, world: World) {
  routes.get("/logos/:logoId", (call) => {
    const logo = logosOf(world).get(call.req.param("logoId"));
    return logo ? new Response(logo) : call.body(null, 404);
  });
}

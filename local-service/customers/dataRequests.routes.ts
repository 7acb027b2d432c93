/*
 * Adds the id of the customer that ownCustomer finds for the caller to a list kept per world;
 * asking twice lists the same customer twice.
 */
import { ok, type Routes } from "../answers";
import { ownCustomer } from "../records";
import { type World, worldState } from "../world";

/** The customers whose data has been asked for. */
export const dataRequestsOf = worldState((): string[] => []);

export default function dataRequestRoutes(routes: Routes, world: World) {
  routes.post("/v1/customers/data-requests", async (call) => {
    dataRequestsOf(world).push(ownCustomer(call, world, (await call.req.json()).customerId).customerId);
    return ok(call);
  });
}

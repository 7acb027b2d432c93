import type { EndUserAppUser } from "~/services/slices/connectVelmoraconnectusersV1.slice";
import { ok, type Routes } from "../answers";
import { ownCustomer } from "../records";
import { stateById, type World } from "../world";

/** Without `locations` the account reaches all of the customer's. */
const account = (name: string, oculinView: boolean, locations?: string[]): EndUserAppUser => ({
  connectUserId: name,
  username: `${name}@customers.example`,
  status: "ENABLED",
  oculinView,
  locationsAccess: { allLocations: !locations, locations: locations ?? [] },
});

/** The accounts of the end-user app, by customer. */
export const endUsersOf = stateById((customerId): EndUserAppUser[] => {
  if (customerId === "harbour") return [account("marta", false), account("watchman", true, ["pier-7"])];
  if (customerId === "seven") return [account("reception", false, ["seven-1", "seven-3"]), account("caretaker", true, ["seven-3"])];
  return [];
});

export default function endUserRoutes(routes: Routes, world: World) {
  routes.get("/v1/connect/velmoraconnectusers", (call) => {
    const { customerId } = ownCustomer(call, world, call.req.query("customerId"));
    return ok(call, { items: endUsersOf(world, customerId) });
  });
}

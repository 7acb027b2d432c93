/*
 * Lists the usernames that are mapped to a location's company, each marked as certified; the
 * company is reached from the location by way of its customer.
 */
import { ok, type Routes } from "../answers";
import { dealerMappingsOf } from "../automation/partnerAccounts";
import { ownCustomer, ownLocation } from "../records";
import type { World } from "../world";

export default function locationDealerRoutes(routes: Routes, world: World) {
  routes.get("/v1/accounts/dealermappingsforlocation", (call) => {
    const { companyId } = ownCustomer(call, world, ownLocation(call, world, call.req.query("locationId")).customerId);
    return ok(call, { items: [...dealerMappingsOf(world, companyId)].map((username) => ({ username, ktCertified: true })) });
  });
}

/*
 * Shows which groups cover each location of a company, and sets the groups for several locations
 * at once. Both routes decide by `covers`, so access through a whole customer counts like access
 * to a single location. Changes go straight into the sets of the stored groups, which the group
 * routes read too.
 */
import { ok, Refusal, type Routes } from "../answers";
import { surveyHealth } from "../devices/health";
import { list } from "../lists";
import { companyLocations, locationsOf, ownLocation } from "../records";
import type { Location, World } from "../world";
import { covers, type Group, groupsOf, ownGroups } from "./groups";
import { administered } from "./members";

/** A group that had the whole customer keeps the customer's other locations. */
function takeLocationFrom(world: World, group: Group, { customerId, locationId }: Location) {
  // `delete` tells whether the whole customer was there. With locations a, b and c, taking b away
  // puts all three in as singles, and the last line then removes b, so it has to come last.
  if (group.customerIds.delete(customerId)) {
    for (const sibling of locationsOf(world, customerId)) group.locationIds.add(sibling.locationId);
  }
  group.locationIds.delete(locationId);
}

export default function coverageRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/coverage", (call) => {
    const { companyId } = call.var.user;
    const groups = [...groupsOf(world, companyId).values()];
    const healthOf = surveyHealth(world);
    const items = companyLocations(world, companyId).map((location) => {
      const { locationId, customerId, name } = location;
      const covering = groups.filter((group) => covers(group, location));
      // The owner's group has all customers, so it is among the covering ones; one other group is
      // enough to make this false.
      const isOwnerOnly = covering.every((group) => group.isOwner);
      return {
        locationId,
        customerId,
        customerName: world.customers.get(customerId)?.displayAs,
        name,
        licenseType: healthOf(location).licenseType,
        groupCount: covering.length,
        isMonitoredByOwnerOnly: isOwnerOnly,
        monitoredByOwnerOnly: isOwnerOnly,
      };
    });
    return call.req.query("limit") ? list(call, items) : ok(call, { items, totalCount: items.length });
  });

  routes.put("/v1/locations/groups", async (call) => {
    const companyId = administered(call);
    const { groupIds, locationIds } = await call.req.json();
    const chosen = ownGroups(world, companyId, groupIds);
    if (!Array.isArray(locationIds)) throw new Refusal(400, "A list of locations is required.");
    // The ids are all resolved before the loop begins, so one that is refused leaves the groups
    // unchanged.
    for (const location of locationIds.map((locationId) => ownLocation(call, world, locationId))) {
      for (const group of groupsOf(world, companyId).values()) {
        // An empty `groupIds` takes the locations out of the groups' lists. A group with all
        // customers still covers them.
        if (!chosen.includes(group)) takeLocationFrom(world, group, location);
        else if (!covers(group, location)) group.locationIds.add(location.locationId);
      }
    }
    return ok(call);
  });
}

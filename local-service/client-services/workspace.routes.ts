/*
 * Answers three requests of the household workspace: the support profiles of the caller's company,
 * the choice of one of them for a location, and a location's activity log. The location requests
 * go through ownLocation before anything is read or changed.
 */
import { ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import { ownLocation } from "../records";
import type { World } from "../world";
import { householdActivityOf } from "./householdActivity";

export default function workspaceRoutes(routes: Routes, world: World) {
  routes.get("/v1/companies/supportprofiles", (call) => {
    // A customer that is shared in names the caller's own company as its dealer here.
    const ownId = call.var.user.companyId;
    // Any id but that of the caller's own company leaves this undefined and ends in the 404.
    const company = call.req.query("id") === ownId ? world.companies.get(ownId) : undefined;
    if (!company) throw new Refusal(404, "The company could not be found.");
    return ok(call, { supportProfile1: company.supportProfile1, supportProfile2: company.supportProfile2 });
  });

  routes.put("/v1/locations", async (call) => {
    const { locationId, supportProfile } = await call.req.json();
    const location = ownLocation(call, world, locationId);
    // Compared strictly, so the text "1" is refused, and checked before the location is changed.
    if (supportProfile !== 1 && supportProfile !== 2) throw new Refusal(400, "The support profile must be 1 or 2.");
    location.supportProfile = supportProfile;
    return ok(call);
  });

  routes.get("/v1/connect/activities", (call) =>
    list(call, householdActivityOf(world, ownLocation(call, world, call.req.query("locationId")).locationId)),
  );
}

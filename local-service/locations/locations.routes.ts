/*
 * Serves the listing, creation, change and deletion of locations. Each route finds its location or
 * customer through the caller's ownership or company, then leaves the work on the record to the
 * helpers in locationRecords. Answers that carry locations are put together from the stored
 * record, its customer, its devices and its current activity. Of the two deletions, one refuses
 * while a controller is registered and the other unregisters it first.
 */
import type { NewLocation } from "~/services/slices/Location";
import type { LocationUpdate } from "~/services/slices/locations.slice";
import { ok, Refusal, type Routes } from "../answers";
import { automationSiteOf, isRegisteredController } from "../automation/automationSites";
import { unregister } from "../automation/projectLifecycle";
import { healthOf } from "../devices/health";
import { list } from "../lists";
import { companyLocations, devicesAt, isConnected, ownCustomer, ownLocation } from "../records";
import type { Location, World } from "../world";
import { locationActivityOf } from "./locationHeader.routes";
import { changeLocation, createLocation, deleteLocation, hasRegisteredController, locationSummary } from "./locationRecords";

/**
 * The order of the spreads decides which value wins: stored values replace the defaults above
 * them, and the summary and derived fields replace stored ones. A location without devices does
 * not count as offline, nor does one with two devices of which one is connected. Snapshots are
 * possible unless the record says false or the surveillance handoff is complete.
 */
function locationRecord(world: World, location: Location) {
  const devices = devicesAt(world, location.locationId);
  return {
    postalCodeOnly: false,
    disableAutoClaim: false,
    releaseTier: "general",
    firmwareReleaseTier: "prod",
    isSsidManagementEnabled: true,
    ...location,
    ...locationSummary(world, location, healthOf(devices)),
    email: world.customers.get(location.customerId)?.email,
    isOwner: !world.customers.get(location.customerId)?.isSharedIn,
    isOffline: devices.length > 0 && !devices.some(isConnected),
    canGrabSnapshots: location.canGrabSnapshots !== false && !locationActivityOf(world, location.locationId).surveillance.isHandoffComplete,
  };
}

export default function locationRoutes(routes: Routes, world: World) {
  const bothVersions = ["/v2/locations", "/v3/locations"];

  routes.on("GET", bothVersions, (call) => {
    const { customerId, locationId } = call.req.query();
    if (!customerId && !locationId) throw new Refusal(400, "A customer or a location must be named.");
    // When both ids are sent, the locationId decides and the customerId is ignored. The search
    // covers only the caller's company, so an id from elsewhere gives an empty list and not a
    // refusal.
    const records = companyLocations(world, call.var.user.companyId)
      .filter((location) => (locationId ? location.locationId === locationId : location.customerId === customerId))
      .map((location) => locationRecord(world, location));
    return list(call, records, { searchIn: ["name", "address"] });
  });

  routes.on("POST", bothVersions, async (call) => {
    const body = await call.req.json<NewLocation>();
    const { customerId, isSharedIn } = ownCustomer(call, world, body.customerId);
    if (isSharedIn) throw new Refusal(403, "No location can be added to a customer of another company.");
    // The request spells the field timezoneId and the record timeZoneId, so it is copied over. The
    // rest of the body can be passed whole because changeLocation picks out the fields it knows
    // and drops other keys.
    return ok(call, locationRecord(world, createLocation(world, customerId, { ...body, timeZoneId: body.timezoneId })));
  });

  routes.put("/v2/locations", async (call) => {
    const body = await call.req.json<LocationUpdate>();
    // The locationId in the body only finds the record; changeLocation does not write it.
    changeLocation(ownLocation(call, world, body.locationId), body);
    return ok(call);
  });

  routes.put("/v1/locations/notifications", async (call) => {
    const { locationId, enable } = await call.req.json<{ locationId: string; enable: boolean }>();
    ownLocation(call, world, locationId).hasNotificationsEnabled = enable;
    return ok(call);
  });

  routes.put("/v1/locations/autoclaim", async (call) => {
    const { locationId, disable } = await call.req.json<{ locationId: string; disable: boolean }>();
    // Once stored, this replaces the false that locationRecord gives by default.
    ownLocation(call, world, locationId).disableAutoClaim = disable;
    return ok(call);
  });

  // Unlike the plain deletion, this one gives up the registrations itself.
  routes.delete("/v2/locations/automation", (call) => {
    const location = ownLocation(call, world, call.req.query("locationId"));
    const site = automationSiteOf(world, location.locationId);
    if (site.customer?.isSharedIn) throw new Refusal(403, "You do not have delete permissions on this location.");
    // Must run before deleteLocation, which removes the controllers' device records or detaches
    // them from the location. The filter makes a separate array, so the loop does not depend on
    // the site's own list staying the same.
    for (const controller of site.controllers.filter(isRegisteredController)) unregister(site, controller);
    deleteLocation(call, world, location);
    return ok(call);
  });

  routes.delete("/v2/locations", (call) => {
    const location = ownLocation(call, world, call.req.query("locationId"));
    // The phrase must match exactly, capitals included. This and the refusals below all come
    // before the deletion, so a refused call changes nothing.
    if (call.req.query("confirmDelete") !== "DELETE LOCATION") throw new Refusal(400, "The deletion has not been confirmed.");
    if (world.customers.get(location.customerId)?.isSharedIn)
      throw new Refusal(403, "You do not have delete permissions on this location.");
    // The other deletion route is the one that gets past a registered controller; here it has to
    // be unregistered beforehand.
    if (hasRegisteredController(world, location)) {
      const internalError = "locations with an Velmora-registered automation controller can not be deleted";
      throw new Refusal(400, "The location could not be deleted.", { internalError });
    }
    deleteLocation(call, world, location);
    return ok(call);
  });
}

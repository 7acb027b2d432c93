/*
 * Serves two lists of locations: the detailed one covers a single customer, the simple one the
 * whole company of the user. Both join each location's summary with its health, and the shared
 * list helper gets the rows along with the fields to search. The detailed rows also tell which
 * handoffs a location is ready for.
 */
import type { Routes } from "../answers";
import { partnerAccountsOf } from "../automation/partnerAccounts";
import { hasCoordinates, surveyHealth } from "../devices/health";
import { list } from "../lists";
import { companyLocations, locationsOf, ownCustomer } from "../records";
import type { World } from "../world";
import { locationHeader } from "./locationHeader.routes";
import { locationSummary } from "./locationRecords";

function handoffReadiness(world: World, companyId: string, locationId: string) {
  // Without a partner account the project type is undefined, so the first two flags are false.
  const { projectType } = partnerAccountsOf(world, companyId).find((account) => account.locationId === locationId) ?? {};
  // A location with cameras is ready for the handoff until it is done, and for the reverse after
  // that; one without a system is ready for neither.
  const { hasSystem, isHandoffComplete } = locationHeader(world, locationId).surveillance;
  return {
    readyForKeysteadHandoff: projectType === "KT",
    readyForOrrinHandoff: projectType === "ORRIN",
    readyForOculinHandoff: hasSystem && !isHandoffComplete,
    readyForReverseOculinHandoff: hasSystem && isHandoffComplete,
  };
}

export default function locationListRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/morelocations", (call) => {
    const { customerId, companyId } = ownCustomer(call, world, call.req.query("customerId"));
    // The survey is set up once per request, and the function it returns then serves every row.
    const healthOf = surveyHealth(world);
    const rows = locationsOf(world, customerId).map((location) => ({
      ...locationSummary(world, location, healthOf(location)),
      ...handoffReadiness(world, companyId, location.locationId),
    }));
    // Query values are text, so the flag is compared as text: "true" keeps the rows without
    // offline devices.
    return list(call, rows, {
      searchIn: ["name", "address", "ispName"],
      filters: { connected: (row, value) => String(!row.hasOfflineDevices) === value },
      sortValues: { status: (row) => row.offlineDeviceCount, isp: (row) => row.ispName, update: (row) => !row.hasFirmwareUpdates },
    });
  });

  routes.get("/v2/locations/simple", (call) => {
    const healthOf = surveyHealth(world);
    const rows = companyLocations(world, call.var.user.companyId).map((location) => ({
      ...locationSummary(world, location, healthOf(location)),
      hasVerifiedAddress: hasCoordinates(location),
    }));
    return list(call, rows, { searchIn: ["name", "address", "customerName"] });
  });
}

/*
 * Builds the dashboard of a location from its devices, its last test results and its partner
 * account. An agent among the devices decides whether tests can be shown and run, and whether
 * there are results and reports. Sample figures derive from the location's place in the world's
 * map, so they differ between locations yet do not depend on chance.
 */
import type { LocationDashboard } from "~/locations/dashboard/dashboard.slice";
import { ok, type Routes } from "../answers";
import { accountAt } from "../automation/partnerAccounts";
import { devicesAt, isAgent, isConnected, ownLocation } from "../records";
import { stateById, type World } from "../world";

const RELEASE_TIERS = [
  { id: "prod", description: "Production", enabled: true },
  { id: "beta", description: "Beta", enabled: true },
];

const placeOf = (world: World, locationId: string) => [...world.locations.keys()].indexOf(locationId);

/** What a location's agent measured last. Whoever runs a test writes its result here. */
export const lastTestsOf = stateById((locationId, world) => {
  // Place 10 gives 437.6 down, 38.5 up and pings of 3.25 and 24.5. The remainders keep the speeds
  // above zero: they never fall below 122.6 and 17.5.
  const place = placeOf(world, locationId);
  const time = new Date(world.clock.now() - 5 * 3_600_000).toISOString();
  return {
    lastDownload: String(482.6 - (place % 9) * 45),
    lastUpload: String(41.5 - (place % 9) * 3),
    lastSpeedTestTime: time,
    lastLanPingTest: { result: 1.25 + (place % 4), host: "192.168.1.1", time },
    lastWanPingTest: { result: 14.5 + (place % 30), host: "198.51.100.1", time },
  };
});

function lastMonths(world: World) {
  const today = new Date(world.clock.now());
  // Date carries a month below zero into the year before: in February the three are January,
  // December and November. Leaving out the day gives the first, so a 31st skips no month.
  const months = [1, 2, 3].map((ago) => new Date(today.getFullYear(), today.getMonth() - ago));
  return months.map((first) => ({ year: first.getFullYear(), month: first.getMonth() }));
}

function dashboard(world: World, locationId: string): LocationDashboard {
  const devices = devicesAt(world, locationId);
  const agent = devices.find(isAgent);
  const hasAgent = Boolean(agent);
  // The last part of the address runs from 10 to 249, so places 240 apart share one. With no
  // device connected it is empty.
  return {
    publicIP: devices.some(isConnected) ? `203.0.113.${10 + (placeOf(world, locationId) % 240)}` : "",
    speedTestDeviceName: agent?.name ?? "",
    pingTestDeviceName: agent?.name ?? "",
    canDisplaySpeedTest: hasAgent,
    canDisplayPingTest: hasAgent,
    canRunSpeedTest: hasAgent,
    canRunPingTest: hasAgent,
    ...(hasAgent ? lastTestsOf(world, locationId) : { lastDownload: "", lastUpload: "" }),
    customerReports: { systemId: locationId, reports: hasAgent ? lastMonths(world) : [] },
    firmwareReleaseTiers: RELEASE_TIERS,
  };
}

export default function locationDashboardRoutes(routes: Routes, world: World) {
  routes.get("/v1/locations/dashboard", (call) =>
    ok(call, { items: dashboard(world, ownLocation(call, world, call.req.query("locationId")).locationId) }),
  );

  routes.get("/v1/systemsubscriptions/subscriptionPlan/:locationId", (call) => {
    // A location without an account gets an empty list, not an error.
    const { subscriptions = [] } = accountAt(call, world, call.req.param("locationId")) ?? {};
    return ok(call, { items: subscriptions.map(({ name, expirationDate }) => ({ name, expirationDate })) });
  });

  routes.get("/v1/locations/opentickets", (call) =>
    ok(call, { openTickets: accountAt(call, world, call.req.query("locationId"))?.openTickets ?? 0 }),
  );
}

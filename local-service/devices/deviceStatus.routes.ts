/*
 * Serves the running figures of a device, with one status route for each family in a table of
 * functions. Uptime and load are worked out from the world's clock, the PoE, WAN and filtering
 * figures come from the state kept by the network routes, and the rest is fixed. Nothing is stored
 * here, so a poll changes nothing.
 */
import { ok, type Routes } from "../answers";
import { routerFilteringOf } from "../network/routerSecurity.routes";
import { wanPortsOf } from "../network/routerWans";
import { poeSettingsOf } from "../network/switchPoe.routes";
import { reachableDevice } from "../records";
import type { Device, World } from "../world";

const DAY_SECONDS = 86_400;
const TERABYTE = 1024 ** 4;
const POE_BUDGET_WATTS = 130;

/** The figures of a running system. The load drifts with the clock, so that a poll has something to show. */
function systemStatus(world: World) {
  // The load steps up by one every 20 s, from 12 to 20, and then starts over: at 100 s it is 12 +
  // 5 = 17. The uptime begins at 26 hours and grows for a day before it repeats.
  const seconds = Math.floor(world.clock.now() / 1000);
  return { uptime: 26 * 3600 + (seconds % DAY_SECONDS), cpuUsage: 12 + (Math.floor(seconds / 20) % 9), memoryUsage: 43 };
}

function switchStatus(world: World, { deviceId, psuStatus }: Device) {
  // Adds up the ports' consumption, 0 if there are none. Ports drawing 65 W in all use 50 % of the
  // budget of 130 W.
  const watts = poeSettingsOf(world, deviceId).reduce((sum, port) => sum + port.powerConsumption, 0);
  const temperatures = psuStatus ? { cpuTempValue: 72, psuTempValue: 41 } : { tempValue: 38 };
  return { ...systemStatus(world), ...temperatures, powerConsumption: watts, budgetUtilization: (100 * watts) / POE_BUDGET_WATTS };
}

function routerStatus(world: World, { deviceId }: Device) {
  // `activeWAN` is undefined when no port has the status PRIMARY.
  return {
    ...systemStatus(world),
    activeWAN: wanPortsOf(world, deviceId).find(({ status }) => status === "PRIMARY")?.name,
    clients: 23,
    ...routerFilteringOf(world, deviceId),
    services: [
      { name: "DHCP", status: "enabled" },
      { name: "DNS", status: "enabled" },
      { name: "VPN", status: "enabled" },
      { name: "UPnP", status: "disabled" },
    ],
  };
}

function accessPointStatus(world: World) {
  return {
    sysInfo: { ...systemStatus(world), countryCode: "US" },
    radios: [
      { radioType1: "802.11n", interface: "2.4 GHz", enabled: true, clients: 4 },
      { radioType2: "802.11ac", interface: "5 GHz", enabled: true, clients: 11 },
    ],
  };
}

function surveillanceStatus(world: World, { type }: Device) {
  const { uptime } = systemStatus(world);
  // Anything but an NVR is answered as a camera, with its stream and no storage.
  if (type !== "NVR") return { uptime, streaming: "YES", bitrate: "4096 kbps", resolutionStatus: "2560x1440" };
  return {
    uptime,
    totalTime: 21 * DAY_SECONDS + 7200,
    eventTime: 53_400,
    oldestFull: new Date(world.clock.now() - 21 * DAY_SECONDS * 1000).toISOString(),
    storage: { total: 8 * TERABYTE, available: 2.6 * TERABYTE },
    drives: [1, 2].map((n) => ({ hddNum: `HDD ${n}`, status: "Normal" })),
  };
}

const statusByFamily = {
  switch: switchStatus,
  router: routerStatus,
  wap: accessPointStatus,
  oculin: surveillanceStatus,
  hub: systemStatus,
};

/** What the status tiles of a device's details card show. */
export default function deviceStatusRoutes(routes: Routes, world: World) {
  // Registers `/v1/switch/status` and so on from the keys of the table. Each function is called
  // with world and device; those that declare fewer parameters ignore the second.
  for (const [family, status] of Object.entries(statusByFamily)) {
    routes.get(`/v1/${family}/status`, (call) => ok(call, status(world, reachableDevice(call, world, call.req.query("deviceId")))));
  }
}

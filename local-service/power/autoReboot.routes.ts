/*
 * Keeps each power unit's list of watched hosts and resets outlets whose hosts do not answer. The
 * routes check a change, write it into the unit's state and then call `watchHosts`, which drops
 * the pending reset and plans a new one on the world's clock. After a reset it calls itself with a
 * higher count until the allowed attempts are used up. Whether a host answers is decided by its
 * name alone, in `responseTime`.
 */
import type { AutoRebootTimeouts } from "~/power/auto-reboot/autoReboot.slice";
import type { AutoRebootHosts, HostSlot } from "~/power/auto-reboot/watchList";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { canReset, outletsOf, resetOutlet } from "./outlets";

const SLOT_COUNT = 5;
const TEST_DURATION_MS = 1000;
/**
 * Both ends of a range are allowed.
 */
const TIMEOUT_RANGES = { timeoutBeforeReset: [1, 60], continuousTimeouts: [1, 10], pingDelay: [1, 30], rebootAttempts: [0, 10] };

export const autoRebootOf = stateById((deviceId, world) => {
  const hosts: HostSlot[] = [
    { name: "Main router", host: "192.168.1.1", protocol: "TCP", outlets: [1, 2] },
    { name: "Internet", host: "www.velmora.example", protocol: "TCP", outlets: [1] },
  ];
  const emptySlot: HostSlot = { name: "", host: "", protocol: "UDP", outlets: [] };
  // The list has five slots from the start, and each unused one is its own copy, so that changing
  // one leaves the others alone.
  const watchList: Required<AutoRebootHosts> = {
    sites: Array.from({ length: SLOT_COUNT }, (_, position) => hosts[position] ?? { ...emptySlot }),
    operators: outletsOf(world, deviceId).map((_, index) => (index === 0 ? "OR" : "AND")),
    maxSupportedHosts: SLOT_COUNT,
  };
  const timeouts: Required<AutoRebootTimeouts> = { timeoutBeforeReset: 5, continuousTimeouts: 3, pingDelay: 10, rebootAttempts: 2 };
  return { isEnabled: true, watchList, timeouts, cancelWatch: () => {} };
});

/** The site's own network answers, and so does every name below ".example". */
function responseTime(host: string) {
  if (host.startsWith("192.168.1.")) return 2;
  return host.endsWith(".example") ? 38 : "Timeout";
}

/**
 * Finds the outlets whose watched hosts are silent: with "OR" one silent host is enough, with
 * "AND" all of the outlet's hosts must be. Outlet numbers count from 1 and the operators from 0.
 */
function outletsToReboot(world: World, deviceId: string) {
  const { sites, operators } = autoRebootOf(world, deviceId).watchList;
  return outletsOf(world, deviceId).filter(({ config: { number } }) => {
    const hosts = sites.filter(({ host, outlets }) => host && outlets.includes(number));
    const silent = hosts.filter(({ host }) => responseTime(host) === "Timeout");
    // An outlet without hosts has 0 silent out of 0, which "AND" would take for all of them; the
    // first condition keeps it running.
    return silent.length > 0 && (operators[number - 1] === "OR" || silent.length === hosts.length);
  });
}

/** A host's answer never changes, so the watch begins anew only with a change of the settings. */
function watchHosts(world: World, deviceId: string, reboots = 0) {
  const unit = autoRebootOf(world, deviceId);
  const { timeoutBeforeReset, continuousTimeouts, pingDelay, rebootAttempts } = unit.timeouts;
  const outlets = outletsToReboot(world, deviceId);
  // With 0 attempts the resets go on without end. With 2, the watch resets at counts 0 and 1 and
  // stops at 2.
  const hasGivenUp = rebootAttempts > 0 && reboots >= rebootAttempts;
  // This comes before the early return, so that switching off, or a list whose hosts all answer,
  // also drops a reset already planned.
  unit.cancelWatch();
  if (!unit.isEnabled || hasGivenUp || outlets.length === 0) return;

  // With the default timeouts the first reset comes after 5 * 3 = 15 seconds, and the next 10 * 60
  // + 15 = 615 seconds later, which leaves the outlet's equipment time to start.
  const seconds = (reboots > 0 ? pingDelay * 60 : 0) + timeoutBeforeReset * continuousTimeouts;
  unit.cancelWatch = world.clock.after(seconds * 1000, () => {
    // Whether an outlet can be reset is asked when the time is up, not when the reset is planned.
    // The attempt counts even if none can.
    for (const outlet of outlets.filter(canReset)) resetOutlet(world, outlet);
    watchHosts(world, deviceId, reboots + 1);
  });
}

/** What a power unit's status says of its watched hosts. */
export function autoRebootReadings(world: World, deviceId: string) {
  const { isEnabled, watchList } = autoRebootOf(world, deviceId);
  const watched = watchList.sites.filter(({ host }) => host);
  return {
    autoReboot: isEnabled,
    connectionStatus: watched.map(({ name, host }) => ({ name, isConnected: responseTime(host) !== "Timeout" })),
  };
}

/**
 * A missing name or host fails too, because comparing undefined with a number is false. Empty ones
 * pass, as an unused slot has them.
 */
const isSlot = ({ name, host, protocol, outlets }: HostSlot) =>
  name?.length <= 23 && host?.length <= 255 && ["TCP", "UDP"].includes(protocol) && Array.isArray(outlets);

export default function autoRebootRoutes(routes: Routes, world: World) {
  // The device is looked up for this caller before its state is touched.
  const unitState = (call: Call, deviceId: unknown) => autoRebootOf(world, reachableDevice(call, world, deviceId).deviceId);

  routes.get("/v1/voltaro/websiteconfig", (call) => ok(call, unitState(call, call.req.query("deviceId")).watchList));

  routes.put("/v1/voltaro/websiteconfig", async (call) => {
    const { deviceId, ...fields } = await call.req.json<Partial<AutoRebootHosts> & { deviceId: string }>();
    const { watchList } = unitState(call, deviceId);
    // A field left out of the request keeps its stored value. The number of slots is compared with
    // the stored maximum, so a request cannot raise it.
    const { sites, operators } = { ...watchList, ...fields };
    if (sites.length !== watchList.maxSupportedHosts || !sites.every(isSlot))
      throw new Refusal(400, "Every host slot must be sent, whole.");
    if (operators.length !== outletsOf(world, deviceId).length || !operators.every((operator) => ["AND", "OR"].includes(operator)))
      throw new Refusal(400, "Every outlet needs an operator.");
    // Written only after both checks, so a refused request changes nothing. The stored object is
    // changed in place, because `watchHosts` reads it from the unit's state.
    Object.assign(watchList, { sites, operators });
    watchHosts(world, deviceId);
    return ok(call);
  });

  routes.post("/v1/voltaro/pinghosts", async (call) => {
    const { deviceId, addresses } = await call.req.json<{ deviceId: string; addresses?: HostSlot[] }>();
    reachableDevice(call, world, deviceId);
    // A missing list is refused, while an empty one passes and gets no responses.
    if (!addresses?.every(({ host, protocol }) => host && protocol)) throw new Refusal(400, "An address needs a host and a protocol.");
    // This is a real second, which moving the world's clock does not shorten.
    await new Promise((resolve) => setTimeout(resolve, TEST_DURATION_MS));
    return ok(call, { responses: addresses.map(({ host }) => ({ responseTime: responseTime(host) })) });
  });

  routes.get("/v1/voltaro/timeoutconfig", (call) => ok(call, unitState(call, call.req.query("deviceId")).timeouts));

  routes.put("/v1/voltaro/timeoutconfig", async (call) => {
    const body = await call.req.json();
    const { timeouts } = unitState(call, body.deviceId);
    // Goes through the known fields only, so the device id does not end up among the timeouts. One
    // value out of range throws before any is stored.
    const values = Object.entries(TIMEOUT_RANGES).map(([field, [min, max]]) => {
      const value = { ...timeouts, ...body }[field];
      if (!Number.isInteger(value) || value < min || value > max) throw new Refusal(400, `${field} must be from ${min} to ${max}.`);
      return [field, value];
    });
    Object.assign(timeouts, Object.fromEntries(values));
    watchHosts(world, body.deviceId);
    return ok(call);
  });

  for (const order of ["enable", "disable"]) {
    routes.post(`/v1/voltaro/autoreboot/${order}`, async (call) => {
      const { deviceId } = await call.req.json();
      unitState(call, deviceId).isEnabled = order === "enable";
      // Both orders need this call: "disable" only drops the planned reset, and "enable" starts
      // again with the count at 0.
      watchHosts(world, deviceId);
      return ok(call);
    });
  }
}

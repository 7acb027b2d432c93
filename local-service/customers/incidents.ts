import { type Device, type World, worldState } from "../world";

type StateEvent = { eventId: string; type: Device["connectionState"]; timestamp: string; acknowledgedBy: Set<string> };

/** From the moment a device leaves the connected state until it is back. The newest event stands first. */
type Incident = { referenceId: string; deviceId: string; events: StateEvent[] };

type Log = { incidents: Incident[]; openByDevice: Map<string, Incident>; eventCount: number };

const HOUR_MS = 3_600_000;

/** Incidents that were over before the service started: the states in turn, an hour apart. */
const PAST = [
  { deviceId: "camera-1", hoursAgo: 9, states: ["STATE3", "STATE4", "STATE1"] },
  { deviceId: "access-point-1", hoursAgo: 30, states: ["STATE2", "STATE1"] },
] as const;

function record(log: Log, deviceId: string, type: StateEvent["type"], time: number) {
  log.eventCount++;
  let incident = log.openByDevice.get(deviceId);
  if (!incident) {
    const scattered = Math.imul(log.eventCount, 0x9e3779b1) >>> 0;
    incident = { referenceId: scattered.toString(16).padStart(16, "0"), deviceId, events: [] };
    log.incidents.push(incident);
    log.openByDevice.set(deviceId, incident);
  }
  incident.events.unshift({ eventId: `event-${log.eventCount}`, type, timestamp: new Date(time).toISOString(), acknowledgedBy: new Set() });
  if (type === "STATE1") log.openByDevice.delete(deviceId);
}

const logOf = worldState((world) => {
  const log: Log = { incidents: [], openByDevice: new Map(), eventCount: 0 };
  for (const { deviceId, hoursAgo, states } of PAST) {
    for (const [step, state] of states.entries()) record(log, deviceId, state, world.clock.now() - (hoursAgo - step) * HOUR_MS);
  }
  return log;
});

/** Makes an event of a watched device's new state. Whoever takes a device away only briefly calls it; lasting changes are found anyway. */
export function noteConnectionState(world: World, device: Device) {
  if (!device.locationId || !device.hasNotificationsEnabled) return;
  const log = logOf(world);
  const last = log.openByDevice.get(device.deviceId)?.events[0];
  if (device.connectionState === (last?.type ?? "STATE1")) return;
  const wentAwayUnnoticed = !last && device.connectionState === "STATE4";
  record(log, device.deviceId, device.connectionState, (wentAwayUnnoticed && Date.parse(device.lastSeenTime)) || world.clock.now());
}

/** The incidents of a company's devices, the latest first. */
export function incidentsOf(world: World, companyId: string) {
  for (const device of world.devices.values()) noteConnectionState(world, device);
  return logOf(world)
    .incidents.flatMap((incident) => {
      const device = world.devices.get(incident.deviceId);
      const location = world.locations.get(device?.locationId ?? "");
      return device?.companyId === companyId && location ? [{ ...incident, device, location }] : [];
    })
    .sort((a, b) => b.events[0].timestamp.localeCompare(a.events[0].timestamp));
}

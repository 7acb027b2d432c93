/*
 * Works out what a port's power allocation becomes under a list of on and off changes, for one
 * port or for a whole list.
 */
import type { PoePortSettings } from "~/services/slices/poeSettings.slice";
import type { PortNumber } from "./portRows";

export type PoeAction = "enable" | "disable";

/** `id` is the port's number. */
export type PoeChange = { id: PortNumber; enable: boolean };

export const isPoeOff = (maxPowerAllocation: string | undefined) => maxPowerAllocation === "DISABLED";

/** Of several changes of one port the last holds. */
export function allocationAfter(changes: PoeChange[], port: PoePortSettings) {
  const change = changes.findLast(({ id }) => id === port.number);
  if (!change) return port.maxPowerAllocation;
  // Changes of port 2 to off and then on give "AUTO". An earlier allocation of another value is
  // not restored.
  return change.enable ? "AUTO" : "DISABLED";
}

export function withPoeChanges(settings: PoePortSettings[], changes: PoeChange[]) {
  // Makes new port objects, so the given settings stay untouched.
  return settings.map((port) => ({ ...port, maxPowerAllocation: allocationAfter(changes, port) }));
}

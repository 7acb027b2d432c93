import type { WirelessClientRecord } from "~/wifi/clients/NetworkClientLists";
import type { WirelessProfileDevice } from "../wirelessProfiles";

/** A client with two addresses stays twice. */
export const dedupeWirelessClients = (list: WirelessClientRecord[]) =>
  list.filter(({ Mac, Ip }, index) => list.findIndex((other) => other.Mac === Mac && other.Ip === Ip) === index);

export const describeClientOs = (manufacturer?: string, os?: string) => (manufacturer && os ? `${manufacturer} | ${os}` : "OS Unspecified");

export const shortProfileName = (name: string) => (name.length > 11 ? `${name.slice(0, 12)}...` : name);

export function toProfileDevice({ Name = "", Mac = "", OS = "", Mfg = "" }: WirelessClientRecord): WirelessProfileDevice {
  return { name: Name, macAddress: Mac, os: OS, manufacturer: Mfg };
}

/** The profile's devices that are not connected at the moment. */
export const absentDevices = (devices: WirelessProfileDevice[], clients: WirelessClientRecord[]) =>
  devices.filter(({ macAddress }) => !clients.some(({ Mac }) => Mac === macAddress));

/** What a profile holds after a save: every ticked MAC address once, connected or not. One that it had stays as it was stored. */
export function tickedDevices(tickedMacs: string[], clients: WirelessClientRecord[], stored: WirelessProfileDevice[]) {
  const known = [...clients.map(toProfileDevice), ...stored];
  const macs = new Set(known.map(({ macAddress }) => macAddress).filter((mac) => tickedMacs.includes(mac)));
  return [...macs].flatMap((mac) => [...stored, ...known].find(({ macAddress }) => macAddress === mac) ?? []);
}

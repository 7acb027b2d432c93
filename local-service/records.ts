import { type Call, Refusal } from "./answers";
import type { Customer, Device, Location, World } from "./world";

// A caller reaches only the records of the own company; those of another look as if they did not exist.

function own<Item>(call: Call, what: string, item: Item | undefined, companyId: string | undefined): Item {
  if (!item || companyId !== call.var.user.companyId) throw new Refusal(404, `The ${what} could not be found.`);
  return item;
}

export function ownCustomer(call: Call, world: World, customerId: unknown): Customer {
  const customer = world.customers.get(String(customerId));
  return own(call, "customer", customer, customer?.companyId);
}

export function ownLocation(call: Call, world: World, locationId: unknown): Location {
  const location = world.locations.get(String(locationId));
  return own(call, "location", location, location && world.customers.get(location.customerId)?.companyId);
}

export function ownDevice(call: Call, world: World, deviceId: unknown): Device {
  const device = world.devices.get(String(deviceId));
  return own(call, "device", device, device?.companyId);
}

export const customersOf = (world: World, companyId: string) => [...world.customers.values()].filter((one) => one.companyId === companyId);

export const locationsOf = (world: World, customerId: string) =>
  [...world.locations.values()].filter((one) => one.customerId === customerId);

export function companyLocations(world: World, companyId: string): Location[] {
  return [...world.locations.values()].filter((one) => world.customers.get(one.customerId)?.companyId === companyId);
}

export const devicesAt = (world: World, locationId: string) => [...world.devices.values()].filter((one) => one.locationId === locationId);

/** Only one of the cloud and the site's agent reaches it. */
export const isDegraded = (device: Device) => device.connectionState === "STATE2" || device.connectionState === "STATE3";

export const isConnected = (device: Device) => device.connectionState === "STATE1" || device.connectionState === "STATE2";

/** The on-site agent runs in a hub of its own or inside a router. */
export const isAgent = (device: Device) => device.type === "HUB" || device.type === "ROUTER_HUB";

/** An order for a device needs the device to be listening. */
export function reachableDevice(call: Call, world: World, deviceId: unknown): Device {
  const device = ownDevice(call, world, deviceId);
  if (!isConnected(device)) throw new Refusal(503, "The device is not connected.");
  return device;
}

export const isAutomationController = (device: Device) => ["KEYSTEAD", "KT", "ORRIN"].includes(device.type);

/*
 * Answers the device list: it picks the company's devices, narrows them by the request's filters,
 * turns each into a row and hands the rows to `list` together with the fields to search in. A
 * request without location, customer or device asks for the inventory.
 */
import type { Routes } from "../answers";
import { filterOf, list } from "../lists";
import { isConnected, isDegraded } from "../records";
import type { Device, World } from "../world";

/** What a row takes over from the device as it is, where the device has it. */
const LISTED_FIELDS = [
  ["deviceId", "name", "brand", "model", "firmware", "type", "class", "platform", "lanAddress", "macAddress", "isFaceplate"],
  ["locationId", "roomId", "roomName", "connectionState", "lastSeenTime", "statusMessage", "hasNotificationsEnabled"],
  ["poe", "ocpState", "batteryHealth", "hasBatteryCountMismatch", "triggeredAlarmCount"],
  ["hasWebConnectEnabled", "hasZintraData", "protocols", "rebootAction", "parentHubDeviceId"],
  ["firmwareUpdateStatus", "updateType", "isDeviceConfigSupported"],
].flat();

export function deviceListItem(world: World, device: Device): Record<string, unknown> {
  const row: Record<string, unknown> = {
    roomName: "Unassigned",
    statusMessage: "",
    customerId: world.locations.get(device.locationId ?? "")?.customerId,
    connected: isConnected(device),
    isFirmwareUpdateAvailable: device.hasFirmwareUpdate,
  };
  // A field that the device lacks keeps the default set above, so a device without a room reads
  // "Unassigned".
  for (const field of LISTED_FIELDS) row[field] = device[field] ?? row[field];
  // Inventory rows carry the name, brand and address a second time under other keys.
  if (device.locationId) return row;
  return { ...row, deviceName: device.name, brandName: device.brand, ipAddress: device.lanAddress };
}

export default function deviceListRoutes(routes: Routes, world: World) {
  routes.get("/v1/devices", (call) => {
    const { locationId, customerId, deviceId } = filterOf(call);
    const { monitored, degraded } = call.req.query();
    // With only a customer or device id, the location filter below lets all of the company's
    // devices through, placed or not.
    const isInventory = !locationId && !customerId && !deviceId;
    const rows = [...world.devices.values()]
      .filter((device) => device.companyId === call.var.user.companyId)
      .filter((device) => (isInventory ? !device.locationId : !locationId || device.locationId === locationId))
      .filter((device) => monitored !== "true" || device.hasNotificationsEnabled)
      .filter((device) => degraded !== "true" || isDegraded(device))
      .map((device) => deviceListItem(world, device));
    return list(call, rows, { searchIn: ["name", "brand", "model", "lanAddress", "macAddress"] });
  });
}

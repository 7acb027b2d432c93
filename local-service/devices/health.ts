/*
 * Boils a list of devices down to counts, flags and a license type. surveyHealth groups the
 * world's devices by location up front and passes healthOf the joined lists of the locations asked
 * about.
 */
import { isAgent, isDegraded } from "../records";
import type { Device, Location, World } from "../world";

export type Health = ReturnType<typeof healthOf>;

/** Only monitored devices count as offline or limited. */
export function healthOf(devices: Device[]) {
  const monitored = devices.filter((device) => device.hasNotificationsEnabled);
  const offlineDeviceCount = monitored.filter((device) => device.connectionState === "STATE4").length;
  const degradedDeviceCount = monitored.filter(isDegraded).length;
  // Counted over every device, monitored or not: an unmonitored one in STATE4 with an update adds
  // 0 to the offline count and 1 here.
  const firmwareUpdateCount = devices.filter((device) => device.hasFirmwareUpdate).length;
  return {
    deviceCount: devices.length,
    offlineDeviceCount,
    degradedDeviceCount,
    firmwareUpdateCount,
    hasOfflineDevices: offlineDeviceCount > 0,
    hasDegradedDevices: degradedDeviceCount > 0,
    hasFirmwareUpdates: firmwareUpdateCount > 0,
    licenseType: devices.some(isAgent) ? "pro" : "basic",
  };
}

/** Sorts the devices by location once, and then answers the health of any set of locations. */
export function surveyHealth(world: World): (...locations: Location[]) => Health {
  const byLocation = new Map<string | undefined, Device[]>();
  for (const device of world.devices.values()) {
    const devices = byLocation.get(device.locationId) ?? [];
    devices.push(device);
    byLocation.set(device.locationId, devices);
  }
  // A location without devices adds nothing, and one passed twice has its devices counted twice.
  return (...locations) => healthOf(locations.flatMap(({ locationId }) => byLocation.get(locationId) ?? []));
}

export const hasCoordinates = ({ geometry }: Location) => geometry.lat !== 0 && geometry.lng !== 0;

/*
 * Joins a location's devices with their rooms and offers them as a list or as an object keyed by
 * device id. The lookup builds on the list hook and runs it even when rooms aren't wanted, since
 * hooks can't be called conditionally.
 */
import { useMemo } from "react";
import { useDevicesWithRooms } from "~/automation/rooms/useDevicesWithRooms";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useLocationDevices } from "~/services/devices/useLocationDevices";

/**
 * One shared array: a new `[]` on each render would be a changed input for `useDevicesWithRooms`.
 */
const NO_DEVICES: DeviceListItem[] = [];

/** `roomGroup` is the path by which a grouped grid sorts a device under its room. */
export function useLocationDevicesWithRooms(locationId = "", skip = false) {
  const { data: devices = NO_DEVICES, isLoading } = useLocationDevices(locationId, skip);
  const withRooms = useDevicesWithRooms(locationId, devices);
  const data = useMemo(
    () => withRooms.map((device) => ({ ...device, roomGroup: [device.roomId ? device.roomName : "Unknown", device.deviceId] })),
    [withRooms],
  );
  return { data, isLoading };
}

/** There is no `data` before the devices have been read. */
export function useLocationDevicesById(locationId = "", withRooms = false, skip = false) {
  const { data: plain, isLoading } = useLocationDevices(locationId, skip);
  const roomed = useLocationDevicesWithRooms(locationId, skip).data;
  // The roomed list is an array even before the read, so `plain` has to tell whether there are
  // devices to show.
  const devices: DeviceListItem[] | undefined = plain && withRooms ? roomed : plain;
  const data = useMemo(() => devices && Object.fromEntries(devices.map((device) => [device.deviceId, device])), [devices]);
  return { data, isLoading, getDeviceById: (deviceId: string): DeviceListItem | undefined => data?.[deviceId] };
}

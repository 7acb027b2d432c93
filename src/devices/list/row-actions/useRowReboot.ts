import type { SyntheticEvent } from "react";
import { useRebootDeviceDialog } from "~/device-page/header/reboot/useRebootDeviceDialog";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { DeviceSource } from "~/services/devices/deviceDetails";

/** A faceplate goes down with its unit, and a discovered device only where the agent knows a way. */
export const canRebootDevice = (row: DeviceListItem) =>
  !row.isFaceplate && (row.class !== DeviceSource.Discovered || Boolean(row.rebootAction));

export function useRowReboot(row: DeviceListItem) {
  const { locationId } = useLocationIds();
  const reboot = useRebootDeviceDialog();
  return (click?: SyntheticEvent) => reboot(click, { ...row, locationId });
}

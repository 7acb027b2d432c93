import type { SyntheticEvent } from "react";
import { MANAGED_ACCESS_POINT_PLATFORM } from "~/device-page/header/reboot/sendReboot";
import { useRebootDeviceDialog } from "~/device-page/header/reboot/useRebootDeviceDialog";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { DeviceSource } from "~/services/devices/deviceDetails";
import { useWifiControllerId } from "~/wifi/controller/useManagedControllerList";

/** A faceplate goes down with its unit, and a discovered device only where the agent knows a way. */
export const canRebootDevice = (row: DeviceListItem) =>
  !row.isFaceplate && (row.class !== DeviceSource.Discovered || Boolean(row.rebootAction));

export function useRowReboot(row: DeviceListItem) {
  const isManaged = row.platform === MANAGED_ACCESS_POINT_PLATFORM;
  const { controllerId } = useWifiControllerId(useLocationIds().locationId, !isManaged);
  const reboot = useRebootDeviceDialog();
  return (click?: SyntheticEvent) => reboot(click, { ...row, controllerOrHubId: isManaged ? controllerId : row.parentHubDeviceId });
}

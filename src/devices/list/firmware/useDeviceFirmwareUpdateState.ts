import { isAutomationControllerType } from "~/automation/controller/controllerRegistration";
import { isInRoom, useAutomationControllers } from "~/automation/useAutomationControllers";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { deviceAddress } from "~/services/session/addresses";
import { blocksFirmwareUpdate } from "./firmwareRules";

export function useDeviceFirmwareUpdateState(row: DeviceListItem) {
  const { deviceId } = row;
  const { customerId, locationId } = useLocationIds();
  const isController = isAutomationControllerType(row.type);
  const project = useAutomationControllers({ locationId: isController ? locationId : "" });

  const isControllerReady =
    project.locationControllersWithProjects.at(0)?.registered &&
    project.locationControllers.some((controller) => controller.deviceId === deviceId && isInRoom(controller)) &&
    !project.isMismatchBetweenCloudServiceAndController;

  return {
    isDeviceUpdateAvailable: row.isFirmwareUpdateAvailable,
    isDeviceUpdateDisabled: blocksFirmwareUpdate(row) || (isController && !isControllerReady),
    updateFirmwarePath: customerId && locationId && deviceId && deviceAddress({ customerId, locationId, deviceId }, "update-firmware"),
  };
}

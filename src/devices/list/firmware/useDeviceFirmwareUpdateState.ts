/*
 * Works out for one device whether an update is available, what holds it back and where its update
 * page is. The row is enough for an ordinary device; a controller is also judged by its location's
 * project data.
 */
import { isAutomationControllerType } from "~/automation/controller/controllerRegistration";
import { isInRoom } from "~/automation/project/controllerRows";
import { useAutomationProjectStatus } from "~/automation/project/useAutomationProjectStatus";
import { useControllerRows } from "~/automation/project/useControllerRows";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { deviceAddress } from "~/services/session/addresses";
import { CONTROLLER_HINDRANCE, updateHindrance } from "./firmwareRules";

export function useDeviceFirmwareUpdateState(row: DeviceListItem) {
  const { deviceId } = row;
  const { customerId, locationId } = useLocationIds();
  const isController = isAutomationControllerType(row.type);
  // Hooks must run on every render, so the controller check picks their argument and does not skip
  // the calls.
  const projectLocationId = isController ? locationId : "";
  const project = useControllerRows(projectLocationId);
  const { isMismatchBetweenCloudServiceAndController } = useAutomationProjectStatus({ locationId: projectLocationId });

  // Registration is read from the first controller with a project in the location, but the room
  // must belong to this very device. An empty list gives undefined, which counts as not ready.
  const isControllerReady =
    project.locationControllersWithProjects.at(0)?.registered &&
    project.locationControllers.some((controller) => controller.deviceId === deviceId && isInRoom(controller)) &&
    !isMismatchBetweenCloudServiceAndController;

  return {
    isDeviceUpdateAvailable: row.isFirmwareUpdateAvailable,
    /** Absent when it can be updated. */
    updateHindrance: updateHindrance(row) ?? (isController && !isControllerReady ? CONTROLLER_HINDRANCE : undefined),
    updateFirmwarePath: customerId && locationId && deviceId && deviceAddress({ customerId, locationId, deviceId }, "update-firmware"),
  };
}

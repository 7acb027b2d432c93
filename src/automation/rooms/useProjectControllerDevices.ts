/*
 * Brings together the project's controllers, the location's devices and the current room names,
 * and answers the placed devices of one brand, marked as primary or secondary. The brand comes
 * from the controllers, the devices are filtered by it, and only then are they given their room
 * names, by which those without a room are dropped.
 */
import { useMemo } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { projectTypeOf } from "../projectTypes";
import { useDevicesWithRooms } from "./useDevicesWithRooms";

/** The devices of the project's brand that stand in a room of the route's location, the primary controller among them. */
export function useProjectControllerDevices() {
  const { locationId } = useLocationIds();
  const project = useAutomationControllers({ locationId });
  const deviceList = useLocationDevices(locationId);

  const primaryController = project.locationControllersWithProjects.find(({ deviceId }) => deviceId === project.automationDeviceId);
  // Without a primary, the first controller of the location sets the brand; without any controller
  // it is false and the device list stays empty.
  const projectType: string | false = (primaryController ?? project.locationControllers.at(0))?.projectType || false;

  // Keeps the same array between renders, so that the memo inside `useDevicesWithRooms`, which
  // depends on it, holds as well.
  const ofBrand = useMemo(
    () => (projectType && deviceList.data?.filter(({ type }) => projectTypeOf(type) === projectTypeOf(projectType))) || [],
    [projectType, deviceList.data],
  );
  // A device whose room is not among those read is named "Unknown" and stays; only "Unassigned" is
  // dropped.
  const devicesForProject = useDevicesWithRooms(locationId, ofBrand)
    .filter(({ roomName }) => roomName !== "Unassigned")
    .map((device) => {
      const isPrimary = device.deviceId === primaryController?.deviceId;
      // Without a primary controller no device is secondary, so `secondaryControllers` is empty
      // then.
      return { ...device, id: device.macAddress, isPrimary, isSecondary: Boolean(primaryController) && !isPrimary };
    });

  const account = project.automationAccountsResponse?.account;
  return {
    devicesForProject,
    isControllerRegistered: Boolean(project.locationControllersWithProjects.at(0)?.registered || account?.hasRegisteredController),
    primaryController,
    secondaryControllers: devicesForProject.filter(({ isSecondary }) => isSecondary),
    projectType,
    isLoading: deviceList.isLoading || project.isLoading,
    isFetching: deviceList.isFetching,
  };
}

import { skipToken } from "@reduxjs/toolkit/query";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { automationControllersApi } from "~/services/slices/automationControllers.slice";
import { automationKind } from "./FoundDevice";

const controllerList = automationControllersApi.endpoints.getAutomationControllersV1;

/** Answers the question whether a device that has just come to the location should be offered an automation project. */
export function useProjectCheck(locationId: string, deviceType: string | undefined) {
  const isController = Boolean(locationId && automationKind(deviceType));
  const { currentData: controllers } = controllerList.useQuery(isController ? { locationId } : skipToken, {
    refetchOnMountOrArgChange: true,
  });
  const [readControllers] = controllerList.useLazyQuerySubscription();

  return async function needsProject(deviceId: string): Promise<boolean> {
    if (!isController || controllers?.items.some((controller) => controller.hasProject)) return false;
    try {
      const [device, { items }] = await Promise.all([
        DevicesActions.getDeviceDetails<{ connected?: boolean }>(deviceId),
        readControllers({ locationId }).unwrap(),
      ]);
      return device.data.connected === true && !items.some((controller) => controller.deviceId === deviceId && controller.hasProject);
    } catch {
      return false;
    }
  };
}

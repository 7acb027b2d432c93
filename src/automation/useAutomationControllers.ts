import { skipToken } from "@reduxjs/toolkit/query";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { useLocationDevices } from "~/services/devices/useLocationDevices";
import { type AutomationAccount, useGetAccountsAutomationV2Query } from "~/services/slices/accountsAutomationV2.slice";
import { type AutomationControllerListItem, useGetAutomationControllersV1Query } from "~/services/slices/automationControllersV1.slice";
import { useDevicesWithRooms } from "./rooms/useDevicesWithRooms";

export type AutomationController = AutomationControllerListItem & { roomName: string };

const NO_CONTROLLERS: AutomationControllerListItem[] = [];

export const isInRoom = ({ roomName }: AutomationController) => roomName !== "Unassigned";

function disagree(account: NonNullable<AutomationAccount["account"]>, primary?: AutomationControllerListItem) {
  if (!primary || primary.registered !== account.hasRegisteredController) return true;
  return primary.registered && (account.controllerId !== primary.deviceId || account.projectType !== primary.projectType);
}

/** The controllers of a location; the first with a project is its primary one. Without a location nothing is read. */
export function useAutomationControllers({ locationId }: { locationId: string }) {
  const location = locationId ? { locationId } : skipToken;
  const controllers = useGetAutomationControllersV1Query(location, { refetchOnMountOrArgChange: 10 });
  const accounts = useGetAccountsAutomationV2Query(location, { refetchOnMountOrArgChange: 10 });
  const devices = useLocationDevices(locationId).data;

  const locationControllers = useDevicesWithRooms(locationId, controllers.currentData?.items ?? NO_CONTROLLERS);
  const locationControllersWithProjects = locationControllers.filter(({ hasProject }) => hasProject);
  const primary = locationControllersWithProjects.at(0);

  // What a controller last said before it went offline proves nothing.
  const isPrimaryOffline =
    devices?.find(({ deviceId }) => deviceId === primary?.deviceId)?.connectionState === ConnectionState.Disconnected;
  const canCompare = locationControllers.length > 0 && !isPrimaryOffline && !controllers.isFetching && !accounts.isFetching;
  const account = accounts.currentData?.account;

  return {
    locationControllers,
    locationControllersWithProjects,
    isMismatchBetweenCloudServiceAndController: Boolean(canCompare && account && disagree(account, primary)),
    isLoading: controllers.isLoading || accounts.isLoading,
  };
}

/*
 * Combines the controller list and the automation account of the route's location into one picture
 * of a device's registration. The device's row is looked up by id, `compareRegistration` sets it
 * against the account, and the result is returned together with the data and the fetch flags of
 * both reads.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useParams } from "react-router";
import { ConnectionState } from "~/services/devices/ConnectionState";
import { useGetAccountsAutomationV2Query } from "~/services/slices/automationAccounts.slice";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { useRoomAssigned } from "../rooms/useRoomAssigned";
import { compareRegistration, isAutomationControllerType } from "./controllerRegistration";

/** For a controller at the route's location. For any other device nothing is read and everything is false. */
export function useControllerRegistrationState(deviceId = "", type = "", connectionState: string = ConnectionState.Disconnected) {
  const { locationId = "" } = useParams();
  const isController = Boolean(locationId && deviceId) && isAutomationControllerType(type);
  const location = isController ? { locationId } : skipToken;
  const controllers = useGetAutomationControllersV1Query(location);
  const accounts = useGetAccountsAutomationV2Query(location);

  const controller = controllers.currentData?.items.find((item) => item.deviceId === deviceId);
  const { hasRoomAssigned } = useRoomAssigned(locationId, controller?.roomId);
  // A mismatch can be judged only while the device is connected and both reads have succeeded and
  // are at rest. During a refetch one side could be newer than the other and seem to contradict
  // it.
  const canDetectMismatch =
    connectionState === ConnectionState.Connected && [controllers, accounts].every((read) => read.isSuccess && !read.isFetching);
  const comparison = compareRegistration({ deviceId, controller, account: accounts.currentData?.account, canDetectMismatch });

  return {
    ...comparison,
    cloudServicesAccount: accounts.currentData,
    controller,
    hasRoomAssigned,
    isController,
    isFetching: controllers.isFetching || accounts.isFetching,
    isFetchingAccounts: accounts.isFetching,
    isFetchingController: controllers.isFetching,
    isSecondaryController: isController && comparison.isSecondaryController,
  };
}

/*
 * Combines the location's controller list, its automation account and the primary controller's
 * details and Keystead status into one object that tells the state of the project. The list and
 * the account come first, since the primary's device ID is taken from them, and the two device
 * reads are skipped until it is known. What those two answer then sets how often they are polled.
 * When an OS update ends, everything is read again. Offline and mismatch are claimed only from
 * finished reads, so that half-loaded data raises no false alarm.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useCallback, useEffect, useEffectEvent, useMemo, useState } from "react";
import { shallowEqual } from "react-redux";
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { devicesApi } from "~/services/slices/devices.slice";
import { hasInvitation } from "../account/invitation";
import { useLocationAutomationAccount } from "../account/useLocationAutomationAccount";
import { controllerFactsApi } from "../controller/controllerFacts.slice";
import {
  countProjects,
  directorStatusOf,
  firstWithProject,
  isDirectorBusy,
  isReadyForHandoff,
  isUpdatingOs,
  LOCK_POLL_MS,
  registrationsDiffer,
} from "./projectStatus";

/**
 * The number counts seconds, unlike the polling intervals, which are milliseconds: a cached answer
 * is read again on mount or on a new argument only once it is more than 10 seconds old.
 */
const FRESH = { refetchOnMountOrArgChange: 10 };
const OS_UPDATE_POLL_MS = 30_000;

const readDevice = devicesApi.endpoints.getDevicesDetailsV1;
const readStatus = controllerFactsApi.endpoints.getKeysteadStatusV1;

/** The primary controller's two records, each polled only while it says that something is under way. */
function usePrimaryRecords(deviceId: string) {
  const primary = deviceId ? { deviceId } : skipToken;
  // The state is selected apart from the subscription because the polling interval depends on the
  // answer itself; a single query hook could not take its own result as an option.
  const device = readDevice.useQueryState(primary);
  const status = readStatus.useQueryState(primary);
  // An interval of 0 means no polling, so the first answer that no longer reports an update also
  // stops the 30-second reads.
  const { refetch: refetchDevice } = readDevice.useQuerySubscription(primary, {
    refetchOnMountOrArgChange: true,
    pollingInterval: isUpdatingOs(device.currentData) ? OS_UPDATE_POLL_MS : 0,
  });
  const { refetch: refetchStatus } = readStatus.useQuerySubscription(primary, {
    refetchOnMountOrArgChange: true,
    pollingInterval: isDirectorBusy(status.currentData) ? LOCK_POLL_MS : 0,
  });
  // The state of a read stays "uninitialized" until the effect that starts it has run.
  const isStarting = Boolean(deviceId) && device.isUninitialized;
  return { device, status, isStarting, refetchDevice, refetchStatus };
}

/** The same object for as long as no member changes. */
function useSteady<Value extends object>(value: Value): Value {
  const [steady, setSteady] = useState(value);
  // Setting state during render makes React render again at once, and that pass must find equal
  // members here. A member built anew in each render would loop until React throws, which is why
  // `refetch` and `secondaryControllers` are memoized below.
  if (shallowEqual(steady, value)) return steady;
  setSteady(value);
  return value;
}

export type AutomationProjectStatus = ReturnType<typeof useAutomationProjectStatus>;

/** The state of a location's automation project, as its account and its controllers tell it. Without a location nothing is read. */
export function useAutomationProjectStatus({ locationId }: { locationId?: string }) {
  const list = useGetAutomationControllersV1Query(locationId ? { locationId } : skipToken, FRESH);
  const accounts = useLocationAutomationAccount(locationId, FRESH);
  // `currentData` is undefined while another location's list loads, where `data` would still hold
  // the previous location's controllers.
  const controllers = list.currentData?.items;
  const account = accounts.data?.account;
  const listedPrimary = firstWithProject(controllers);
  // The account's controller wins over the first listed one with a project. An empty ID falls
  // through as well, and if both are missing the device reads are skipped.
  const deviceId = account?.controllerId || listedPrimary?.deviceId || "";

  const { device, status, isStarting, refetchDevice, refetchStatus } = usePrimaryRecords(deviceId);
  const deviceDetails = device.currentData;
  const updateStatus = deviceDetails?.firmwareUpdateStatus;
  const isOSUpdateInProgress = isUpdatingOs(deviceDetails);
  // An update under way while the primary has none to install is put down to a secondary
  // controller.
  const isSecondaryControllerUpdating = isOSUpdateInProgress && !deviceDetails?.hasFirmwareUpdate;

  const refetch = useCallback(async () => {
    // A query that was skipped throws on `refetch`, so only the reads that have an argument are
    // included.
    const reloads = [...(deviceId ? [refetchDevice, refetchStatus] : []), ...(locationId ? [list.refetch, accounts.refetch] : [])];
    // The async wrapper turns a synchronous throw into a rejection, and `allSettled` absorbs it.
    // Callers can therefore leave the promise unawaited, as `noteUpdate` does.
    await Promise.allSettled(reloads.map(async (reload) => reload()));
  }, [deviceId, locationId, refetchDevice, refetchStatus, list.refetch, accounts.refetch]);

  // Kept as state rather than a ref because rendering reads it too: it lags one step behind, which
  // holds back the comparison in the render where a secondary's update has just ended.
  const [before, setBefore] = useState({ updateStatus, isSecondaryControllerUpdating });
  const noteUpdate = useEffectEvent((now: typeof before) => {
    if (shallowEqual(before, now)) return;
    // Only leaving `InProgress` reloads; entering it is merely noted. The reload starts before
    // `setBefore` gives up the old value, so the reads are already under way when the comparison
    // is released.
    if (before.updateStatus === FirmwareUpdateStatus.InProgress && now.updateStatus !== before.updateStatus) refetch();
    setBefore(now);
  });
  useEffect(() => noteUpdate({ updateStatus, isSecondaryControllerUpdating }), [updateStatus, isSecondaryControllerUpdating]);

  const isConnectionKnown = Boolean(deviceId) && !device.isFetching && !isStarting;
  // A finished read that brought no details counts as offline too.
  const deviceIsOffline = isConnectionKnown && !deviceDetails?.connected;
  // What a controller said before it went offline, or in the course of an update, proves nothing.
  const isSecondaryUnsettled = isSecondaryControllerUpdating || before.isSecondaryControllerUpdating;
  const canCompare = isConnectionKnown && !deviceIsOffline && !list.isFetching && !accounts.isFetching && !isSecondaryUnsettled;
  // A failed refresh blocks the handoff even though older data may still be at hand.
  const isEverythingRead = !list.isError && !accounts.isError && !device.isError && Boolean(deviceDetails);
  const invitationExistsControllerUnregistered = hasInvitation(account) && !account?.hasRegisteredController;
  const secondaryControllers = useMemo(
    () => controllers?.filter((controller) => controller.deviceId !== listedPrimary?.deviceId) ?? [],
    [controllers, listedPrimary],
  );

  return useSteady({
    deviceId,
    deviceIsOffline,
    deviceOsUpdateRequired: deviceDetails?.hasFirmwareUpdate,
    deviceOsFirmwareUpdateStatus: updateStatus,
    deviceDetails,
    numberOfAutomationProjects: countProjects(controllers, account),
    enableCustomerHandoff: isEverythingRead && isReadyForHandoff(controllers, account) && !deviceDetails?.hasFirmwareUpdate,
    refetch,
    invitationExistsControllerUnregistered,
    invitationExistsNoProject: invitationExistsControllerUnregistered && Boolean(controllers) && !listedPrimary,
    isMismatchBetweenCloudServiceAndController: canCompare && registrationsDiffer(controllers, account),
    isSecondaryControllerUpdating,
    automationAccountResponse: accounts.data,
    isLoadingAccountsAutomation: accounts.isLoading,
    deviceKTStatus: status.currentData,
    deviceKTStatusIsLoading: isFirstLoad(status),
    secondaryControllers,
    // A lock during an update is shown as the update.
    isProjectLocked: isDirectorBusy(status.currentData) && !(directorStatusOf(status.currentData) === "locked" && isOSUpdateInProgress),
    isOSUpdateInProgress,
    /** Meanwhile the controller counts as neither offline nor mismatched. */
    isRefreshing: isStarting || device.isFetching || list.isFetching || accounts.isFetching,
  });
}

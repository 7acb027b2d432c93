import { skipToken } from "@reduxjs/toolkit/query";
import { useGetAccountsAutomationV2Query } from "~/services/slices/accountsAutomationV2.slice";
import { devicesDetailsV1Api } from "~/services/slices/devicesDetailsV1.slice";
import { keysteadStatusV1Api } from "~/services/slices/keysteadStatusV1.slice";

const OS_UPDATE_POLL_MS = 30_000;
const LOCK_POLL_MS = 15_000;

const readDevice = devicesDetailsV1Api.endpoints.getDevicesDetailsV1;
const readStatus = keysteadStatusV1Api.endpoints.getKeysteadStatusV1;

/** The state of a location's automation project, as its account and its primary controller tell it. */
export function useAutomationProjectStatus({ locationId }: { locationId?: string }) {
  const account = useGetAccountsAutomationV2Query(locationId ? { locationId } : skipToken, { refetchOnMountOrArgChange: 10 });
  const deviceId = account.currentData?.account?.controllerId ?? "";

  const primary = deviceId ? { deviceId } : skipToken;
  const deviceDetails = readDevice.useQueryState(primary).currentData;
  const isOSUpdateInProgress = ["IN-PROGRESS", "WAITING"].includes(deviceDetails?.firmwareUpdateStatus ?? "");
  readDevice.useQuerySubscription(primary, {
    refetchOnMountOrArgChange: true,
    pollingInterval: isOSUpdateInProgress ? OS_UPDATE_POLL_MS : 0,
  });

  const director = readStatus.useQueryState(primary).currentData?.director ?? "";
  const isDirectorBusy = ["locked", "parsing", "initializing"].includes(director);
  readStatus.useQuerySubscription(primary, { refetchOnMountOrArgChange: true, pollingInterval: isDirectorBusy ? LOCK_POLL_MS : 0 });
  // A lock during an update is shown as the update.
  const isProjectLocked = isDirectorBusy && !(director === "locked" && isOSUpdateInProgress);

  return { deviceId, deviceDetails, isOSUpdateInProgress, isProjectLocked, automationAccountResponse: account.currentData };
}

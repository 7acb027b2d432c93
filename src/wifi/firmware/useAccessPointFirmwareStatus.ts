import { WirelessFamily } from "../site/WirelessFamily";
import { accessPointFirmwareApi, type FirmwareListEntry, isUpdateUnderWay } from "./accessPointFirmware.slice";

const POLL_MS = 20_000;
const NONE: FirmwareListEntry[] = [];

const readList = accessPointFirmwareApi.endpoints.getAccessPointFirmwareList;

export const hasFirmwareList = (family: WirelessFamily) => family === WirelessFamily.AX || family === WirelessFamily.AXMIXED;

export function useAccessPointFirmwareStatus({ currentFamily, locationId }: { currentFamily: WirelessFamily; locationId: string }) {
  const skip = !locationId || !hasFirmwareList(currentFamily);
  const { currentData, isLoading } = readList.useQueryState({ locationId }, { skip });
  const devices = currentData?.items ?? NONE;
  const isUpgradeInProgress = devices.some((entry) => entry.hasFirmwareUpdate && isUpdateUnderWay(entry.firmwareUpdateStatus));
  readList.useQuerySubscription(
    { locationId },
    { skip, refetchOnMountOrArgChange: true, pollingInterval: isUpgradeInProgress ? POLL_MS : 0 },
  );
  return { devices, isUpgradeInProgress, isLoading };
}

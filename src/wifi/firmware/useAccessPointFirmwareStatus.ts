import { useState } from "react";
import { WirelessFamily } from "../site/WirelessFamily";
import { accessPointFirmwareApi, type FirmwareListEntry, isUpdateUnderWay } from "./accessPointFirmware.slice";

const POLL_MS = 20_000;
const NONE: FirmwareListEntry[] = [];

const readList = accessPointFirmwareApi.endpoints.getAccessPointFirmwareList;

export const hasFirmwareList = (family: WirelessFamily) => family === WirelessFamily.AX || family === WirelessFamily.AXMIXED;

/** `hasUpdatingDevice`: the location's device list tells of an access point whose update is under way. */
type Given = { currentFamily: WirelessFamily; locationId: string; hasUpdatingDevice: boolean };

export function useAccessPointFirmwareStatus({ currentFamily, locationId, hasUpdatingDevice }: Given) {
  // `AX7` has no need of the list until an update runs, whose end nothing else would tell.
  const [hasSeenUpdate, setHasSeenUpdate] = useState(false);
  if (hasUpdatingDevice && !hasSeenUpdate) setHasSeenUpdate(true);
  const skip = !locationId || !(hasFirmwareList(currentFamily) || (currentFamily === WirelessFamily.AX7 && hasSeenUpdate));
  const { currentData, isLoading } = readList.useQueryState({ locationId }, { skip });
  const devices = currentData?.items ?? NONE;
  const isUpgradeInProgress = devices.some((entry) => entry.hasFirmwareUpdate && isUpdateUnderWay(entry.firmwareUpdateStatus));
  readList.useQuerySubscription(
    { locationId },
    { skip, refetchOnMountOrArgChange: true, pollingInterval: isUpgradeInProgress ? POLL_MS : 0 },
  );
  return { devices, isUpgradeInProgress, isLoading };
}

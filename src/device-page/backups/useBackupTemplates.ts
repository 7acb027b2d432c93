import { useMemo } from "react";
import { maxListLimit } from "~/services/allPages";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { storedRecord } from "~/services/storedRecord";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { type BackupTarget, configOf, lastBackupOf, newestTemplates, offeredBackups } from "./backups";
import { backupsApi, useGetDevicesConfigBackupsV1Query } from "./backups.slice";

/** Never an answer from before the screen opened: whether a new backup overwrites a colleague's is decided by it. */
function useBackups(owner: { dealerId?: string; locationId?: string }) {
  const skip = !owner.dealerId && !owner.locationId;
  const read = useGetDevicesConfigBackupsV1Query({ ...owner, limit: maxListLimit }, { ...ON_OPENING, skip });
  return { ...read, currentData: useReadOnOpening(read) === "answered" ? read.currentData?.list : undefined };
}

export const storedCompanyBackups = (dealerId?: string) =>
  storedRecord(backupsApi.endpoints.getDevicesConfigBackupsV1, { dealerId, limit: maxListLimit });

/** The device's newest backup as the service has it now. */
export async function readLastBackup(deviceId: string, { locationId, dealerId }: { locationId?: string; dealerId?: string }) {
  const owners = locationId ? [{ locationId }, { dealerId }] : [{ dealerId }];
  const lists = await Promise.all(
    owners.map((owner) => storedRecord(backupsApi.endpoints.getDevicesConfigBackupsV1, { ...owner, limit: maxListLimit }).read()),
  );
  return lastBackupOf(
    deviceId,
    lists.flatMap(({ list }) => list),
  );
}

/** The company's templates; absent until `read` has answered. */
export function useDealerTemplates() {
  const read = useBackups({ dealerId: useUserDetails().companyId });
  const backups = read.currentData;
  return { read, backups, templates: useMemo(() => backups && newestTemplates(backups), [backups]) };
}

export type OfferedBackups = ReturnType<typeof offeredBackups>;

export function useBackupTemplates({ locationId, deviceId, model, firmware }: BackupTarget & { locationId?: string }) {
  const { backups: ofCompany, read: companyRead } = useDealerTemplates();
  const locationRead = useBackups({ locationId });
  const atLocation = locationRead.currentData;
  const offered = useMemo(() => {
    // A device in the inventory has no neighbours; its own backup is among the company's.
    const backups = locationId ? atLocation : ofCompany?.filter((backup) => configOf(backup).deviceId === deviceId);
    return ofCompany && backups && offeredBackups(backups, ofCompany, { deviceId, model, firmware });
  }, [locationId, atLocation, ofCompany, deviceId, model, firmware]);
  return { offered, reads: [locationRead, companyRead] };
}

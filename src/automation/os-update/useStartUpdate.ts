/*
 * Carries out an OS update as one chain: a backup slot is freed if a backup is wanted, the update
 * is posted, and the user is taken to the details page. Each request is unwrapped, so a failure in
 * one rejects the chain and the later steps do not run. The caller chooses at the start whether a
 * backup is included.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useCommand } from "~/ui/writes/useCommand";
import { readBackupAvailability, useDeleteKeysteadBackupV1Mutation } from "../backups/controllerBackups.slice";
import { usePostKeysteadUpdateV1Mutation } from "./osUpdate.slice";
import type { UpdatePlan } from "./updateRules";

/** Queues the update on the route's controller and leaves for its details, which report the progress. */
export function useStartUpdate({ upgrade, isForSecondariesOnly, capitalizedProjectName }: UpdatePlan) {
  const { url, params } = useDeviceMatch();
  const { deviceId } = params;
  const { leaveTo } = useLeaveScreen();
  const [deleteBackup] = useDeleteKeysteadBackupV1Mutation();
  const [postUpdate] = usePostKeysteadUpdateV1Mutation();
  const { run, isBusy } = useCommand();

  // Read anew: room may have been made, or taken, since the page loaded.
  async function makeRoomForBackup() {
    const { isAtStorageLimit, oldestManualBackupId: backupId } = await readBackupAvailability(deviceId);
    // At the limit without a manual backup to delete, nothing is removed and the update is still
    // posted.
    if (isAtStorageLimit && backupId) await deleteBackup({ deviceId, backupId }).unwrap();
  }

  async function send(includeBackup: boolean) {
    if (includeBackup) await makeRoomForBackup();
    // Spreading false adds no key, so updateSecondaries is either true or absent.
    await postUpdate({
      deviceId,
      backupProject: includeBackup,
      osVersion: upgrade?.version ?? "",
      url: upgrade?.url ?? "",
      ...(isForSecondariesOnly && { updateSecondaries: true }),
    }).unwrap();
  }

  async function startUpdate(includeBackup: boolean) {
    const failure = `Unable to update ${capitalizedProjectName} OS. Please try again.`;
    if (await run({ send: () => send(includeBackup), failure })) leaveTo(`${url}/details`);
  }

  return { startUpdate, isStarting: isBusy };
}

/*
 * Creates a device's backup, either directly or after turning an existing backup into a template.
 * Both ways pass through `follow`, which runs the command, reports its failure or success to the
 * caller's error state and returns the result.
 */
import { useCommand } from "~/ui/writes/useCommand";
import { usePostDevicesConfigExportV1Mutation, usePutDevicesConfigTemplateflagV1Mutation } from "./backups.slice";

export type NewBackup = { deviceId: string; notes: string };

/** Making a device's backup, for the page and for its question. Both operations answer whether they succeeded. */
export function useBackupWrites(backup: NewBackup, setHasBackupError: (hasFailed: boolean) => void) {
  const [postExport] = usePostDevicesConfigExportV1Mutation();
  const [putFlag] = usePutDevicesConfigTemplateflagV1Mutation();
  const { run, isBusy } = useCommand();

  // Success clears the error that an earlier attempt has set.
  async function follow(command: Parameters<typeof run>[0]) {
    const isMade = await run(command);
    setHasBackupError(!isMade);
    return isMade;
  }

  return {
    isBusy,
    create: () =>
      follow({ send: () => postExport(backup).unwrap(), success: "Backup created successfully", failure: "Failed to create backup" }),
    convertAndCreate: (backupId: string) =>
      follow({
        async send() {
          // The order matters: a new backup takes the place of the device's last one, so that one
          // is made a template first. If this rejects, no backup is requested.
          await putFlag({ backupId, isTemplate: true }).unwrap();
          await postExport(backup).unwrap();
        },
        success: "Successfully converted and created backup",
        failure: "Unable to convert and create backup. Please try again.",
      }),
  };
}

/*
 * Turns the backup and update states of a controller into the sentences of the update alert. Parts
 * that may be followed by another end in a space, and missing data gives an empty text, so callers
 * can join the results without checks.
 */
import type { KeysteadDetails } from "~/services/devices/deviceDetails";
import { capitalize } from "~/services/format/capitalize";

/** Controllers report reasons as codes ("DISK_FULL") or as plain words. */
function sentence(reason?: string | null): string {
  if (!reason) return "";
  // "DISK_FULL" consists of capitals and underscores, so it becomes "disk full" and then "Disk
  // full."; "2 of 5 done" keeps its wording and gains a full stop.
  const words = (/^[A-Z\d_]+$/.test(reason) ? reason.toLowerCase().replaceAll("_", " ") : reason).trim();
  return words && `${capitalize(words)}${/[.!?]$/.test(words) ? "" : "."}`;
}

const harmlessBackupTexts: Record<string, string | undefined> = { NOT_STARTED: "Backup has not started. ", COMPLETE: "Backup complete. " };

export function getControllerUpdateStatusMessage(details?: KeysteadDetails | null): string {
  const { backup, update } = details ?? {};
  // A running or failed backup settles the message before the update's state is looked at.
  if (backup?.status === "IN-PROGRESS") return "Creating a backup of current system. ";
  if (backup?.status === "FAILED") return `Backup failed. ${sentence(backup.failReason)}`;

  const backupText = harmlessBackupTexts[backup?.status ?? ""] ?? "";
  switch (update?.status) {
    case "IN-PROGRESS":
      return `${backupText}Applying update to devices. ${sentence(update.details)}`;
    case "COMPLETE":
      return "Completed successfully.";
    case "FAILED":
      return sentence(update.failReason);
    case "CANCELED":
      return "User canceled.";
    default:
      // Covers an update that has not started or is unknown: the backup's state is all there is to
      // tell.
      return backupText;
  }
}

/** Stands right after "System update". */
export function getControllerUpdateVersionText(details?: KeysteadDetails | null): string {
  const version = details?.update?.version;
  return version ? ` to version ${version}` : "";
}

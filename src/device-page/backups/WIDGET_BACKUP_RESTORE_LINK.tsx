/*
 * Shows the link to the backup page only for a device whose type keeps backups, and renders
 * nothing otherwise. The page makes the same check for itself.
 */
import { ConfigurationToggle } from "../cards/ConfigurationToggle";
import type { WidgetProps } from "../WidgetProps";
import { useKeepsBackups } from "./useKeepsBackups";

export default function BackupRestoreLinkWidget({ deviceDetails: { type, connectionState } }: WidgetProps) {
  if (!useKeepsBackups(type)) return null;
  return (
    <ConfigurationToggle
      title="Backup and Restore"
      description="Save and restore device settings and backups."
      connectionState={connectionState}
      linkTo="backup-restore"
    />
  );
}

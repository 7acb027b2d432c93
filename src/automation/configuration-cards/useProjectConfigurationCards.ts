/*
 * Builds the descriptions of a project's maintenance cards for one controller and holds the state
 * of the two dialogs they open. Each action combines a label and a link or click handler with the
 * availability worked out from the location's automation data. The list component renders the
 * result and hands the returned handlers to its dialogs.
 */
import type { ButtonProps } from "@mui/material/Button";
import { useState } from "react";
import type { AutomationController } from "../project/controllerRows";
import type { AutomationProjectAction } from "../project/projectActions";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { type Availability, availabilityOf } from "../project-cards/availability";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";
import { useLogsSnapshot } from "./logsSnapshot";

/**
 * An action carries either a path, which makes it a link, or a click handler. The types allow both
 * or neither, so this is a convention the entries below keep.
 */
export type ProjectConfigurationAction = Availability &
  Pick<ButtonProps, "variant" | "color"> & { label: string; to?: string; onClick?: () => void };

export type ProjectConfigurationCard = { key: string; title: string; description: string; actions: ProjectConfigurationAction[] };

export function useProjectConfigurationCards(controller: AutomationController) {
  const { deviceId } = controller;
  const { locationId, settingsOf } = useProjectAddresses();
  const automation = useAutomationControllers({ locationId });
  const orderSnapshot = useLogsSnapshot(deviceId, "Failed to download logs");
  const [isClearProjectOpen, setIsClearProjectOpen] = useState(false);
  // Each opening is a token of its own, so that a late answer closes no later one.
  const [snapshotOpening, setSnapshotOpening] = useState<symbol>();
  // Symbol() returns a new value on every call, so two openings are never equal, which a boolean
  // could not express.
  const openSnapshotModal = () => setSnapshotOpening(Symbol());

  // Judges an action for this controller against the location's data. The result is spread last
  // into each entry below, so its fields win over any of the same name written before it.
  const state = (action: AutomationProjectAction) => availabilityOf(automation, action, controller);
  const configuration: ProjectConfigurationCard[] = [
    {
      key: "clear_project",
      title: "Clear Project",
      description: "Clear all settings and start a new project.",
      actions: [
        {
          label: "CLEAR PROJECT",
          variant: "outlined",
          color: "error",
          onClick: () => setIsClearProjectOpen(true),
          ...state("ClearProject"),
        },
      ],
    },
    {
      key: "automatic_project_backups",
      title: "Automatic Project Backups",
      description: "Set the schedule for automatics backup of the project.",
      actions: [{ label: "MANAGE", to: settingsOf(deviceId, "backup_schedule"), ...state("BackupSchedule") }],
    },
    {
      key: "troubleshooting_commands",
      title: "Troubleshooting Commands",
      description: "Run diagnostics on the controller",
      actions: [{ label: "MANAGE", to: settingsOf(deviceId, "terminal"), ...state("TerminalCommands") }],
    },
    {
      key: "controller_services_logs",
      title: "Controller Services & Logs",
      description: "View controller services and download logs",
      actions: [
        { label: "SERVICES & LOGS", to: settingsOf(deviceId, "service_logs"), ...state("ControllerLogs") },
        { label: "LOGS SNAPSHOT", onClick: openSnapshotModal, ...state("ControllerLogs") },
      ],
    },
  ];

  return {
    deviceId,
    configuration,
    isClearProjectOpen,
    setIsClearProjectOpen,
    isSnapshotModalOpen: Boolean(snapshotOpening),
    // Clearing the token closes the modal, and it also makes the comparison in handleConfirm fail
    // for an order that is still under way.
    closeSnapshotModal: () => setSnapshotOpening(undefined),
    // Keeps the modal open until the order has been answered. The token compared is the one from
    // the render whose handler was called: if opening A is confirmed, closed by hand and followed
    // by opening B, A's answer finds B as the current token and leaves it open. The updater form
    // is needed to see that current token after the wait.
    async handleConfirm() {
      await orderSnapshot();
      setSnapshotOpening((current) => (current === snapshotOpening ? undefined : current));
    },
  };
}

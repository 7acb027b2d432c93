/*
 * Supplies the maintenance cards of a controller and the state for clearing its project. A page
 * calls `useClearProjectFlow` once, passes `askToClear` to the cards as `onClear`, and spreads
 * `clearDialogProps` into its dialog. A click on the clear card thus only opens the confirmation;
 * nothing here clears a project.
 */
import Grid from "@mui/material/Grid";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { usePersistedDialogState } from "~/ui/dialogs/usePersistedDialogState";
import {
  AutomaticProjectBackupsCard,
  ClearProjectCard,
  ControllerServicesAndLogsCard,
  TerminalCommandsCard,
} from "../configuration-cards/standAloneCards";
import type { AutomationController } from "../project/controllerRows";
import type { AutomationProjectAction } from "../project/projectActions";
import { type ActionChecks, availabilityOf } from "../project-cards/availability";
import { HALF } from "../project-cards/cardParts";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";

/** The state of a page's `ClearProjectDialog`. It belongs to the page, since the cleared project's cards go away. */
export function useClearProjectFlow() {
  // The key contains the location id, so this state is kept apart for each location.
  const postClearDialog = usePersistedDialogState<string[]>(false, `post-clear-project-${useLocationIds().locationId}`);
  const loadingDialog = usePersistedDialogState();
  const [isOpen, setIsOpen] = useState(false);
  // Closing the dialog leaves the last target in place; the next `askToClear` replaces it.
  const [deviceId, setDeviceId] = useState<string>();

  return {
    // React applies both updates in one render, so the dialog does not open with the previous
    // target.
    askToClear(target: string) {
      setDeviceId(target);
      setIsOpen(true);
    },
    clearDialogProps: {
      deviceId,
      isClearProjectConfirmationOpen: isOpen,
      setIsClearProjectConfirmationOpen: setIsOpen,
      postClearDialog,
      loadingDialog,
    },
  };
}

type Props = {
  /**
   * Passed beside `row` because the row may be missing; the links and the clear request need the
   * id even then.
   */
  deviceId: string;
  row?: AutomationController;
  checks: ActionChecks;
  onClear(deviceId: string): void;
  hasHeadings?: boolean;
};

/** The four maintenance cards of one controller, as the items of a grid. */
export function MaintenanceCards({ deviceId, row, checks, onClear, hasHeadings }: Props) {
  const { settingsOf } = useProjectAddresses();
  // Joins an action's availability with the settings page it opens: `link("TerminalCommands",
  // "terminal")` leads to `settingsOf(deviceId, "terminal")`.
  const link = (action: AutomationProjectAction, page: string) => ({
    ...availabilityOf(checks, action, row),
    redirectionPath: settingsOf(deviceId, page),
  });
  // Yields nothing without `hasHeadings`, so the cards then follow each other in the caller's
  // grid.
  const heading = (text: string) =>
    hasHeadings && (
      <Grid size={12}>
        <Typography component="h2" variant="h5" sx={{ mt: 2 }}>
          {text}
        </Typography>
      </Grid>
    );

  // A fragment, so that the items become direct children of the caller's grid container; a
  // wrapping element would break their half-width layout.
  return (
    <>
      {heading("Project Management")}
      <Grid size={HALF}>
        <ClearProjectCard {...availabilityOf(checks, "ClearProject", row)} handleClearProjectConfirmation={() => onClear(deviceId)} />
      </Grid>
      <Grid size={HALF}>
        <AutomaticProjectBackupsCard {...link("BackupSchedule", "backup_schedule")} />
      </Grid>
      {heading("Controller Management")}
      <Grid size={HALF}>
        <TerminalCommandsCard {...link("TerminalCommands", "terminal")} />
      </Grid>
      <Grid size={HALF}>
        <ControllerServicesAndLogsCard {...link("ControllerLogs", "service_logs")} deviceId={deviceId} />
      </Grid>
    </>
  );
}

/*
 * Shows the maintenance cards of one controller's project in a grid, together with the two dialogs
 * their buttons open. The hook useProjectConfigurationCards supplies the cards, the open states
 * and the handlers, so this component mostly lays them out. Each card's actions become either
 * links or plain buttons, with the reason beside one that is not available.
 */
import Button from "@mui/material/Button";
import Grid from "@mui/material/Grid";
import { Link } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { usePersistedDialogState } from "~/ui/dialogs/usePersistedDialogState";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { ClearProjectDialog } from "../project/ClearProjectDialog";
import type { AutomationController } from "../project/controllerRows";
import { BORDERED_ACTION, ControlRow } from "../project-cards/cardParts";
import { LogsSnapshotModal } from "./logsSnapshot";
import { type ProjectConfigurationAction, useProjectConfigurationCards } from "./useProjectConfigurationCards";

type Props = {
  controller: AutomationController;
  /** Asks after a clearing whether to set up a new project. For a page that stays when the project has gone. */
  offersNewProject?: boolean;
};

/** The maintenance functions of one controller's project. */
export function ProjectConfigurationCardList({ controller, offersNewProject }: Props) {
  const cards = useProjectConfigurationCards(controller);
  const loadingDialog = usePersistedDialogState();
  const { locationId } = useLocationIds();
  // The location is part of the key, so the question left open after a clearing at one location
  // does not appear at another. The hook runs whether or not a new project is offered, since hooks
  // may not be called conditionally; the prop merely decides whether the dialog receives this
  // state.
  const postClearDialog = usePersistedDialogState<string[]>(false, `post-clear-project-${locationId}`);
  return (
    <Grid container spacing={3}>
      {cards.configuration.map(({ key, title, description, actions }) => (
        <Grid key={key} size={{ xs: 12, sm: 6 }}>
          <SettingsCard id={key} title={title} description={description} action={<Actions actions={actions} />} />
        </Grid>
      ))}
      <ClearProjectDialog
        deviceId={cards.deviceId}
        isClearProjectConfirmationOpen={cards.isClearProjectOpen}
        setIsClearProjectConfirmationOpen={cards.setIsClearProjectOpen}
        loadingDialog={loadingDialog}
        postClearDialog={offersNewProject ? postClearDialog : undefined}
      />
      <LogsSnapshotModal isOpen={cards.isSnapshotModalOpen} onConfirm={cards.handleConfirm} onClose={cards.closeSnapshotModal} />
    </Grid>
  );
}

function Actions({ actions }: { actions: ProjectConfigurationAction[] }) {
  // The reason is taken out before the spread, so that it reaches the icon and not the button's
  // own props. An action with a path is rendered as a router link, and one without keeps the click
  // handler that came with the spread.
  return (
    <ControlRow>
      {actions.map(({ label, to, disabledDescription, ...button }) => (
        <ControlRow key={label}>
          <Button
            variant="text"
            sx={button.variant === "outlined" ? BORDERED_ACTION : undefined}
            {...button}
            {...(to && { component: Link, to })}
          >
            {label}
          </Button>
          <ReasonIcon reason={disabledDescription} />
        </ControlRow>
      ))}
    </ControlRow>
  );
}

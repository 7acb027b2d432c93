/*
 * Takes the automation projects that stand in a deletion's way and shows a list when there are
 * several, or a confirmation flow when there is one. The list only unregisters, and its buttons
 * get the refetch function, so that it can shrink until the single flow takes over. That flow asks
 * for a typed word, then unregisters, clears or does both in that order. It calls
 * `onAutomationWorkflowComplete` once the deletion may go on.
 */
import ChevronLeft from "@mui/icons-material/ChevronLeft";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useState } from "react";
import { withLostAnswer } from "~/services/failure";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { isOrrin } from "../projectTypes";
import { useClearProjectMutation } from "../registration/registration.slice";
import { UnregisterButton } from "../registration/UnregisterButton";
import { useUnregisterController } from "../registration/useUnregisterController";
import type { AutomationProjectDetails } from "./automationProjects";
import { ClearProjectConfirmation, UnregisterControllerConfirmation } from "./confirmations";

type Exits = { handleBack?: () => void; handleClose?: () => void };

type Props = Exits & {
  /** What is being deleted: "location", "customer" … */
  type: string;
  automationProjectDetails: AutomationProjectDetails[];
  /**
   * Used by the list's buttons only; the flow for a single project never calls it.
   */
  refetchAutomationProjects: () => Promise<unknown>;
  /** Called as soon as nothing stands in the deletion's way. The clearing that follows an unregistration runs on by itself. */
  onAutomationWorkflowComplete?: () => void;
};

/** Frees a place of its automation projects so that it can be deleted. */
export function UnregisterAndClearProjectFlow(props: Props) {
  // No project renders nothing, one gives the confirmation flow, and two or more give the list:
  // with two entries `others` has length 1, which is already above 0.
  const [project, ...others] = props.automationProjectDetails;
  if (!project) return null;
  // The key gives another controller a fresh flow. Without it, a word typed to confirm one
  // controller could still enable the buttons for the next.
  return others.length > 0 ? <ProjectList {...props} /> : <OneProject key={project.deviceId} project={project} {...props} />;
}

function OneProject({ project, onAutomationWorkflowComplete, handleBack, handleClose }: Props & { project: AutomationProjectDetails }) {
  const { enqueueErrorSnackbar } = useSnackbar();
  const reportFailure = useApiErrorSnackbar();
  const { unregisterController, isUnregistering } = useUnregisterController();
  const [clearProject, { isLoading: isClearing }] = useClearProjectMutation();
  // There are two flags because the project can turn from registered to unregistered while this
  // flow is on screen, and having confirmed the unregistration must not enable the clearing. Both
  // start as false and are set by the word fields.
  const [canUnregister, setCanUnregister] = useState(false);
  const [canClear, setCanClear] = useState(false);

  const { deviceId } = project;
  const isBusy = isUnregistering || isClearing;
  // For a type that `isOrrin` accepts, unregistering alone is not offered, and skipping the
  // clearing is offered only while its controller is not connected.
  const mayKeepProject = !isOrrin(project.projectType);

  /** Answers whether it succeeded. */
  async function unregister() {
    const isUnregistered = await unregisterController(deviceId);
    // A failure leaves the flow where it is, with a message. The value returned below also decides
    // whether the combined button goes on to `clear`.
    if (isUnregistered) onAutomationWorkflowComplete?.();
    else enqueueErrorSnackbar("Failed to unregister the primary controller.");
    return isUnregistered;
  }

  async function clear() {
    // The mutation resolves with an `error` field instead of rejecting, so the failure has to be
    // checked here and a catch would not see it.
    const { error } = await clearProject({ deviceId });
    // After a combined unregister and clear this is the second report of completion, as
    // `unregister` has already made the first. The callback therefore has to tolerate being called
    // twice.
    if (error) reportFailure(error, withLostAnswer("Failed to clear project.", error), undefined, true);
    else onAutomationWorkflowComplete?.();
  }

  // Reshapes the flat project record into the nested form that the unregister confirmation takes.
  const controller = {
    name: project.deviceName,
    projectType: project.projectType,
    statusInfo: project.status,
    deviceDetails: { lanAddress: project.deviceLanAddress, macAddress: project.deviceMacAddress },
  };
  // `isRegistered` switches the heading, the confirmation and the buttons together. Enter in the
  // clear field bypasses the disabled button, so its handler tests `isBusy` itself; otherwise a
  // second Enter would send another request while the first is running.
  return (
    <Stack spacing={2}>
      <Typography component="h3" sx={{ fontWeight: 700 }}>
        {project.isRegistered ? "Unregister Controller" : "Clear Project"}
      </Typography>
      {project.isRegistered ? (
        <UnregisterControllerConfirmation
          primaryController={controller}
          setCanUnregister={setCanUnregister}
          locationId={project.locationId}
          customerId={project.customerId}
        />
      ) : (
        <>
          <QuestionTarget lines={[project.deviceName, project.deviceMacAddress]} />
          <ClearProjectConfirmation setCanClear={setCanClear} onConfirmClear={async () => isBusy || clear()} />
        </>
      )}
      <Box sx={{ height: 4 }}>{isBusy && <LinearProgress aria-label="In progress" />}</Box>
      <ButtonRow handleBack={handleBack} handleClose={handleClose} disabled={isBusy}>
        {project.isRegistered ? (
          <>
            <Button color="error" disabled={!canUnregister || isBusy} onClick={async () => (await unregister()) && clear()}>
              Unregister + Clear Project
            </Button>
            {mayKeepProject && (
              <Button disabled={!canUnregister || isBusy} onClick={unregister}>
                Unregister Only
              </Button>
            )}
          </>
        ) : (
          <>
            {/* Else a dead controller would bar the deletion for ever. */}
            {(mayKeepProject || !project.isConnected) && (
              <Button variant="outlined" disabled={isBusy} onClick={() => onAutomationWorkflowComplete?.()}>
                No, Do Not Clear Project
              </Button>
            )}
            <Button color="error" disabled={!canClear || isBusy} onClick={clear}>
              Clear Project
            </Button>
          </>
        )}
      </ButtonRow>
    </Stack>
  );
}

/**
 * Back and Cancel appear only if their handler is given, and they are wrapped so that the handler
 * doesn't receive the click event. The children sit at the right end, and on the narrowest screens
 * they take a full row of their own.
 */
function ButtonRow({ handleBack, handleClose, disabled, children }: Exits & { disabled?: boolean; children?: ReactNode }) {
  return (
    <Stack direction="row" sx={{ flexWrap: "wrap", gap: 1 }}>
      {handleBack && (
        <Button variant="text" startIcon={<ChevronLeft />} disabled={disabled} onClick={() => handleBack()}>
          Back
        </Button>
      )}
      {handleClose && (
        <Button variant="text" disabled={disabled} onClick={() => handleClose()}>
          Cancel
        </Button>
      )}
      <Stack direction={{ xs: "column", sm: "row" }} sx={{ flex: { xs: "1 1 100%", sm: "1 1 auto" }, justifyContent: "flex-end", gap: 1 }}>
        {children}
      </Stack>
    </Stack>
  );
}

/**
 * Offers no clearing and reports no completion. It relies on the refetch to bring a shorter array,
 * upon which the parent component changes to the single flow.
 */
function ProjectList({ type, automationProjectDetails, refetchAutomationProjects, handleBack, handleClose }: Props) {
  return (
    <Stack spacing={2}>
      <Typography>Before deleting {type}(s), please unregister controller(s) below:</Typography>
      <Stack component="ul" spacing={1} sx={{ p: 0 }}>
        {automationProjectDetails.map((project, index) => {
          // Builds ids from a part and the row's position: `name` in the first row gives
          // `control_automation_info_modal_item_name_0`. Positions shift when a row goes, which is
          // why the React key is the device id instead.
          const id = (part: string) => `control_automation_info_modal_item_${part}_${index}`;
          return (
            <Stack
              key={project.deviceId}
              component="li"
              id={`control_automation_info_modal_Item_${index}`}
              direction="row"
              sx={{ alignItems: "center", gap: 1, p: 1.5, border: 1, borderColor: "divider", borderRadius: 1 }}
            >
              <Box sx={{ flex: 1, minWidth: 0, typography: "body2", color: "text.secondary", overflowWrap: "anywhere" }}>
                <Typography id={id("name")} color="textPrimary" sx={{ fontWeight: 500 }}>
                  {project.deviceName}
                </Typography>
                <div id={id("status")}>{project.status}</div>
                <div>
                  {project.customerName} · {project.locationName}
                </div>
                <span id={id("lan")}>{project.deviceLanAddress}</span> · <span id={id("mac")}>{project.deviceMacAddress}</span>
              </Box>
              <UnregisterButton deviceId={project.deviceId} refetchAutomationProjects={refetchAutomationProjects} />
            </Stack>
          );
        })}
      </Stack>
      <Typography variant="body2">After unregistering controller(s), it will be returned to a standard delete flow</Typography>
      {(handleBack || handleClose) && <ButtonRow handleBack={handleBack} handleClose={handleClose} />}
    </Stack>
  );
}

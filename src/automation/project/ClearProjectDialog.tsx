/*
 * Leads through clearing a project: typed confirmation, unregistering where needed, the clearing
 * itself and the question about a new project. The caller owns the open states, so the progress
 * and the question can be kept outside this component. Both the dialog and the question read which
 * controllers have projects; the list saved at clearing is later compared with the current one to
 * tell whether the question still applies.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { useNavigate, useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText, withLostAnswer } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationAddress } from "~/services/session/addresses";
import { useGetAutomationControllersV1Query } from "~/services/slices/automationControllers.slice";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { AutomationProjectType, projectSetupPage } from "../projectTypes";
import { ProjectProgressDialog } from "./ProjectProgressDialog";
import { useAutomationControllers } from "./useAutomationControllers";

/** As `usePersistedDialogState` answers it. */
type DialogState = { isOpen: boolean; open: () => void; close: () => void };
/** It holds the controllers whose projects were left. */
type QuestionState = Omit<DialogState, "open"> & { data?: string[]; open: (projectsLeft: string[]) => void };

/**
 * Without loadingDialog no progress is shown, and without postClearDialog no question follows.
 */
type Props = {
  isClearProjectConfirmationOpen: boolean;
  setIsClearProjectConfirmationOpen: (isOpen: boolean) => void;
  /** The controller whose button was pressed. Without it the location's primary is cleared. */
  deviceId?: string;
  postAction?: () => void;
  /** Runs before an unregistered project is cleared. It tells of its own failure, as `deleteDevices` does. */
  moveDevicesToUnassignedRoom?: () => Promise<unknown>;
  /** Runs in place of the question whether to set up a new project. */
  deleteDevices?: () => Promise<unknown>;
  postClearDialog?: QuestionState;
  loadingDialog?: DialogState;
};

/** Has "CLEAR" typed, unregisters the controller if need be, wipes its project and offers a new one. */
export function ClearProjectDialog({ deviceId, postAction, postClearDialog, loadingDialog, ...props }: Props) {
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { locationId } = useLocationIds();
  const controllers = useAutomationControllers({ locationId });
  const projects = useProjectsOnControllers(locationId);
  // With no deviceId the first row matches. The target is looked up on each render, so the
  // dialog's text follows the current registration.
  const target = controllers.locationControllersWithProjects.find((row) => !deviceId || row.deviceId === deviceId);

  // Reports its own outcome and returns whether it worked, so that confirm can stop before
  // anything is wiped.
  async function unregister(deviceId: string) {
    const { error } = await controllers.deleteV2AccountsAutomationRegistration({ deviceId });
    if (error) enqueueErrorSnackbar(failureText(error, "Unknown error occurred trying to unregister. Please try again"));
    else enqueueSuccessSnackbar("Controller successfully unregistered.");
    return !error;
  }

  async function clear(deviceId: string) {
    loadingDialog?.open();
    // The mutation hands back its error instead of throwing, so the progress dialog is closed
    // after a failure too.
    const { error } = await controllers.clearProject({ deviceId });
    loadingDialog?.close();
    if (error) {
      const text = failureText(error, "Unknown error occurred trying to clear the project. Please try again");
      enqueueErrorSnackbar(withLostAnswer(text, error));
      // A question left from an earlier clearing must not claim that this project has been
      // cleared.
      return postClearDialog?.close();
    }
    enqueueSuccessSnackbar("Project has been cleared");
    // The list comes from before the clearing, so the cleared id is taken out: with projects on a
    // and b, clearing a saves just b. If the list was not loaded, an empty one is saved, and the
    // question then shows just while no controller has a project.
    if (!props.deleteDevices) return postClearDialog?.open(projects?.filter((id) => id !== deviceId) ?? []);
    // Runs here because no question follows. Otherwise it is left to the question, which calls it
    // on NO and not on YES.
    postAction?.();
    await props.deleteDevices();
  }

  async function confirm() {
    // Closes before the checks below, as their messages appear in a snackbar and not in the
    // dialog.
    props.setIsClearProjectConfirmationOpen(false);
    if (!target) return void enqueueErrorSnackbar("Device cannot be found in list");
    // It may have come up since the dialog was opened.
    const obstacle = controllers.clearObstacle(target);
    if (obstacle) return void enqueueErrorSnackbar(obstacle);
    // The two paths exclude each other: an unregistered project has its devices moved first, a
    // registered one is unregistered first. If unregistering fails, the project stays untouched.
    if (!target.registered) await props.moveDevicesToUnassignedRoom?.();
    else if (!(await unregister(target.deviceId))) return;
    await clear(target.deviceId);
  }

  return (
    <>
      <RemoveConfirmationDialog
        isOpen={props.isClearProjectConfirmationOpen}
        onClose={() => props.setIsClearProjectConfirmationOpen(false)}
        onSubmit={confirm}
        handleMessagesExternally
        validationKey="CLEAR"
        title="Clear Project"
        subTitle={target ? <QuestionTarget lines={[target.name, target.deviceDetails?.macAddress]} /> : ""}
        description={`Are you sure you want to proceed with ${target?.registered ? "unregistering and " : ""}clearing the project?`}
        helperMessage='This process can not be undone. To initiate, type "CLEAR" in the field below.'
        deleteButtonLabel="CLEAR PROJECT"
      />
      {loadingDialog && (
        <ProjectProgressDialog
          open={loadingDialog.isOpen}
          onClose={loadingDialog.close}
          title="Clearing Project"
          text="This should take about 30 seconds to 2 minutes. This page will refresh when the process is complete."
        />
      )}
      {postClearDialog && <SetUpQuestion dialog={postClearDialog} onDeclined={postAction} />}
    </>
  );
}

/** The ids of the controllers that have one. */
const useProjectsOnControllers = (locationId: string) =>
  useGetAutomationControllersV1Query({ locationId })
    .currentData?.items.filter(({ hasProject }) => hasProject)
    .map(({ deviceId }) => deviceId);

function SetUpQuestion({ dialog, onDeclined }: { dialog: QuestionState; onDeclined?: () => void }) {
  const ids = useLocationIds();
  // It outlasts a reload, and may come back when the location has long had a new project.
  const projects = useProjectsOnControllers(ids.locationId);
  // A project on a controller outside the saved list means that a new one has been set up. With b
  // saved, a current list of b keeps the question open, and a and b together close it. An empty
  // list passes, while one that is still loading keeps the dialog shut.
  const isStillOpen = dialog.isOpen && projects?.every((id) => dialog.data?.includes(id));
  const { categoryId = "control-automation" } = useParams();
  const navigate = useNavigate();
  const [ktOrrinUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);

  // Also serves Escape and a click beside the dialog. The saved question is closed before leaving,
  // or it would come up again on the next visit.
  function decline() {
    dialog.close();
    onDeclined?.();
    navigate(locationAddress(ids, `categories/${encodeURIComponent(categoryId)}`));
  }

  function setUp() {
    dialog.close();
    // Entertainment leads to an Orrin project, and other categories, including the default for an
    // address without one, to KT.
    const kind = categoryId === "entertainment" ? AutomationProjectType.ORRIN : AutomationProjectType.KT;
    navigate(locationAddress(ids, projectSetupPage(kind, ktOrrinUpgrades, categoryId)));
  }

  return (
    <Dialog id="postclearproject_popup" open={Boolean(isStillOpen)} fullWidth maxWidth="sm" onClose={decline}>
      <DialogTitle>Set Up Controller?</DialogTitle>
      <DialogContent>
        <DialogContentText>The project has been cleared. Would you like to set up the controller with a new project?</DialogContentText>
      </DialogContent>
      <DialogActions>
        <Button id="postclearproject_popup_no" variant="text" onClick={decline}>
          NO
        </Button>
        <DialogButton id="postclearproject_popup_yes" autoFocus onClick={setUp}>
          YES
        </DialogButton>
      </DialogActions>
    </Dialog>
  );
}

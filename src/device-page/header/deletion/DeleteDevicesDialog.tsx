/*
 * Asks twice before devices are deleted: first a plain question, then the typed word DELETE. The
 * outer component owns the dialog and the flag for a running deletion, since that flag must block
 * closing from outside as well as the buttons within. The inner one holds the step and the typed
 * text, and first checks whether an automation project stands in the way. If so, the project's own
 * flow takes the place of the question until it is settled. On confirmation control runs from the
 * inner submit through the outer one to the caller's handler, and then the dialog closes.
 */
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useId, useState } from "react";
import { isAutomationControllerType } from "~/automation/controller/controllerRegistration";
import { LazyProjectFlow } from "~/automation/deletion/LazyProjectFlow";
import { useAutomationWorkflow } from "~/automation/deletion/useAutomationWorkflow";
import { AutomationProjectScope } from "~/automation/deletion/useLocationAutomationProject";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useDeviceMatch } from "../../useDeviceMatch";
import { AutomationWorkflowLoading } from "./AutomationWorkflowLoading";
import { type SelectedItem, SelectedItems } from "./SelectedItems";

type Props = {
  open: boolean;
  closeDialog: () => void;
  items: SelectedItem[];
  /** What goes besides the items. */
  warning?: string | false;
  /** Tells the user of its own failure. The dialog closes when it has ended. */
  handleSubmit: () => Promise<unknown>;
};

export function DeleteDevicesDialog({ open, handleSubmit, ...props }: Props) {
  const [isDeleting, setIsDeleting] = useState(false);

  // Expects handleSubmit to resolve after a failure too, because the reset here and the closing in
  // TwoSteps both come after the await.
  async function submit() {
    setIsDeleting(true);
    await handleSubmit();
    setIsDeleting(false);
  }

  return (
    // A dialog that closes looks like a deletion that was called off.
    <Dialog open={open} onClose={isDeleting ? undefined : props.closeDialog} fullWidth>
      <DialogTitle>Delete Devices</DialogTitle>
      <TwoSteps {...props} isDeleting={isDeleting} handleSubmit={submit} />
    </Dialog>
  );
}

/**
 * Lives inside the dialog, whose content is unmounted on closing. Each opening therefore starts at
 * the question again with an empty field.
 */
function TwoSteps({ closeDialog, items, warning, isDeleting, handleSubmit }: Omit<Props, "open"> & { isDeleting: boolean }) {
  const { locationId, customerId } = useDeviceMatch().params;
  const deviceIds = items.map(({ deviceId }) => deviceId);
  const workflow = useAutomationWorkflow({ scope: AutomationProjectScope.location, locationId, customerId, deviceIds });
  const [step, setStep] = useState<"question" | "word">("question");
  const [typed, setTyped] = useState("");
  const promptId = useId();

  const hasController = items.some(({ type }) => isAutomationControllerType(type));
  // Matters just for a selection with a controller: an unread or unreadable project then holds
  // back the first step, while other devices can go on after a failed read. Once the word is asked
  // for, a later reload no longer counts here.
  const isProjectUnknown = hasController && step === "question" && (workflow.isLoading || workflow.failedReads.length > 0);
  const isBlocked = workflow.state === "reading" || isProjectUnknown;
  // An exact match, with no trimming and no change of case: "delete" and "DELETE " with a trailing
  // space both fail.
  const isTyped = typed === "DELETE";

  async function submit() {
    // Repeats the conditions of the delete button, as a form can also be submitted with the Enter
    // key.
    if (step !== "word" || !isTyped || isBlocked) return;
    await handleSubmit();
    closeDialog();
  }

  // Comes after the hooks, which React needs to be called in the same order at each render. The
  // step is still "question" when the flow is done, so the user goes on from there.
  if (workflow.state === "pending") {
    return (
      <DialogContent>
        <LazyProjectFlow type="Device" {...workflow.flowProps} handleClose={closeDialog} />
      </DialogContent>
    );
  }

  // Replaces the question while the project is unknown, either by a sign of waiting or by the
  // failure with a way to read again.
  function question() {
    if (!isProjectUnknown) return <Typography>Are you sure you wish to delete the selected device(s)?</Typography>;
    return (
      <WaitOrFailure
        read={workflow.failedReads}
        text="The automation project of this location could not be read."
        wait={<AutomationWorkflowLoading type="Device" />}
      />
    );
  }

  // The two buttons for going on have different keys, so React builds a new element for the second
  // step. Without them it would turn the button just pressed into the submit button.
  return (
    <DialogForm onSubmit={submit}>
      <DialogContent>
        <Stack spacing={3}>
          <DialogContentText>
            Deleting devices will remove any device notes, activity logs, and Velmora Connect commands that exist for devices and cannot be
            recovered.
          </DialogContentText>
          <SelectedItems name="Device" items={items} />
          {warning && <Alert severity="warning">{warning}</Alert>}
          {step === "question" ? (
            question()
          ) : (
            <Stack spacing={1}>
              <Typography id={promptId} sx={{ userSelect: "none" }}>
                This action cannot be undone, type 'DELETE' below:
              </Typography>
              <TextField
                autoFocus
                name="isValid"
                autoComplete="off"
                value={typed}
                error={Boolean(typed) && !isTyped}
                helperText={isTyped ? " " : "Please type `DELETE`"}
                onChange={(event) => setTyped(event.target.value)}
                slotProps={{
                  htmlInput: { "aria-labelledby": promptId, autoCapitalize: "characters", autoCorrect: "off", spellCheck: false },
                }}
              />
            </Stack>
          )}
        </Stack>
      </DialogContent>
      <DialogActions>
        <Button variant="text" disabled={isDeleting} onClick={closeDialog}>
          Cancel
        </Button>
        {step === "question" ? (
          <Button key="continue" color="error" disabled={isBlocked} onClick={() => setStep("word")}>
            Yes, Continue
          </Button>
        ) : (
          <Button key="delete" type="submit" color="error" disabled={!isTyped || isBlocked} loading={isDeleting}>
            Delete device
          </Button>
        )}
      </DialogActions>
    </DialogForm>
  );
}

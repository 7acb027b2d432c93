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
import { useLocationAutomationProject } from "~/automation/useLocationAutomationProject";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import { useDeviceMatch } from "../../useDeviceMatch";
import { AutomationWorkflowLoading } from "./AutomationWorkflowLoading";
import { type SelectedItem, SelectedItems } from "./SelectedItems";

type Props = {
  open: boolean;
  closeDialog: () => void;
  items: SelectedItem[];
  /** Tells the user of its own failure. The dialog closes when it has ended. */
  handleSubmit: () => Promise<unknown>;
};

export function DeleteDevicesDialog({ open, ...props }: Props) {
  return (
    <Dialog open={open} onClose={props.closeDialog} fullWidth>
      <DialogTitle>Delete Devices</DialogTitle>
      <TwoSteps {...props} />
    </Dialog>
  );
}

function TwoSteps({ closeDialog, items, handleSubmit }: Omit<Props, "open">) {
  const { automationProjectDetails: projects, isLoading } = useLocationAutomationProject(useDeviceMatch().params.locationId);
  const [step, setStep] = useState<"question" | "word" | "deleting">("question");
  const [typed, setTyped] = useState("");
  const promptId = useId();

  const holdsRegistration = projects.some((project) => project.isRegistered && items.some((item) => item.deviceId === project.deviceId));
  const isBlocked = isLoading || holdsRegistration;
  const isTyped = typed === "DELETE";

  async function submit() {
    if (step !== "word" || !isTyped || isBlocked) return;
    setStep("deleting");
    await handleSubmit();
    closeDialog();
  }

  function question() {
    if (!holdsRegistration) return <Typography>Are you sure you wish to delete the selected device(s)?</Typography>;
    if (isLoading) return <AutomationWorkflowLoading type="Device" />;
    return (
      <AlertBanner
        variant="warning"
        content="We have detected a registered primary controller. Before deleting devices you must unregister the primary controller."
      />
    );
  }

  return (
    <DialogForm onSubmit={submit}>
      <DialogContent>
        <Stack spacing={3}>
          <DialogContentText>
            Deleting devices will remove any device notes, activity logs, and Velmora Connect commands that exist for devices and cannot be
            recovered.
          </DialogContentText>
          <SelectedItems name="Device" items={items} />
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
        <Button variant="text" onClick={closeDialog}>
          Cancel
        </Button>
        {step === "question" ? (
          <Button key="continue" color="error" disabled={isBlocked} onClick={() => setStep("word")}>
            Yes, Continue
          </Button>
        ) : (
          <Button key="delete" type="submit" color="error" disabled={!isTyped || isBlocked} loading={step === "deleting"}>
            Delete device
          </Button>
        )}
      </DialogActions>
    </DialogForm>
  );
}

/*
 * Shows a controller set-up in a dialog, in two variants that share one body. That body shows a
 * progress bar with status messages, and swaps them for a warning with two buttons once the set-up
 * has failed. One dialog shows this body from the start; the other begins with a registration form
 * and turns to the body while a submission is loading. Neither keeps state of its own: openness,
 * messages and the failure flag come in as props, and closing goes back to the owner through
 * setOpen.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { deviceAddress } from "~/services/session/addresses";
import { type StatusMessage, StatusMessageList } from "~/ui/feedback/StatusMessageList";
import { RegisterControllerForm } from "../registration/RegisterControllerForm";

const TITLE = "Setup Project and Register Controller";

type ProgressProps = {
  setOpen: (open: boolean) => void;
  statusMessages?: StatusMessage[];
  /** The set-up has finished with warnings. */
  bootstrapControllerFailed?: boolean;
  controllerId?: string;
};

function SetupProgress({ setOpen, statusMessages, bootstrapControllerFailed, controllerId = "" }: ProgressProps) {
  const navigate = useNavigate();
  // Built on every render, though only the GO TO DEVICE button uses it. That button appears once
  // bootstrapControllerFailed is set, so the owner has to pass controllerId by then for the
  // address to lead to the right device.
  const activities = deviceAddress({ ...useLocationIds(), deviceId: controllerId }, "activities");
  return (
    <>
      <DialogContent sx={{ pt: 0 }}>
        <DialogContentText sx={{ mb: 3 }}>
          This process could take up to 3 minutes. This page will refresh upon completion.
        </DialogContentText>
        {bootstrapControllerFailed ? (
          <Alert severity="warning">
            <AlertTitle>Error occurred during setup.</AlertTitle>
            {"Check Device details > Activity for more info..."}
          </Alert>
        ) : (
          <>
            <LinearProgress aria-label="In progress" />
            <StatusMessageList statusMessages={statusMessages} />
          </>
        )}
      </DialogContent>
      {bootstrapControllerFailed && (
        <DialogActions>
          <Button variant="text" onClick={() => setOpen(false)}>
            CANCEL
          </Button>
          <Button variant="text" onClick={() => navigate(activities)}>
            GO TO DEVICE
          </Button>
        </DialogActions>
      )}
    </>
  );
}

/** For a set-up that asks for no account. */
export function SetupProgressDialog({ open, ...progress }: ProgressProps & { open: boolean }) {
  // A click beside the dialog is ignored, so that a stray click does not hide the progress. The
  // other reason MUI reports, the Escape key, does close it through setOpen(false).
  return (
    <Dialog open={open} fullWidth maxWidth="sm" onClose={(_event, reason) => reason !== "backdropClick" && progress.setOpen(false)}>
      <DialogTitle>{TITLE}</DialogTitle>
      <SetupProgress {...progress} />
    </Dialog>
  );
}

type Props = ProgressProps & {
  open: boolean;
  /** Gets the partner account to link, or nothing for a new project. */
  onSubmit: (csAccountId?: string) => Promise<unknown>;
  /**
   * Chooses the dialog's body: true shows the progress, false the form. The failure warning is
   * part of the progress body, so it can be seen only while this stays true.
   */
  submissionLoading: boolean;
  locationMapped: boolean;
};

/** Asks how to register, then shows the set-up's progress. Only its buttons and its owner close it. */
export function SetupProjectAndRegisterControllerDialog({ open, onSubmit, submissionLoading, locationMapped, ...progress }: Props) {
  // Fading out, it would change back from the progress to its form.
  if (!open) return null;
  // With no onClose given, MUI's requests to close on Escape or a backdrop click have no effect.
  // The form is unmounted while the progress shows, so it starts afresh if submissionLoading turns
  // false again.
  return (
    <Dialog open fullWidth maxWidth="sm">
      <DialogTitle>{TITLE}</DialogTitle>
      {submissionLoading ? (
        <SetupProgress {...progress} />
      ) : (
        <RegisterControllerForm locationMapped={locationMapped} onCancel={() => progress.setOpen(false)} onSubmit={onSubmit} />
      )}
    </Dialog>
  );
}

/*
 * Provides two dialogs for registering a controller: one asks for the kind of project in a form
 * and then shows the progress in the same window, the other shows progress alone.
 */
import Dialog from "@mui/material/Dialog";
import DialogTitle from "@mui/material/DialogTitle";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { ProjectProgress, ProjectProgressDialog } from "../project/ProjectProgressDialog";
import { RegisterControllerForm } from "./RegisterControllerForm";
import { useControllerRegistration } from "./useControllerRegistration";

const WAIT_TEXT = "This should take about 30 seconds. The page will refresh when the process is complete.";

type Props = { deviceId?: string; projectType?: string; open: boolean; onClose: () => void; locationMapped?: boolean };

/**
 * `Opening` is mounted only while the dialog is open and a device is known, so each opening starts
 * with an empty form.
 */
export function RegisterControllerDialog({ deviceId, open, ...props }: Props) {
  return deviceId && open ? <Opening deviceId={deviceId} {...props} /> : null;
}

function Opening({ deviceId, projectType, onClose, locationMapped }: Omit<Props, "open"> & { deviceId: string }) {
  const { registerController, transactionLoading } = useControllerRegistration();
  const isStillShown = useIsStillShown();

  async function register(csAccountId?: string) {
    // The form validates before it submits, and the dialog can still be closed during that wait.
    // In that case nothing may be registered.
    if (!isStillShown()) return;
    // The rejection is swallowed so that the dialog closes after a failure too.
    await registerController(deviceId, projectType, csAccountId).catch(() => {});
    if (isStillShown()) onClose();
  }

  // Without the dialog the page would offer to register once more.
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={transactionLoading ? undefined : onClose}>
      <DialogTitle>Register Controller</DialogTitle>
      {transactionLoading ? (
        <ProjectProgress text={WAIT_TEXT} />
      ) : (
        <RegisterControllerForm onCancel={onClose} onSubmit={register} locationMapped={locationMapped} />
      )}
    </Dialog>
  );
}

type ProgressProps = { open: boolean; setOpen: (open: boolean) => void; dialogTitle?: string };

/** For a registration that asks nothing first. */
export function RegisteringControllerDialog({ open, setOpen, dialogTitle = "Registering Controller" }: ProgressProps) {
  return <ProjectProgressDialog open={open} onClose={() => setOpen(false)} title={dialogTitle} text={WAIT_TEXT} />;
}

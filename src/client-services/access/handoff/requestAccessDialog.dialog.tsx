/*
 * Asks for access to the cameras of one location for a chosen duration. The location comes from
 * the first selected row and the duration from the owner, and both go into one mutation that runs
 * through the shared command wrapper. The wrapper's answer decides whether the dialog closes, so a
 * failed request leaves it open with the same choice for another try.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { useCommand } from "~/ui/writes/useCommand";
import { useRequestCameraAccessMutation } from "./cameraAccess.slice";
import { DurationSelect } from "./DurationSelect";

/** The owner keeps the duration, so that it stays from one location to the next. */
type Props = RegistryDialogProps & { locationName: string; duration: string; onDurationChange(duration: string): void };

/**
 * Just the first selected row is used, so one request covers one location even if more rows are
 * selected.
 */
export default function RequestAccessDialog({ selectedRows: [locationId], locationName, duration, onDurationChange, closeDialog }: Props) {
  const [requestCameraAccess] = useRequestCameraAccessMutation();
  const { run, isBusy } = useCommand();

  async function request() {
    // `unwrap` turns a failed mutation into a rejection; without it the promise would resolve with
    // an error object.
    const isSent = await run({
      send: () => requestCameraAccess({ locationId, duration }).unwrap(),
      success: "Access request successfully sent",
      failure: "Unable to request access, please try again",
    });
    if (isSent) closeDialog();
  }

  return (
    <>
      <DialogTitle>Request Access</DialogTitle>
      <DialogContent>
        <Typography variant="caption" color="textSecondary">
          LOCATION
        </Typography>
        <Typography sx={{ mb: 4 }}>{locationName}</Typography>
        <DurationSelect label="Duration" value={duration} onChange={onDurationChange} />
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={() => closeDialog()}>
          CANCEL
        </Button>
        <Button variant="text" loading={isBusy} onClick={request}>
          REQUEST ACCESS
        </Button>
      </DialogActions>
    </>
  );
}

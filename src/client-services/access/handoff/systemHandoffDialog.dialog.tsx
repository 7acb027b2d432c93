/*
 * Asks for confirmation of a system handoff and, for the surveillance type, carries it out. The
 * hook picks the title and the confirm handler by type, and the component draws what it gets. The
 * other types get no handler and therefore no Confirm button, so their dialog can just be
 * cancelled.
 */
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { useCommand } from "~/ui/writes/useCommand";
import { usePutOculinHandoffV1Mutation } from "./cameraAccess.slice";
import { handoffTitles, type SystemHandoffType } from "./systemHandoff";

/**
 * Used when the opener passes no `messages`; a passed object replaces both texts together.
 */
const ownMessages = { success: "System handoff updated successfully.", failure: "Unable to update system handoff. Please try again." };

type Props = RegistryDialogProps & {
  systemHandoffType?: SystemHandoffType;
  messages?: typeof ownMessages;
  /** Where the page behind it lists several. */
  locationName?: string;
};

/**
 * Without a selected row the location id is an empty string, which keeps the element ids well
 * formed.
 */
function useSystemHandoffDialog(type: SystemHandoffType, { selectedRows: [locationId = ""], messages, closeDialog }: Props) {
  const [handOff] = usePutOculinHandoffV1Mutation();
  const { run, isBusy: isLoading } = useCommand();

  async function handOffCameras() {
    // The dialog closes after a truthy answer from `run`; otherwise it stays open so that the user
    // can confirm again.
    if (await run({ send: () => handOff({ locationId }).unwrap(), ...(messages ?? ownMessages) })) closeDialog();
  }

  // An automation system changes hands by invitation.
  const onConfirm = type === "surveillance" ? handOffCameras : undefined;
  return { locationId, dialogTitle: handoffTitles[type], isLoading, onConfirm };
}

export default function SystemHandoffDialog(props: Props) {
  const { systemHandoffType: type = "system" } = props;
  const { locationId, dialogTitle, isLoading, onConfirm } = useSystemHandoffDialog(type, props);
  // Part of each element id. Type "surveillance" with location "42" gives
  // `surveillance_system_handoff_dialog_confirm_42` for the Confirm button.
  const prefix = `${type}_system_handoff_dialog`;
  return (
    <>
      <DialogTitle>{dialogTitle}</DialogTitle>
      <DialogContent>
        <DialogContentText id={`${prefix}_${locationId}`}>Are you sure you want to handoff the system?</DialogContentText>
        {props.locationName && <QuestionTarget lines={[props.locationName]} />}
      </DialogContent>
      <DialogActions>
        <Button id={`${prefix}_cancel_${locationId}`} variant="text" size="small" onClick={() => props.closeDialog()}>
          Cancel
        </Button>
        {onConfirm && (
          <Button id={`${prefix}_confirm_${locationId}`} variant="text" size="small" loading={isLoading} onClick={onConfirm}>
            Confirm
          </Button>
        )}
      </DialogActions>
    </>
  );
}

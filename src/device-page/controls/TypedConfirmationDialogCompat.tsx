/*
 * Chooses between two generations of the typed confirmation, which take the same props, and
 * contains the older one. The older dialog keeps whether the box is revealed apart from what was
 * typed, and sends both button and Enter through the form's submit. Its state lives as long as it
 * is mounted, which is while `isOpen` holds.
 */
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import TextField from "@mui/material/TextField";
import { type ReactNode, useId, useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { Button } from "~/ui/in-house-form/Button";
import { TypedConfirmationDialog } from "./TypedConfirmationDialog";

type Props = {
  isOpen: boolean;
  title: string;
  warningText?: ReactNode;
  reason?: string;
  confirmText: string;
  onCancel(): void;
  onConfirm(): void;
};

/** The typed confirmation of router and agent settings, in the generation that the flag chooses. */
export function TypedConfirmationDialogCompat(props: Props) {
  const [isNewer] = useSplitTreatment(FeatureFlag.newDialogs);
  if (isNewer) return <TypedConfirmationDialog {...props} stackButtonsOnMobile />;
  // Unmounting on close throws away the typed word, so the next opening starts at the warning. The
  // newer dialog stays mounted and resets itself.
  return props.isOpen && <OlderDialog {...props} />;
}

/**
 * Cancelling and confirming merely tell the owner. Until the owner closes it, the dialog stays at
 * the step it has reached.
 */
function OlderDialog({ title, warningText, reason, confirmText, onCancel, onConfirm }: Props) {
  const promptId = useId();
  const [isRevealed, setIsRevealed] = useState(false);
  const [typed, setTyped] = useState("");
  // False before the box is revealed, so the first submit is possible. With an empty `confirmText`
  // no box appears, and the second submit confirms because the untouched text equals it.
  const isWrong = isRevealed && typed !== confirmText;
  const idStem = title.replace(/\W/g, "");

  // The first submit reveals the box; later ones confirm if the word matches exactly, case
  // included.
  function confirm() {
    if (!isRevealed) setIsRevealed(true);
    else if (!isWrong) onConfirm();
  }

  return (
    <Dialog open fullWidth onClose={onCancel}>
      <DialogTitle>{title}?</DialogTitle>
      <DialogForm onSubmit={confirm}>
        <DialogContent>
          <DialogContentText component="div">{warningText}</DialogContentText>
          {isRevealed && confirmText && (
            <>
              <DialogContentText id={promptId} sx={{ my: 2 }}>
                {reason && `${reason}, `}type '{confirmText}' below:
              </DialogContentText>
              <TextField
                autoFocus
                autoComplete="off"
                value={typed}
                error={isWrong}
                helperText={isWrong ? `Please type '${confirmText}'` : " "}
                onChange={({ target }) => setTyped(target.value)}
                slotProps={{ htmlInput: { "aria-labelledby": promptId, spellCheck: false } }}
              />
            </>
          )}
        </DialogContent>
        <DialogActions sx={{ px: 4, pb: 3 }}>
          <Button id={`${idStem}_Cancel`} variant="text" onClick={onCancel}>
            Cancel
          </Button>
          <Button id={`${idStem}_Confirm`} type="submit" variant="contained" disabled={isWrong}>
            {isRevealed ? title : "Yes, Continue"}
          </Button>
        </DialogActions>
      </DialogForm>
    </Dialog>
  );
}

/*
 * Confirms a grave action in two steps within one dialog. The state `typed` drives both: while it
 * is undefined only the warning shows, and once it is a string the text box appears and must match
 * `confirmText`. The button and the Enter key share `confirm`, which goes on to the second step or
 * calls `onConfirm`. Confirming does not close the dialog; that is up to the owner, through
 * `isOpen`.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import TextField from "@mui/material/TextField";
import { type KeyboardEvent, type ReactNode, useId, useState } from "react";
import { mediaQueries } from "~/ui/theme/ThemeTokens";

type Props = {
  isOpen: boolean;
  /** Without its question mark; it also labels the button that confirms. */
  title: string;
  warningText?: ReactNode;
  /** The word to type; its case matters. */
  confirmText: string;
  /** What the typing is for: "To factory reset this device". */
  reason?: string;
  onConfirm: () => void;
  /**
   * Called for Escape and a click on the backdrop as well as for the button.
   */
  onCancel: () => void;
  closeButtonContent?: ReactNode;
  /**
   * Without one, the id comes from the title: "Factory Reset" gives "FactoryReset_Cancel".
   */
  closeButtonId?: string;
  confirmButtonId?: string;
  /**
   * Takes effect on phones, and there only once the word is asked for.
   */
  stackButtonsOnMobile?: boolean;
};

const stackedStyle = { [mediaQueries.forPhoneOnly]: { flexDirection: "column", alignItems: "stretch" } };

/** Warns first, and asks for the typed word only of those who want to go on. */
export function TypedConfirmationDialog({ isOpen, title, confirmText, reason, closeButtonContent = "Cancel", ...props }: Props) {
  const promptId = useId();
  // Undefined until the word is asked for.
  const [typed, setTyped] = useState<string>();
  const isAsking = typed !== undefined;
  // The dialog stays mounted while closed, so the old word would greet the next opening. Setting
  // state during render makes React render again at once, and the check of `isAsking` keeps that
  // from looping.
  if (!isOpen && isAsking) setTyped(undefined);
  // An empty box counts as wrong too, so the hint shows from the start of the second step. In the
  // first step this is false, which leaves the button enabled.
  const isWrong = isAsking && typed !== confirmText;
  const idStem = title.replace(/\W/g, "");

  function cancel() {
    setTyped(undefined);
    props.onCancel();
  }

  function confirm() {
    // The empty string, unlike undefined, means that the word is being asked for.
    if (!isAsking) setTyped("");
    else if (!isWrong) props.onConfirm();
  }

  function confirmByEnter(event: KeyboardEvent) {
    if (event.key !== "Enter") return;
    // Leaves `confirm` as the one thing that Enter does; on a wrong word it does nothing.
    event.preventDefault();
    confirm();
  }

  return (
    <Dialog open={isOpen} onClose={cancel} fullWidth aria-labelledby="alert-dialog-title" aria-describedby="alert-dialog-description">
      <DialogTitle id="alert-dialog-title">{title}?</DialogTitle>
      <DialogContent>
        <DialogContentText id="alert-dialog-description" component="div">
          {props.warningText}
        </DialogContentText>
        {isAsking && (
          <>
            <DialogContentText id={promptId} sx={{ mt: 3, mb: 2 }}>
              {reason && `${reason}, `}type '{confirmText}' below:
            </DialogContentText>
            <TextField
              autoFocus
              required
              autoComplete="off"
              placeholder={confirmText}
              value={typed}
              error={isWrong}
              helperText={isWrong ? `Please type '${confirmText}'` : " "}
              onChange={(event) => setTyped(event.target.value)}
              onKeyDown={confirmByEnter}
              slotProps={{ htmlInput: { "aria-labelledby": promptId, spellCheck: false } }}
            />
          </>
        )}
      </DialogContent>
      <DialogActions disableSpacing sx={[{ gap: 2, px: 4, pb: 3 }, Boolean(props.stackButtonsOnMobile) && isAsking && stackedStyle]}>
        <Button id={props.closeButtonId || `${idStem}_Cancel`} variant="text" onClick={cancel}>
          {closeButtonContent}
        </Button>
        <Button id={props.confirmButtonId || `${idStem}_Confirm`} color="error" disabled={isWrong} onClick={confirm}>
          {isAsking ? title : "Yes, Continue"}
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/*
 * Shows a dialog whose open state, title and button text live in the data at its scope, so a
 * change to that data opens or closes it. Closing writes `open` back, and the main button also
 * sends a change to the pointer named by `action`.
 */
import Button from "@mui/material/Button";
import MuiDialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { useData } from "../engine/dataHooks";
import { createZintraComponent, ZintraComponentKind, type ZintraElementProps } from "../engine/ZintraComponentRecord";

type Settings = { open?: boolean; title?: string; buttonText?: string; action?: string };

const QUIETLY = { updateStore: true, preventRootEmitter: true };

function Dialog({ scope, onChange, children }: ZintraElementProps) {
  const { state, sync } = useData<Settings>(scope);
  const { open, title, buttonText, action } = state ?? {};
  // Material UI also calls this for Escape and for a click on the backdrop, so those dismiss the
  // dialog without running the action.
  const close = () => onChange(false, `${scope}/open`, QUIETLY);

  // Sets `open` to false before sending the action, so the action's own change comes last.
  function act() {
    sync(false, scope, "open");
    // Without a pointer the change would go to the dialog's own scope, and wipe its data.
    if (action) onChange({}, action, QUIETLY);
  }

  return (
    <MuiDialog open={Boolean(open)} onClose={close}>
      {title && <DialogTitle>{title}</DialogTitle>}
      <DialogContent sx={{ width: 500, maxWidth: "100%", boxSizing: "border-box" }}>{children}</DialogContent>
      <DialogActions>
        <Button variant="text" onClick={close}>
          Close
        </Button>
        <Button variant="contained" onClick={act}>
          {buttonText}
        </Button>
      </DialogActions>
    </MuiDialog>
  );
}

export default createZintraComponent({ name: "Dialog", component: Dialog, type: ZintraComponentKind.Control });

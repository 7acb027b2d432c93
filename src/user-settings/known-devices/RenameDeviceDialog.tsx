/*
 * Asks for a device's new name in a dialog and hands it on trimmed. Sending the name and taking
 * the dialog away are the caller's part, since it is open for as long as it is mounted.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { TextField } from "~/ui/form/TextField";

type Props = { currentName: string; onRename: (name: string) => void; onClose: () => void };

export function RenameDeviceDialog(props: Props) {
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={props.onClose}>
      <DialogTitle sx={{ pb: 2 }}>Rename Device</DialogTitle>
      <RenameForm {...props} />
    </Dialog>
  );
}

function RenameForm({ currentName, onRename, onClose }: Props) {
  // Takes `currentName` only when mounted, so the dialog must be mounted anew for each device.
  const [typed, setTyped] = useState(currentName);
  // The field keeps the spaces as typed. An empty result disables the button, and the submit
  // handler checks it again.
  const name = typed.trim();
  return (
    <DialogForm onSubmit={() => name && onRename(name)}>
      <DialogContent>
        <TextField
          fullWidth
          label="Device Name"
          value={typed}
          onChange={(event) => setTyped(event.target.value)}
          inputRef={useAutoFocus()}
          sx={{ mt: 2 }}
        />
      </DialogContent>
      <DialogActions sx={{ px: 4, pb: 4 }}>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button type="submit" disabled={!name}>
          Rename
        </Button>
      </DialogActions>
    </DialogForm>
  );
}

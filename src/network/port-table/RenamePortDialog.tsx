import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { usePutNetworkingPortconfigV1Mutation } from "~/services/slices/networkingPortconfigV1.slice";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { defaultPortName, type PortControlRow, toPortRows } from "../ports/portRows";
import { usePortConfig } from "../ports/usePortConfig";

type Props = { deviceId: string; port: PortControlRow; portIdEnabled?: boolean; onClose(): void };

export function RenamePortDialog(props: Props) {
  return (
    <Dialog open fullWidth maxWidth="xs" onClose={props.onClose}>
      <DialogTitle>Rename Port</DialogTitle>
      <RenamePortForm {...props} />
    </Dialog>
  );
}

function RenamePortForm({ deviceId, port, portIdEnabled, onClose }: Props) {
  const { currentData } = usePortConfig(deviceId, portIdEnabled);
  const [putConfig, { isLoading: isSaving }] = usePutNetworkingPortconfigV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [text, setText] = useState(port.name ?? "");
  const field = useAutoFocus<HTMLInputElement>();

  async function rename() {
    const { dateTime: _dateTime, message: _message, ...config } = currentData ?? {};
    const listName = port.networkType === "LAN" ? "lanPorts" : "wanPorts";
    const list = config[listName];
    if (!list?.length || isSaving) return;

    const name = text || defaultPortName(port.number);
    const place = toPortRows(list, port.networkType).findIndex(({ id }) => id === port.id);
    const renamed = list.map((other, index) => (index === place ? { ...other, name } : other));
    const { error } = await putConfig({ ...config, deviceId, [listName]: renamed });
    if (error) enqueueErrorSnackbar("Unable to rename port at this moment");
    else enqueueSuccessSnackbar(`Port was successfully renamed to ${name}`);
    onClose();
  }

  return (
    <DialogForm onSubmit={rename}>
      <DialogContent>
        <TextField
          fullWidth
          id="name"
          variant="outlined"
          margin="dense"
          label="Port Name"
          placeholder={defaultPortName(port.number)}
          value={text}
          inputRef={field}
          onChange={({ target }) => setText(target.value)}
          slotProps={{ inputLabel: { shrink: true }, htmlInput: { maxLength: 63 } }}
        />
      </DialogContent>
      <DialogActions>
        <Button variant="text" disabled={isSaving} onClick={onClose}>
          Cancel
        </Button>
        <Button variant="text" type="submit" loading={isSaving}>
          Apply
        </Button>
      </DialogActions>
    </DialogForm>
  );
}

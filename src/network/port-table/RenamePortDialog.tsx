/*
 * Lets the user rename one port from a dialog. Submitting the form reads the device's stored port
 * config, replaces the name of the matching port in a copy and puts the whole config back, since
 * the request carries the full port lists and not just the one name. The dialog closes only when
 * the command reports success, so a failed attempt leaves the typed text in place.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { useCommand } from "~/ui/writes/useCommand";
import type { PortConfig } from "../ports/NetworkPort";
import { defaultPortName, type PortControlRow, toPortRows } from "../ports/portRows";
import { storedPortConfig, usePutNetworkingPortconfigV1Mutation } from "../ports/ports.slice";

type Props = { deviceId: string; port: PortControlRow; portIdEnabled?: boolean; onClose(): void };

export function RenamePortDialog(props: Props) {
  return (
    <Dialog open fullWidth maxWidth="xs" onClose={props.onClose}>
      <DialogTitle>Rename Port</DialogTitle>
      <RenamePortForm {...props} />
    </Dialog>
  );
}

/**
 * Takes dateTime and message out, so that these parts of the answer are not sent back as settings.
 */
function withPortName({ dateTime: _dateTime, message: _message, ...config }: PortConfig, port: PortControlRow, name: string) {
  const listName = port.networkType === "LAN" ? "lanPorts" : "wanPorts";
  const list = config[listName] ?? [];
  // The place found among the rows is used as an index into the raw list, so toPortRows must keep
  // the order and the length of that list.
  const place = toPortRows(list, port.networkType).findIndex(({ id }) => id === port.id);
  // Without this, a place of -1 would make list.with replace the last port of the list. The error
  // is thrown before putConfig is called, so nothing is sent.
  if (place < 0) throw new Error("The port is gone");
  return { ...config, [listName]: list.with(place, { ...list[place], name }) };
}

function RenamePortForm({ deviceId, port, portIdEnabled, onClose }: Props) {
  const [putConfig] = usePutNetworkingPortconfigV1Mutation();
  const { run, isBusy: isSaving } = useCommand();
  const [text, setText] = useState(port.name ?? "");
  const field = useAutoFocus<HTMLInputElement>();

  async function rename() {
    if (isSaving) return;
    // An emptied field saves the default name that the placeholder shows.
    const name = text || defaultPortName(port.number);
    const stored = storedPortConfig(deviceId, portIdEnabled);
    const isSaved = await run({
      send: () => stored.change((fresh) => putConfig({ ...withPortName(fresh, port, name), deviceId }).unwrap()),
      success: `Port was successfully renamed to ${name}`,
      failure: "Unable to rename port at this moment",
      thenRead: stored,
    });
    if (isSaved) onClose();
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

/*
 * Edits one position of a video wall as a switch and a receiver list. The parent owns the chosen
 * receiver and gets each change at once through onChange, with 0 for no display. Whether the
 * display is on is kept here, because a display that was just switched on has no receiver yet. On
 * a native platform the same controls sit in a dialog behind a button; elsewhere they are shown in
 * place.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import FormControlLabel from "@mui/material/FormControlLabel";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { usePlatform } from "~/services/phone/platform";
import { TextField } from "~/ui/form/TextField";
import type { CastlineReceiverOption } from "../controller/systemQueries";
import type { WallCell } from "./wallCells";

type Props = { label: string; value: WallCell; options: CastlineReceiverOption[]; onChange(endpointId: number): void };

/** One position of the wall: whether it has a display, and the receiver behind it. */
export function VideoWallCell({ label, value, options, onChange }: Props) {
  const [isNative] = usePlatform();
  // Read from the value only at mount: 0 and null start as off, a receiver id such as 7 as on.
  // Later only the switch changes it.
  const [isOn, setIsOn] = useState(value !== 0 && value !== null);
  const [isDialogOpen, setIsDialogOpen] = useState(false);

  // Switching off gives up the receiver immediately. Switching on reports nothing, so the position
  // stays at 0 until a receiver is chosen.
  function switchDisplay(_event: unknown, isNowOn: boolean) {
    setIsOn(isNowOn);
    if (!isNowOn) onChange(0);
  }

  // Shared by both layouts. A null is shown as 0, which keeps the select controlled, and the
  // chosen value is turned into a number before it is reported.
  const receiverSelect = (
    <TextField
      select
      label="Receiver"
      disabled={!isOn}
      value={value ?? 0}
      options={options.map(({ endpointId, name }) => ({ value: endpointId, label: name }))}
      slotProps={{ inputLabel: { shrink: true } }}
      onChange={({ target }) => onChange(Number(target.value))}
    />
  );

  // The label names the group, since the switch and the select have the same names in every cell.
  if (!isNative) {
    return (
      <Paper variant="outlined" role="group" aria-label={label} sx={{ p: 1.5, pt: 0.5 }}>
        <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", mb: 1.5 }}>
          <Typography variant="subtitle1" component="span">
            {label}
          </Typography>
          <Switch checked={isOn} slotProps={{ input: { role: "switch", "aria-label": "Enable Display" } }} onChange={switchDisplay} />
        </Stack>
        {receiverSelect}
      </Paper>
    );
  }

  // Closing only hides the dialog. There is nothing to confirm or take back, as each change has
  // already been reported.
  const close = () => setIsDialogOpen(false);
  return (
    <>
      <Button
        variant={value ? "contained" : "outlined"}
        sx={{ minWidth: 0, py: 2, textTransform: "none" }}
        onClick={() => setIsDialogOpen(true)}
      >
        {label}
      </Button>
      <Dialog open={isDialogOpen} fullWidth maxWidth="xs" onClose={close}>
        <DialogTitle>{label} settings</DialogTitle>
        <DialogContent>
          <FormControlLabel label="Enable Display" control={<Switch checked={isOn} onChange={switchDisplay} />} sx={{ mb: 3 }} />
          {receiverSelect}
        </DialogContent>
        <DialogActions>
          <Button variant="text" onClick={close}>
            close
          </Button>
        </DialogActions>
      </Dialog>
    </>
  );
}

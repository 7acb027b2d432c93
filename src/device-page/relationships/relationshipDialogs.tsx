/*
 * Holds the two confirmation dialogs of a relationship card, both built on one private frame with
 * a cancel and a confirm button. The frame tracks whether the confirmation is still running and
 * meanwhile rests the content and disables cancelling. It doesn't close itself after confirming:
 * the caller does that by no longer rendering it.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { type ReactNode, useState } from "react";
import { Resting } from "~/ui/form/Resting";

/**
 * `onConfirm` must return a promise, since the frame follows it to know when the work is over.
 * `canConfirm` is for dialogs that need a choice first, and counts as true when left out.
 */
type Props = {
  title: string;
  confirmLabel: string;
  canConfirm?: boolean;
  children: ReactNode;
  onClose(): void;
  onConfirm(): Promise<void>;
};

function RelationshipDialog({ title, confirmLabel, canConfirm = true, children, onClose, onConfirm }: Props) {
  const [isWorking, setIsWorking] = useState(false);

  function confirm() {
    setIsWorking(true);
    // `finally` runs after success and failure alike, so a dialog that the caller keeps open can
    // be used again. It doesn't swallow a rejection, so the caller's handler has to deal with its
    // own errors.
    onConfirm().finally(() => setIsWorking(false));
  }

  return (
    <Dialog open fullWidth maxWidth="xs" onClose={onClose}>
      <Resting isResting={isWorking}>
        <DialogTitle>{title}</DialogTitle>
        <DialogContent>{children}</DialogContent>
      </Resting>
      <DialogActions>
        <Button variant="text" disabled={isWorking} onClick={onClose}>
          Cancel
        </Button>
        <Button variant="text" disabled={!canConfirm} loading={isWorking} onClick={confirm}>
          {confirmLabel}
        </Button>
      </DialogActions>
    </Dialog>
  );
}

/**
 * Everything but the device name goes on to the frame, which therefore gets `onClose` and
 * `onConfirm` unchanged.
 */
export function PowerCycleDialog({ deviceName, ...props }: Pick<Props, "onClose" | "onConfirm"> & { deviceName: string }) {
  return (
    <RelationshipDialog title="Power Cycle Device?" confirmLabel="Confirm" {...props}>
      <DialogContentText>
        Are you sure you want to power cycle {deviceName}? This will temporarily interrupt power to the device.
      </DialogContentText>
    </RelationshipDialog>
  );
}

type IdentifyProps = { candidates: { id: string; name: string }[]; onClose(): void; onConfirm(deviceId: string): Promise<void> };

/**
 * Wraps the frame's `onConfirm`, which takes no argument, so that the caller receives the id
 * selected at that moment.
 */
export function IdentifyPortDialog({ candidates, onClose, onConfirm }: IdentifyProps) {
  // The first candidate is selected from the start. With no candidates the id is empty and the
  // Continue button stays disabled. The initial value is read only on mount, so a list that
  // changes while the dialog is open doesn't move the selection.
  const [deviceId, setDeviceId] = useState(candidates.at(0)?.id ?? "");
  return (
    <RelationshipDialog
      title="Identify Port"
      confirmLabel="Continue"
      canConfirm={Boolean(deviceId)}
      onClose={onClose}
      onConfirm={() => onConfirm(deviceId)}
    >
      <DialogContentText sx={{ mb: 3 }}>
        We've detected multiple devices that may be attached to this port. Please select the device that is directly connected to this port.
      </DialogContentText>
      <TextField
        select
        fullWidth
        name="deviceId"
        label="Select Device"
        value={deviceId}
        onChange={(event) => setDeviceId(event.target.value)}
      >
        {candidates.map(({ id, name }) => (
          <MenuItem key={id} value={id}>
            {name}
          </MenuItem>
        ))}
      </TextField>
    </RelationshipDialog>
  );
}

/*
 * Lets the user set both notification switches of one channel and save them together. The outer
 * component decides whether there is anything to show; the inner one collects the edits over the
 * given record and passes them to onSave on Save. Cancel and a dismissed dialog call onClose,
 * which saves nothing.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { Resting } from "~/ui/form/Resting";
import { bindFields } from "../controls/bindFields";
import { SwitchLine } from "../controls/SwitchLine";
import type { CameraPushNotification } from "./pushNotifications.slice";

type Props = {
  isOpen: boolean;
  data?: CameraPushNotification;
  isLoading?: boolean;
  onSave(records: CameraPushNotification[]): void;
  onClose(): void;
};

const paper = { sx: { width: { xs: "90%", sm: 400, md: 600 }, mx: 0 } };

/**
 * The key on NotificationChoices is the channel, so moving to another channel mounts it afresh and
 * drops the edits made for the previous one.
 */
export function PushNotificationDialog({ isOpen, data, ...props }: Props) {
  if (!isOpen || !data) return null;
  return (
    <Dialog open data-testid="push-notification-dialog" slotProps={{ paper }} onClose={props.onClose}>
      <DialogTitle>Set Push Notification</DialogTitle>
      <NotificationChoices key={data.channelId} data={data} {...props} />
    </Dialog>
  );
}

function NotificationChoices({ data, isLoading, onSave, onClose }: Omit<Props, "isOpen"> & { data: CameraPushNotification }) {
  // Holds just the edits, not a copy of the record. Switching on line crossing for channel 2 makes
  // it { channelId: 2, lineCrossing: true }, and Save sends exactly that.
  const [changes, setChanges] = useState<CameraPushNotification>({ channelId: data.channelId });
  // Edits are spread last so they win over the record, while an untouched switch still follows
  // data when that changes.
  const field = bindFields({ ...data, ...changes }, (change) => setChanges({ ...changes, ...change }));

  return (
    <>
      <Resting isResting={Boolean(isLoading)}>
        <DialogContent>
          <DialogContentText>Set camera-specific notifications.</DialogContentText>
          <Typography variant="h5" component="h3" sx={{ mt: 3, mb: 1 }}>
            {data.cameraName}
          </Typography>
          <SwitchLine title="Line Crossing" {...field("lineCrossing")} />
          <SwitchLine title="Intrusion Zone" {...field("intrusionZone")} />
        </DialogContent>
      </Resting>
      <DialogActions>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button loading={isLoading} onClick={() => onSave([changes])}>
          Save
        </Button>
      </DialogActions>
    </>
  );
}

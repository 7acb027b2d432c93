import Dialog from "@mui/material/Dialog";
import type { ComponentType } from "react";
import { UpdateFirmwareDialog } from "../firmware/UpdateFirmwareDialog";
import type { BulkDeviceAction, BulkDialogProps } from "./BulkDeviceAction";
import { BulkTransferDialog } from "./BulkTransferDialog";
import { DeleteDevicesDialog } from "./DeleteDevicesDialog";
import { MonitorDevicesDialog } from "./MonitorDevicesDialog";
import { MoveToRoomDialog } from "./MoveToRoomDialog";

const bulkActionDialogs: Record<BulkDeviceAction, ComponentType<BulkDialogProps>> = {
  assignToRoom: MoveToRoomDialog,
  delete: DeleteDevicesDialog,
  monitor: MonitorDevicesDialog,
  update: UpdateFirmwareDialog,
  transfer: BulkTransferDialog,
};

export function BulkActionDialog({ action, ...props }: BulkDialogProps & { action: BulkDeviceAction }) {
  const Content = bulkActionDialogs[action];
  return (
    <Dialog open fullWidth onClose={props.onClose} slotProps={{ paper: { sx: { maxWidth: action === "update" ? 600 : 500 } } }}>
      <Content {...props} />
    </Dialog>
  );
}

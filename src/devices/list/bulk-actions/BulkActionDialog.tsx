import Dialog from "@mui/material/Dialog";
import type { ComponentType } from "react";
import { UpdateFirmwareDialog } from "../firmware/UpdateFirmwareDialog";
import type { BulkDeviceAction, BulkDialogProps } from "./BulkDeviceAction";
import { BulkTransferDialog } from "./BulkTransferDialog";
import { DeleteDevicesDialog } from "./DeleteDevicesDialog";
import { MonitorDevicesDialog } from "./MonitorDevicesDialog";
import { MoveToRoomDialog } from "./MoveToRoomDialog";
import { RestoreFromTemplateDialog } from "./RestoreFromTemplateDialog";

const bulkActionDialogs: Record<BulkDeviceAction, ComponentType<BulkDialogProps>> = {
  assignToRoom: MoveToRoomDialog,
  delete: DeleteDevicesDialog,
  monitor: MonitorDevicesDialog,
  restoreFromTemplate: RestoreFromTemplateDialog,
  update: UpdateFirmwareDialog,
  transfer: BulkTransferDialog,
};

const WIDTHS: Partial<Record<BulkDeviceAction, number>> = { update: 600, restoreFromTemplate: 900 };

export function BulkActionDialog({ action, ...props }: BulkDialogProps & { action: BulkDeviceAction }) {
  const Content = bulkActionDialogs[action];
  return (
    <Dialog open fullWidth onClose={props.onClose} slotProps={{ paper: { sx: { maxWidth: WIDTHS[action] ?? 500 } } }}>
      <Content {...props} />
    </Dialog>
  );
}

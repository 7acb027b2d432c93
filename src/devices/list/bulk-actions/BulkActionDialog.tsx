/*
 * Frames every bulk action in one modal dialog and picks the content by the action. It owns the
 * busy flag: the content wraps its request in the function passed down, and until that request
 * settles the dialog ignores Escape and backdrop clicks.
 */
import Dialog from "@mui/material/Dialog";
import { type ComponentType, useState } from "react";
import { UpdateFirmwareDialog } from "../firmware/UpdateFirmwareDialog";
import type { BulkDeviceAction, BulkDialogProps } from "./BulkDeviceAction";
import { BulkTransferDialog } from "./BulkTransferDialog";
import { DeleteDevicesDialog } from "./DeleteDevicesDialog";
import { MonitorDevicesDialog } from "./MonitorDevicesDialog";
import { MoveToRoomDialog } from "./MoveToRoomDialog";
import { RestoreFromTemplateDialog } from "./RestoreFromTemplateDialog";

/**
 * The full Record makes the compiler demand a dialog for each new action.
 */
const bulkActionDialogs: Record<BulkDeviceAction, ComponentType<BulkDialogProps>> = {
  assignToRoom: MoveToRoomDialog,
  delete: DeleteDevicesDialog,
  monitor: MonitorDevicesDialog,
  restoreFromTemplate: RestoreFromTemplateDialog,
  update: UpdateFirmwareDialog,
  transfer: BulkTransferDialog,
};

const WIDTHS: Partial<Record<BulkDeviceAction, number>> = { update: 600, restoreFromTemplate: 1000 };

type Props = Omit<BulkDialogProps, "isBusy" | "during"> & { action: BulkDeviceAction };

export function BulkActionDialog({ action, ...props }: Props) {
  const Content = bulkActionDialogs[action];
  const [isBusy, setIsBusy] = useState(false);

  // The await inside the try matters: without it the flag would drop before the request ends. A
  // rejection still reaches the caller after the flag is reset.
  async function during<Answer>(request: PromiseLike<Answer>) {
    setIsBusy(true);
    try {
      return await request;
    } finally {
      setIsBusy(false);
    }
  }

  return (
    <Dialog open fullWidth onClose={isBusy ? undefined : props.onClose} slotProps={{ paper: { sx: { maxWidth: WIDTHS[action] ?? 500 } } }}>
      <Content {...props} isBusy={isBusy} during={during} />
    </Dialog>
  );
}

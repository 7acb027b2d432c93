import type { DeviceListItem } from "~/services/devices/DeviceListItem";

export type BulkDeviceAction = "assignToRoom" | "delete" | "monitor" | "restoreFromTemplate" | "update" | "transfer";

/** The labels of the actions that a list offers, in the order shown. */
export type BulkActionsOptions = Partial<Record<BulkDeviceAction, string>>;

export type BulkDialogProps = {
  /** As they were when the dialog opened: a poll does not change what the user is confirming. */
  devices: DeviceListItem[];
  onClose: () => void;
  /** Absent when the devices are not the grid's selection. */
  clearSelection?: () => void;
};

export const idsOf = (devices: DeviceListItem[]) => devices.map(({ deviceId }) => deviceId);

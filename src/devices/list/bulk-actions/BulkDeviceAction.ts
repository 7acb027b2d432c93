import type { DeviceListItem } from "~/services/devices/DeviceListItem";

export type BulkDeviceAction = "assignToRoom" | "delete" | "monitor" | "restoreFromTemplate" | "update" | "transfer";

/** The labels of the actions that a list offers, in the order shown. */
export type BulkActionsOptions = Partial<Record<BulkDeviceAction, string>>;

export type BulkDialogProps = {
  /** As they were when the dialog opened: a poll does not change what the user is confirming. */
  devices: DeviceListItem[];
  /** How many more are selected than the action takes at once. They stay selected. */
  overLimit?: number;
  onClose: () => void;
  /** Unticks those for which the action is done, all unless told otherwise. Absent when the devices are not the grid's selection. */
  clearSelection?: (doneIds?: string[]) => void;
  isBusy: boolean;
  /** Keeps the dialog open until the request has ended: a dialog that is gone looks like a cancelled action. */
  during: <Answer>(request: PromiseLike<Answer>) => Promise<Answer>;
};

/** A discovered device may have no name yet. */
export const nameOf = ({ name, macAddress, deviceId }: DeviceListItem) => name || macAddress || deviceId;

export const idsOf = (devices: DeviceListItem[]) => devices.map(({ deviceId }) => deviceId);

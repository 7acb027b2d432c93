import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { failureText } from "~/services/failure";

export type BulkDeviceAction = "assignToRoom" | "delete" | "monitor" | "restoreFromTemplate" | "update" | "transfer";

/** The labels of the actions that a list offers, in the order shown. */
export type BulkActionsOptions = Partial<Record<BulkDeviceAction, string>>;

export type BulkDialogProps = {
  /** As they were when the dialog opened: a poll does not change what the user is confirming. */
  devices: DeviceListItem[];
  onClose: () => void;
  /** Absent when the devices are not the grid's selection. */
  clearSelection?: () => void;
  isBusy: boolean;
  /** Keeps the dialog open until the request has ended: a dialog that is gone looks like a cancelled action. */
  during: <Answer>(request: PromiseLike<Answer>) => Promise<Answer>;
};

/** A discovered device may have no name yet. */
export const nameOf = ({ name, macAddress, deviceId }: DeviceListItem) => name || macAddress || deviceId;

export const idsOf = (devices: DeviceListItem[]) => devices.map(({ deviceId }) => deviceId);

/** The service takes all of the devices or none. Its reason names the one that is in the way. */
export function withReason(text: string, failure: unknown) {
  const reason = failureText(failure, "", ["internalError", "description"]);
  return reason ? `${text.replace(/\w$/, "$&.")} ${reason}` : text;
}

import { createContext } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { BulkDeviceAction } from "./bulk-actions/BulkDeviceAction";

export type DeviceActions = {
  /** Makes the devices the grid's selection and opens the action's dialog for them. */
  selectAndOpen(action: BulkDeviceAction, devices: DeviceListItem[]): void;
  /** Opens the dialog for one device and leaves the selection alone. */
  openForRow(action: BulkDeviceAction, device: DeviceListItem): void;
};

/** The list draws the dialogs of its rows: a poll may sort a row out of view, which unmounts it with all it holds. */
export const DeviceActionsContext = createContext<DeviceActions | undefined>(undefined);

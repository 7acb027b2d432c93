/*
 * Narrows the status message column while no device has anything to report, and otherwise returns
 * the columns as they came.
 */
import { useMemo } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { getDeviceStatusMessage } from "./statusMessage";

/** Where no device has a message, its column is narrow. */
const withoutMessages = (column: GridColumn<DeviceListItem>) => (column.field === "statusMessage" ? { ...column, width: 110 } : column);

export function useDeviceColumns(columns: GridColumn<DeviceListItem>[], rows: readonly DeviceListItem[]) {
  // Reduced to a yes or no, so rows that arrive with each poll do not produce new columns unless
  // the answer changes.
  const hasMessages = rows.some((row) => getDeviceStatusMessage(row, true));
  return useMemo(() => (hasMessages ? columns : columns.map(withoutMessages)), [columns, hasMessages]);
}

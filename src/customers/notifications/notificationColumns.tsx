/*
 * Builds the column definitions for a grid in which a row stands for a group of events. The
 * customer, location, device, time and job code values are read from the row's first event through
 * `firstEvent`, so a row without events yields undefined there instead of throwing. The reference
 * ID comes from the row itself. `isCardView` is passed on to the customer and device cells and
 * changes nothing else here.
 */
import { compareNaturally } from "~/services/format/compareNaturally";
import { HeaderWithTooltip } from "~/ui/grid/columns/HeaderWithTooltip";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { CustomerCell, DeviceCell, GoToDeviceButton } from "./NotificationCells";
import { firstEvent, formatEventTime, type NotificationRow } from "./notification";

/**
 * Gives a column a header with a tooltip. The plain `headerName` is kept beside `renderHeader`, so
 * the column still has a text name. Spread into a column, it sets just these two keys.
 */
const explained = (headerName: string, tooltip: string) => ({
  headerName,
  renderHeader: () => <HeaderWithTooltip headerName={headerName} tooltip={tooltip} />,
});

export function notificationColumns(isCardView: boolean): GridColumn<NotificationRow>[] {
  return [
    { field: "id", headerName: "ID", isKey: true, hide: true, togglable: false, filterable: false },
    {
      field: "customerName",
      headerName: "Customer Name",
      isTitle: true,
      width: 250,
      valueGetter: (_, row) => firstEvent(row)?.customerName,
      renderCell: ({ row, tabIndex }) => <CustomerCell row={row} isCardView={isCardView} tabIndex={tabIndex} />,
    },
    { field: "locationName", headerName: "Location", flex: 1, minWidth: 200, valueGetter: (_, row) => firstEvent(row)?.locationName },
    {
      field: "deviceName",
      headerName: "Device Name",
      isImportant: true,
      width: 300,
      // The trimmed name is what gets compared, so " Rack switch " sorts as "Rack switch" and its
      // outer spaces have no influence on the order.
      valueGetter: (_, row) => firstEvent(row)?.deviceName?.trim(),
      sortComparator: compareNaturally,
      renderCell: ({ row, tabIndex }) => <DeviceCell row={row} isCardView={isCardView} tabIndex={tabIndex} />,
    },
    {
      field: "time",
      headerName: "Event Timestamp",
      flex: 1,
      minWidth: 250,
      valueGetter: (_, row) => formatEventTime(firstEvent(row)?.timestamp),
    },
    {
      field: "jobCode",
      ...explained("Job code", "A custom code created to group locations"),
      minWidth: 165,
      valueGetter: (_, row) => firstEvent(row)?.jobCode,
    },
    {
      field: "referenceId",
      ...explained("Reference ID", "A new reference ID is created each time a device is disconnected or limited"),
      minWidth: 190,
      // Shows the last six characters: "0123456789abcdef" becomes "abcdef", while a shorter ID
      // such as "b" stays whole.
      valueGetter: (_, row) => row.referenceId?.slice(-6),
    },
    {
      field: "gotoDevice",
      headerName: "",
      width: 150,
      sortable: false,
      disableColumnMenu: true,
      hideable: false,
      togglable: false,
      disableExport: true,
      renderCell({ row, tabIndex }) {
        const event = firstEvent(row);
        // For a row without events this is undefined, which React draws as an empty cell.
        return event && <GoToDeviceButton event={event} tabIndex={tabIndex} />;
      },
    },
  ];
}

/*
 * Builds the column definitions of the customer grid for a given layout and takes the row menu as
 * a function from its caller. Several columns separate the value from the drawing: the value
 * getter gives the text the grid works with, and the cell renderer gives what is seen.
 */
import { compareNaturally } from "~/services/format/compareNaturally";
import type { Customer } from "~/services/slices/Customer";
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { contactColumns } from "../contactColumns";
import { compareLocationText, formatLocationCount, getLocationHealthLabel, getSingleLocationValue } from "../customerDisplay";
import { CustomerName, CustomerStatus, CustomerUpdates } from "./CustomerCells";

type Layout = { isCardView: boolean; isMobile: boolean };

/**
 * In cards the status and update columns are hidden and the count of critical devices appears
 * instead; in the grid it is the other way round.
 */
export function customerColumns({ isCardView, isMobile }: Layout, actionsOf: (customer: Customer) => GridAction[]): GridColumn<Customer>[] {
  // On a phone these columns are fixed at 160; elsewhere they take an equal share of the free
  // width but do not shrink below 160.
  const flexible = { minWidth: 160, ...(isMobile ? { width: 160 } : { flex: 1 }) };
  return [
    { field: "customerId", headerName: "Customer ID", isKey: true, hide: true, togglable: false },
    {
      field: "status",
      headerName: "Status",
      width: 110,
      hide: isCardView,
      // Sorting compares this label, not the component drawn in the cell.
      valueGetter: (_, customer) => getLocationHealthLabel(customer),
      sortComparator: compareNaturally,
      renderCell: ({ row }) => <CustomerStatus customer={row} />,
    },
    {
      field: "name",
      headerName: "Customer",
      ...flexible,
      isTitle: true,
      renderCell: ({ row, tabIndex }) => <CustomerName customer={row} tabIndex={tabIndex} isCardView={isCardView} />,
    },
    {
      field: "locations",
      headerName: "Location",
      ...flexible,
      isImportant: true,
      // The value is the displayed text, such as "2 Locations" or "Home", so a search for "home"
      // can match this column.
      valueGetter: (_, customer) => formatLocationCount(customer),
      // The comparator gets those texts back as loosely typed cell values, hence the conversion to
      // strings.
      sortComparator: (a, b) => compareLocationText(String(a), String(b)),
      renderCell: ({ row }) => (
        <TruncatedText showTooltip variant="inherit">
          {formatLocationCount(row)}
        </TruncatedText>
      ),
    },
    { field: "offlineDeviceCount", headerName: "Critical Devices", type: "number", hide: !isCardView, togglable: false },
    ...contactColumns<Customer>(flexible),
    {
      field: "jobCode",
      headerName: "Job Code",
      width: 130,
      valueGetter: (_, { locations }) => getSingleLocationValue(locations, "jobCode"),
    },
    { field: "ispName", headerName: "ISP", width: 150, valueGetter: (_, { locations }) => getSingleLocationValue(locations, "ispName") },
    {
      field: "hasFirmwareUpdates",
      headerName: "Update",
      width: 70,
      align: "center",
      hide: isCardView,
      filterable: false,
      disableColumnMenu: true,
      renderCell: ({ row, tabIndex }) => <CustomerUpdates customer={row} tabIndex={tabIndex} />,
    },
    { field: "actions", type: "actions", width: 56, align: "right", getActions: ({ row }) => actionsOf(row) },
  ];
}

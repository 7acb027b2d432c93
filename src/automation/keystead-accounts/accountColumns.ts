/*
 * Defines the columns and grid settings that the accounts grid and the report share. Callers put
 * `nameColumn` first, spread the result of `detailColumns` after it, and pass in the few words in
 * which they differ. The plan columns are listed once, and both the column set and the list of
 * initially hidden fields are built from that list.
 */
import type { GridColumn } from "~/ui/grid/GridColumn";
import { checkInCellText } from "./accountRows";
import { compareTerms } from "./subscriptionTerms";

// What the accounts grid and the report have in common.

export const nameColumn = {
  field: "name",
  headerName: "Name",
  description: "Name of the KT account",
  flex: 1,
  minWidth: 130,
  isImportant: true,
};

/**
 * The cells hold text that begins with the month, so plain text order would put "01/31/2023 -
 * 12/31/2024" before "12/31/2021 - 01/31/2024". `compareTerms` puts the year first.
 */
const planColumn = (field: string, plan: string) => ({
  field,
  headerName: `${plan} Subscription`,
  description: `${plan} Subscription of the Keystead account`,
  sortComparator: compareTerms,
});

/**
 * The first argument must match a key that `sharedFields` in accountRows.ts fills, or the column
 * stays empty.
 */
const planColumns = [
  planColumn("keysteadConnectSubscription", "Keystead Connect"),
  planColumn("keysteadAssistSubscription", "Keystead Assist"),
  planColumn("keysteadAssistPremiumSubscription", "Keystead Assist Premium"),
  planColumn("farviewSubscription", "Farview"),
];

type Wording = { statusHeader: string; unreadableCheckIn: string };

/**
 * The row type needs only `lastCheckIn`, the one field read in code here; the others are looked up
 * by `field`.
 */
export function detailColumns<Row extends { lastCheckIn: string }>({ statusHeader, unreadableCheckIn }: Wording): GridColumn<Row>[] {
  const columns: GridColumn<Row>[] = [
    { field: "accountName", headerName: "Account Name", description: "account name of the KT account", minWidth: 140, isImportant: true },
    { field: "phoneNumber", headerName: "Phone Number", description: "phone number of KT account", minWidth: 130 },
    { field: "email", headerName: "Email Address", description: "email address of the KT account", minWidth: 200 },
    { field: "osVersion", headerName: "OS Version", description: "OS Version on the controller from KT account" },
    { field: "model", headerName: "Model", description: "model of the controller from KT account" },
    {
      field: "lastCheckIn",
      headerName: "Last Check-in",
      description: "last check-in from KT account",
      minWidth: 160,
      // Turns "03-04-2025 1:05:09 PM" into "2025-03-04 13:05:09", so that sorting the cell text
      // also sorts by time.
      valueGetter: (_, row) => checkInCellText(row.lastCheckIn, unreadableCheckIn),
    },
    ...planColumns.map((column) => ({ ...column, minWidth: 190 })),
    {
      field: "controllerCommonName",
      headerName: "Controller Common Name",
      description: "Controller Common Name of the Keystead Account",
      isKey: true,
    },
    { field: "subscriptionStatus", headerName: statusHeader, description: "Subscription status of the Keystead Account" },
  ];
  // Defaults come first so that a column's own values win: the email column keeps its 200, while
  // the model column gets 105.
  return columns.map((column) => ({ flex: 1, minWidth: 105, ...column }));
}

/**
 * These columns start out hidden but remain available to the user. A plan added to `planColumns`
 * is hidden too without a change here.
 */
const hiddenAtFirst = [...planColumns.map(({ field }) => field), "controllerCommonName", "subscriptionStatus"];

export const accountGridSettings = {
  autoHeight: true,
  rowHeight: 50,
  hideFooter: true,
  disableCardTitle: true,
  disableColumnMenu: true,
  noMobileMenu: true,
  initialState: { columns: { columnVisibilityModel: Object.fromEntries(hiddenAtFirst.map((field) => [field, false])) } },
  slotProps: { noRowsOverlay: { text: "No Keystead Accounts found.", containerId: "keystead-accounts-grid-no-rows-overlay" } },
};

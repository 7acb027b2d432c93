/*
 * Shows account rows in a data grid with a health icon, a location and a Resolve button where an
 * action is pending. Each account is first joined with its customer's locations through
 * `locationDataMap`; the columns then derive health and location text from the joined row. A press
 * on Resolve only hands the row to `onResolveClick`, so the caller decides what opens. Grid props
 * from the caller are spread last and therefore override the settings chosen here.
 */
import Button from "@mui/material/Button";
import { useMemo } from "react";
import type { Customer } from "~/services/slices/Customer";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2, type ResponsiveDataGridV2Props } from "~/ui/grid/ResponsiveDataGridV2";
import { linkCell } from "~/ui/grid/table/linkCell";
import { getAccountHealth } from "../required-actions/requiredActions";
import { AccountHealthIcon } from "./AccountHealthIcon";
import { accountGridSettings, detailColumns, nameColumn } from "./accountColumns";
import { dashboardLink, type KeysteadAccountRow } from "./accountRows";

const TABLE_ID = "keystead_accounts";

/**
 * The spread keeps the shared column visibility and adds the pin. "resolve" must stay equal to
 * that column's `field`, and the prop must follow `accountGridSettings` in the JSX, or the shared
 * state without the pin would win.
 */
const initialState = { ...accountGridSettings.initialState, pinnedColumns: { right: ["resolve"] } };

/** By customer id. */
export type LocationDataMap = ReadonlyMap<string, Pick<Customer, "locations" | "totalLocations">>;

type Row = KeysteadAccountRow & { id: string; locationName?: string; totalLocations?: number };

/**
 * One location named "Lake House" gives "Lake House", a total of 2 gives "2 Locations", and no
 * name gives the dash whatever the total. A missing total counts as 0, so the name is shown.
 */
function locationText({ locationName, totalLocations = 0 }: Row) {
  if (!locationName) return "—";
  return totalLocations > 1 ? `${totalLocations} Locations` : locationName;
}

const centred = { align: "center", headerAlign: "center" } as const;

const accountColumns = (onResolveClick: Props["onResolveClick"]): GridColumn<Row>[] => [
  {
    field: "status",
    headerName: "",
    description: "Account health status",
    width: 80,
    isImportant: true,
    ...centred,
    // The row has no `status` field, so the cell's value has to be computed from the location and
    // the required action.
    valueGetter: (_, row) => getAccountHealth(row),
    renderCell: ({ row }) => (
      <AccountHealthIcon status={getAccountHealth(row)} statusDetail={row.requiredAction?.summary || row.requiredAction?.title} />
    ),
  },
  nameColumn,
  {
    field: "location",
    headerName: "Location",
    description: "Location associated with the KT account",
    flex: 1,
    minWidth: 120,
    isImportant: true,
    valueGetter: (_, row) => locationText(row),
    renderCell: linkCell((row) => (row.locationName ? dashboardLink(row) : undefined)),
  },
  ...detailColumns<Row>({ statusHeader: "Subscription Status", unreadableCheckIn: "—" }),
  {
    field: "resolve",
    headerName: "Resolve",
    description: "Actions to resolve account issues",
    width: 120,
    ...centred,
    sortable: false,
    isImportant: true,
    disableExport: true,
    // Offered wherever there is a dialog to open: some actions leave an account healthy, and an unmapped one may have none.
    renderCell: ({ row, tabIndex }) =>
      row.requiredAction && (
        <Button size="small" variant="outlined" tabIndex={tabIndex} onClick={() => onResolveClick(row)}>
          Resolve
        </Button>
      ),
  },
];

type Props = Partial<ResponsiveDataGridV2Props<Row>> & {
  keysteadAccount: KeysteadAccountRow[];
  locationDataMap?: LocationDataMap;
  onResolveClick(account: KeysteadAccountRow): void;
};

export function KeysteadAccountsGrid({ isLoading, keysteadAccount, onResolveClick, locationDataMap, ...gridProps }: Props) {
  const cardToggle = useCardToggle(TABLE_ID);
  // Depends on the handler's identity: a caller that passes a new function on every render gets
  // new columns on every render.
  const columns = useMemo(() => accountColumns(onResolveClick), [onResolveClick]);
  const rows = useMemo(
    () =>
      keysteadAccount.map((account, index): Row => {
        // Undefined while the map is absent or lacks this customer; the location cell then shows
        // the dash.
        const customer = locationDataMap?.get(account.customerId ?? "");
        // The id is the position in the current list, so the same account can have another id once
        // the list is filtered. Don't keep it as a key to the account.
        return { ...account, id: String(index), locationName: customer?.locations[0]?.name, totalLocations: customer?.totalLocations };
      }),
    [keysteadAccount, locationDataMap],
  );
  return (
    <ResponsiveDataGridV2
      id={TABLE_ID}
      name={TABLE_ID}
      storageKey={TABLE_ID}
      label="Keystead Accounts"
      loading={isLoading}
      {...accountGridSettings}
      initialState={initialState}
      columns={columns}
      rows={rows}
      cardToggle={cardToggle}
      {...gridProps}
    />
  );
}

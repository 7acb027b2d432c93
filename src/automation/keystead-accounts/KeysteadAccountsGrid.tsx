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

const initialState = { ...accountGridSettings.initialState, pinnedColumns: { right: ["resolve"] } };

/** By customer id. */
export type LocationDataMap = ReadonlyMap<string, Pick<Customer, "locations" | "totalLocations">>;

type Row = KeysteadAccountRow & {
  id: string;
  account: KeysteadAccountRow;
  locationName?: string;
  totalLocations?: number;
  linkToLocation?: string;
};

type AccountsProps = {
  keysteadAccount: KeysteadAccountRow[];
  locationDataMap?: LocationDataMap;
  onResolveClick(rowId: string, account: KeysteadAccountRow): void;
};

function locationText({ locationName, totalLocations = 0 }: Row) {
  if (!locationName) return "—";
  return totalLocations > 1 ? `${totalLocations} Locations` : locationName;
}

const centred = { align: "center", headerAlign: "center" } as const;

const accountColumns = (onResolveClick: AccountsProps["onResolveClick"]): GridColumn<Row>[] => [
  {
    field: "status",
    headerName: "",
    description: "Account health status",
    width: 80,
    isImportant: true,
    ...centred,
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
    renderCell: linkCell((row) => (row.locationName ? row.linkToLocation : undefined)),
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
        <Button size="small" variant="outlined" tabIndex={tabIndex} onClick={() => onResolveClick(row.id, row.account)}>
          Resolve
        </Button>
      ),
  },
];

function useKeysteadAccountsGrid({ tableID, keysteadAccount, onResolveClick, locationDataMap }: AccountsProps & { tableID: string }) {
  const columns = useMemo(() => accountColumns(onResolveClick), [onResolveClick]);
  const rows = useMemo(
    () =>
      keysteadAccount.map((account, index): Row => {
        const customer = locationDataMap?.get(account.customerId ?? "");
        return {
          ...account,
          id: String(index),
          account,
          locationName: customer?.locations[0]?.name,
          totalLocations: customer?.totalLocations,
          linkToLocation: dashboardLink(account),
        };
      }),
    [keysteadAccount, locationDataMap],
  );
  return { columns, rows, cardToggle: useCardToggle(tableID) };
}

type Props = AccountsProps & Partial<ResponsiveDataGridV2Props<Row>>;

export function KeysteadAccountsGrid({ isLoading, keysteadAccount, onResolveClick, locationDataMap, ...gridProps }: Props) {
  const grid = useKeysteadAccountsGrid({ tableID: TABLE_ID, keysteadAccount, onResolveClick, locationDataMap });
  return (
    <ResponsiveDataGridV2
      id={TABLE_ID}
      name={TABLE_ID}
      storageKey={TABLE_ID}
      label="Keystead Accounts"
      loading={isLoading}
      {...accountGridSettings}
      initialState={initialState}
      {...grid}
      {...gridProps}
    />
  );
}

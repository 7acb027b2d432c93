/*
 * Reads the customer accounts and lists them in a report grid whose names link to the location's
 * dashboard. The outer component handles the request and its failures, while the inner one turns
 * formatted accounts into grid rows. It shares its columns and settings with the accounts grid but
 * has its own formatter and wording.
 */
import { useEffect, useMemo } from "react";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2, type ResponsiveDataGridV2Props } from "~/ui/grid/ResponsiveDataGridV2";
import { linkCell } from "~/ui/grid/table/linkCell";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { accountGridSettings, detailColumns, nameColumn } from "./accountColumns";
import { dashboardLink, formatReportAccount, type ReportAccountRow } from "./accountRows";
import { useGetKeysteadCustomersV1Query } from "./keysteadAccounts.slice";

/**
 * Differs from the accounts grid's id, which keeps the two storage keys apart.
 */
const TABLE_ID = "kt_accounts";

type Row = ReportAccountRow & { id: string; linkToLocation?: string };

const columns: GridColumn<Row>[] = [
  { ...nameColumn, renderCell: linkCell((row) => row.linkToLocation) },
  ...detailColumns<Row>({ statusHeader: "Status", unreadableCheckIn: "Invalid Date" }),
];

export function KeysteadAccountsReport() {
  // The empty argument gives this query a cache entry apart from the one that asks for required
  // actions, which the report does not show.
  const { currentData, isLoading, isError, refetch } = useGetKeysteadCustomersV1Query({});
  const accounts = useMemo(() => currentData?.customers?.map(formatReportAccount) ?? [], [currentData]);
  const { enqueueErrorSnackbar } = useSnackbar();

  // Runs when `isError` changes, so a failure is announced once and not again on each render.
  useEffect(() => {
    if (isError) enqueueErrorSnackbar("Failed to load your Keystead Accounts. Please try again later.");
  }, [isError, enqueueErrorSnackbar]);

  // Data from an earlier read stays on screen after a failed refetch; only the snackbar tells of
  // it then. The failure panel is for having nothing to show.
  if (isError && !currentData) return <ReadFailure text="The Keystead accounts could not be read." onReload={refetch} />;
  return (
    <div data-testid="keystead-accounts-grid">
      <KeysteadAccountsReportGrid keysteadAccount={accounts} isLoading={isLoading} />
    </div>
  );
}

type GridProps = { keysteadAccount: ReportAccountRow[] } & Partial<ResponsiveDataGridV2Props<Row>>;

function KeysteadAccountsReportGrid({ keysteadAccount, isLoading, ...gridProps }: GridProps) {
  // An account without a customer or location id gets an undefined link, and its name is plain
  // text.
  const rows = useMemo(
    () => keysteadAccount.map((account, index) => ({ ...account, id: String(index), linkToLocation: dashboardLink(account) })),
    [keysteadAccount],
  );
  return (
    <ResponsiveDataGridV2
      id={TABLE_ID}
      name={TABLE_ID}
      storageKey={TABLE_ID}
      label="Keystead Accounts"
      rows={rows}
      columns={columns}
      loading={isLoading}
      {...accountGridSettings}
      {...gridProps}
    />
  );
}

/*
 * Shows the monthly insights as a grid with one row for each insight. `toInsightRow` shapes the
 * data first, and `insightColumns` says how a field is sorted, shown and clicked. The period goes
 * only to the report button, so a new period rebuilds the columns but not the rows. Both are
 * memoised and the fixed props stand outside the component, so a render without new data hands the
 * grid the same objects.
 */
import Stack from "@mui/material/Stack";
import { useMemo } from "react";
import type { ReportPeriod, SystemInsight } from "~/services/slices/customerReports.slice";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { NameLink, ReportButton, UpdateButton } from "./insightCells";
import { type InsightRow, toInsightRow } from "./report";
import { TrendIcon } from "./TrendIcon";

const TABLE_ID = "customerInsights";

/**
 * Works for both fields because each holds an object with a `name` and a `url`. The caller spreads
 * the result and adds the column's part in the card view.
 */
const nameColumn = (field: "location" | "customer", headerName: string): GridColumn<InsightRow> => ({
  field,
  headerName,
  width: 250,
  minWidth: 150,
  flex: 2,
  // The field itself is an object, so the grid gets the plain name to sort and filter by, while
  // the cell draws the link.
  valueGetter: (_, row) => row[field].name,
  renderCell: ({ row, tabIndex }) => <NameLink name={row[field].name} url={row[field].url} tabIndex={tabIndex} />,
});

// A card leaves out a plain 0, but not a formatted one.
const ticketCount = { valueFormatter: (count: unknown) => String(count ?? ""), minWidth: 160 };
/**
 * For columns whose cells hold just a button, with nothing to sort, filter or export.
 */
const button = { sortable: false, filterable: false, disableExport: true, disableColumnMenu: true, align: "center" } as const;

function insightColumns(period: ReportPeriod): GridColumn<InsightRow>[] {
  return [
    { field: "id", isKey: true, hide: true, togglable: false, filterable: false },
    { ...nameColumn("location", "Location Name"), isTitle: true },
    { ...nameColumn("customer", "Customer Name"), isImportant: true },
    {
      field: "uptime",
      headerName: "System Uptime",
      width: 125,
      isImportant: true,
      // Sorting goes by the duration and not by the displayed text, because as text "10" comes
      // before "9".
      valueGetter: (_, { uptime }) => uptime.duration,
      valueFormatter: (_, { uptime }) => uptime.display,
      renderCell: ({ row: { uptime } }) => (
        <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
          {uptime.display}
          <TrendIcon trend={uptime.trend} />
        </Stack>
      ),
    },
    { field: "resolved", headerName: "Resolved Tickets", ...ticketCount },
    { field: "escalated", headerName: "Escalated Tickets", ...ticketCount, minWidth: 150, flex: 1 },
    { field: "opened", headerName: "Opened Tickets", ...ticketCount, minWidth: 130, flex: 1 },
    {
      field: "update",
      headerName: "Keystead Updates",
      ...button,
      width: 145,
      maxWidth: 150,
      renderCell: ({ row, tabIndex }) => <UpdateButton row={row} tabIndex={tabIndex} />,
    },
    {
      field: "download",
      headerName: "",
      ...button,
      width: 50,
      maxWidth: 50,
      togglable: false,
      renderCell: ({ row, tabIndex }) => <ReportButton row={row} tabIndex={tabIndex} period={period} />,
    },
  ];
}

/**
 * The button columns stay in view at the right edge when the others scroll sideways. The names
 * must match the `field` values of those columns.
 */
const initialState = { pinnedColumns: { right: ["update", "download"] } };
const slotProps = { noRowsOverlay: { text: "No reports found", containerId: "no-reports" }, toolbar: { tableID: TABLE_ID } };

export function InsightsTable({ insights, period }: { insights?: SystemInsight[]; period: ReportPeriod }) {
  // Missing insights count as no rows. The fallback sits inside the memo, so the empty array stays
  // the same one between renders.
  const rows = useMemo(() => insights?.map(toInsightRow) ?? [], [insights]);
  const columns = useMemo(() => insightColumns(period), [period]);
  return (
    <ResponsiveDataGridV2
      id={TABLE_ID}
      name={TABLE_ID}
      title="Monthly Customer Insights"
      height="30rem"
      hideFooter
      noMobileMenu
      disableRowSelectionOnClick
      rows={rows}
      columns={columns}
      initialState={initialState}
      slotProps={slotProps}
    />
  );
}

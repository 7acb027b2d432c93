/*
 * Shows the coverage of all locations in a data grid, which can also appear as cards and be
 * grouped by licence. The rows come from one query that gathers every page, and the column
 * definitions turn them into links, chips and the "Monitored By" text. A click on a row or card
 * opens the dashboard of that location, the same address that the customer link has.
 */
import Box from "@mui/material/Box";
import { useMemo } from "react";
import { useNavigate } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GroupByOption } from "~/ui/grid/DataGridProps";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { PageTitleChips } from "~/ui/page/PageTitleChips";
import { TextLink } from "~/ui/text/TextLink";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { type CoverageRow, monitoredByText, useGetLocationsCoverageV1Query } from "./coverage.slice";

const TABLE_ID = "account-customer-coverage-v2";
/**
 * One shared array keeps the `rows` prop identical between renders while nothing is loaded; a new
 * `[]` each time would look like changed data.
 */
const NO_ROWS: CoverageRow[] = [];
const getRowId = (row: CoverageRow) => row.locationId;
/**
 * Owner Only ranks between none and one, so ascending order gives 0 Groups, Owner Only, 1 Group, 2
 * Groups. A missing count ranks as 0.
 */
const coverageRank = (row: CoverageRow) => (row.isMonitoredByOwnerOnly ? 0.5 : (row.groupCount ?? 0));

const viewByOptions: GroupByOption<CoverageRow>[] = [
  { id: "default", label: "Default" },
  {
    id: "licenseType",
    label: "Pro Locations",
    // The path holds the group label first and the row itself second. The location id keeps it
    // unique, as many rows share a label. A missing licence type falls under "Basic Locations".
    modelGetter: (row) => [row.licenseType === "pro" ? "Pro Locations" : "Basic Locations", row.locationId],
  },
];

const cutToFit = (text?: string) => (
  <TruncatedText showTooltip variant="inherit">
    {text}
  </TruncatedText>
);

function coverageColumns(isMobile: boolean): GridColumn<CoverageRow>[] {
  // On a mobile screen the columns have a fixed width of 180; elsewhere they share the free space
  // but never go below 180.
  const flexible = { minWidth: 180, ...(isMobile ? { width: 180 } : { flex: 1 }) };
  return [
    { field: "locationId", headerName: "Location ID", isKey: true, hide: true, togglable: false },
    {
      field: "customerName",
      headerName: "Customer",
      ...flexible,
      isTitle: true,
      // The visible name may be cut, so the aria-label carries it whole. The tabIndex comes from
      // the grid, which manages the focus of its cells.
      renderCell: ({ row, tabIndex }) => (
        <TextLink
          to={locationAddress(row, "dashboard")}
          variant="inherit"
          aria-label={row.customerName}
          tabIndex={tabIndex}
          sx={{ minWidth: 0 }}
        >
          {cutToFit(row.customerName)}
        </TextLink>
      ),
    },
    {
      field: "name",
      headerName: "Location",
      ...flexible,
      isImportant: true,
      renderCell: ({ row }) => (
        <Box sx={{ display: "flex", alignItems: "center", gap: 1, minWidth: 0 }}>
          {cutToFit(row.name)}
          <PageTitleChips pro={row.licenseType === "pro"} />
        </Box>
      ),
    },
    {
      field: "monitoredBy",
      headerName: "Monitored By",
      ...flexible,
      valueGetter: (_, row) => monitoredByText(row.groupCount, row.isMonitoredByOwnerOnly),
      // Sorting ignores the displayed texts, the first two arguments, because as text "10 Groups"
      // would come before "2 Groups". It compares the rows by rank instead.
      sortComparator: (_a, _b, a, b) => coverageRank(a.row) - coverageRank(b.row),
    },
  ];
}

export function CustomerCoverageV2() {
  const navigate = useNavigate();
  const cardToggle = useCardToggle(TABLE_ID);
  // Coverage also changes on other pages, so each mount asks again, even when a cached answer
  // exists.
  const coverage = useGetLocationsCoverageV1Query({ limit: 1000 }, { refetchOnMountOrArgChange: true });
  const columns = useMemo(() => coverageColumns(cardToggle.isMobile), [cardToggle.isMobile]);
  // A row lacking either id does nothing when clicked, because no address can be formed for it.
  const openLocation = (row: CoverageRow) => row.customerId && row.locationId && navigate(locationAddress(row, "dashboard"));

  // The failure replaces the grid only when there is nothing to show. If a later refetch fails,
  // the rows already loaded stay.
  if (coverage.isError && !coverage.currentData)
    return <ReadFailure text="The coverage could not be loaded." onReload={coverage.refetch} />;
  return (
    <ResponsiveDataGridV2
      id={TABLE_ID}
      name={TABLE_ID}
      storageKey={TABLE_ID}
      label="Customer coverage"
      autoHeight
      noMobileMenu
      dataGridSx={{ "& .rdg-row": { cursor: "pointer" } }}
      cardToggle={cardToggle}
      isLoading={!coverage.currentData}
      rows={coverage.currentData?.items ?? NO_ROWS}
      columns={columns}
      getRowId={getRowId}
      slotProps={{ toolbar: { tableID: TABLE_ID, groupByProps: { options: viewByOptions } } }}
      onRowClick={openLocation}
      onCardClick={openLocation}
    />
  );
}

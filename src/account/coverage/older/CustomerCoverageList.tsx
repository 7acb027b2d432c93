/*
 * Lists the coverage of all locations in the older paged table, with a customer search and a
 * choice of type above it. The outer component loads the rows and refreshes them at an interval;
 * the inner one keeps a single active filter and applies it to whatever rows it is given. Both
 * controls end in `show`, which replaces that filter, so the two never combine. A row links to the
 * page where the groups of its location are chosen.
 */
import Box from "@mui/material/Box";
import { useQuery } from "@tanstack/react-query";
import { useEffect, useRef, useState } from "react";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { encodeSegment } from "~/services/requests";
import { RoutePath } from "~/services/session/RoutePath";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { LegacySearchInput } from "~/ui/older/fields/LegacySearchInput";
import { LegacySegmentedChoice } from "~/ui/older/fields/LegacySegmentedChoice";
import { PaginatedTable } from "~/ui/older/table/PaginatedTable";
import type { TableColumn } from "~/ui/older/table/tableModel";
import { PageTitleChips } from "~/ui/page/PageTitleChips";
import { afterAccessChanges } from "../../accessChanges";
import { type CoverageRow, monitoredByText } from "../coverage.slice";

const SEARCH_DELAY_MS = 400;
/**
 * 90 seconds, used both for the interval and for how long an answer counts as fresh.
 */
const REFRESH_MS = 90_000;

const columns: TableColumn[] = [
  { name: "customer", label: "Customer", width: "23%" },
  { name: "locationName", label: "Location", width: "27%" },
  { name: "monitoredBy", label: "Monitored By", width: "40%" },
  { name: "licenseType", label: "", width: "10%", align: "right" },
];

/**
 * The keys must equal the values of the segmented choice below, which looks its test up by value.
 * An option added there needs an entry here.
 */
const typeTests = {
  all: () => true,
  pro: (row: CoverageRow) => row.licenseType === "pro",
  owner: (row: CoverageRow) => Boolean(row.monitoredByOwnerOnly),
};

/**
 * The address holds the customer first and the location second, as in
 * /customer-coverage/harbour/pier-7 under the account path. Both ids are encoded, since each has
 * to remain one segment.
 */
const toTableRow = (row: CoverageRow) => ({
  key: row.locationId,
  linksTo: `${RoutePath.account}/customer-coverage/${encodeSegment(row.customerId)}/${encodeSegment(row.locationId)}`,
  customer: row.customerName,
  locationName: row.name,
  monitoredBy: (
    <Box component="span" sx={{ color: row.monitoredByOwnerOnly ? "ink.error" : undefined }}>
      {monitoredByText(row.groupCount, row.monitoredByOwnerOnly)}
    </Box>
  ),
  licenseType: <PageTitleChips pro={row.licenseType === "pro"} sx={{ justifyContent: "flex-end" }} />,
});

export function CustomerCoverageList() {
  const { data, isLoadingError, refetch } = useQuery({
    queryKey: ["customerCoverageData"],
    // The read goes through afterAccessChanges so that a group assignment still being saved when
    // the list opens shows up in its rows.
    queryFn: async () => (await afterAccessChanges(() => LocationsActions.customerCoverage<CoverageRow>({}))).data.items,
    refetchInterval: REFRESH_MS,
    staleTime: REFRESH_MS,
    // Other pages change the coverage; whoever comes back must see that.
    gcTime: 0,
    retry: false,
    refetchOnWindowFocus: false,
  });
  // isLoadingError is true only if the first load failed. When a later refresh fails, `data` is
  // still there and the table stays.
  if (isLoadingError) return <ReadFailure text="The coverage could not be loaded." onReload={refetch} />;
  return data ? <CoverageTable rows={data} /> : <PageLoadingIndicator />;
}

/** Search and type each filter all the rows: the one used last decides. */
function CoverageTable({ rows }: { rows: CoverageRow[] }) {
  // The test is kept inside an object because React would call a bare function given to the setter
  // as an updater. `by` doubles as the key of the table: a new filter starts on page one, while a
  // refresh with the same filter keeps the page.
  const [chosen, setChosen] = useState<{ by: string; test(row: CoverageRow): boolean }>({ by: "all", test: typeTests.all });
  const pendingSearch = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Stops a search that is still waiting when the table goes away.
  useEffect(() => () => clearTimeout(pendingSearch.current), []);

  function show(by: string, test: (row: CoverageRow) => boolean) {
    // A type chosen within 400 ms of the last keystroke would otherwise be overwritten by the
    // search still waiting.
    clearTimeout(pendingSearch.current);
    setChosen({ by, test });
  }

  function search(text: string) {
    // Emptying the field shows all rows at once, without the delay, and also drops a type chosen
    // earlier.
    if (!text) return show("all", typeTests.all);
    const matches = (row: CoverageRow) => (row.customerName ?? "").toLowerCase().includes(text.toLowerCase());
    clearTimeout(pendingSearch.current);
    // Each keystroke restarts the wait, so typing "h" and "ha" quickly filters once, by "ha". The
    // prefix keeps a search for "pro" apart from the type "pro", whose key would otherwise be the
    // same and leave the page number standing.
    pendingSearch.current = setTimeout(() => show(`search ${text}`, matches), SEARCH_DELAY_MS);
  }

  return (
    <>
      <Box sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", gap: 2, mb: 2 }}>
        <Box sx={{ flex: "1 1 240px", maxWidth: { sm: 400 } }}>
          <LegacySearchInput id="customerCoverage_searchInput" maxLength={50} placeholder="Search Customers" onChange={search} />
        </Box>
        <LegacySegmentedChoice
          id="custTypes"
          defaultSelection="all"
          options={[
            { label: "All", value: "all", id: "custTypes_all" },
            { label: "Pro", value: "pro", id: "custTypes_pro" },
            { label: "Owner Only", value: "owner", id: "custTypes_owner", color: "error" },
          ]}
          onChange={({ filter }) => show(filter, typeTests[filter])}
        />
      </Box>
      {/* The matches begin on the first page. */}
      <PaginatedTable key={chosen.by} columnConfig={columns} rowData={rows.filter(chosen.test).map(toTableRow)} />
    </>
  );
}

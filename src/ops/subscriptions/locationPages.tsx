/*
 * Provides two pages over one grid of locations: all dealers' locations with their plans, and the
 * locations of the dealer in the address. Each page runs its own query and hands the whole result
 * to the grid, which deals with loading, failure and columns in one place. What a click on a row
 * does is up to the page: the first goes to the location's dashboard, the second opens the
 * subscriptions dialog over the grid.
 */
import { type ReactNode, use, useEffect, useMemo, useState } from "react";
import { useNavigate, useParams } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import { ON_OPENING } from "~/services/useReadOnOpening";
import type { GridColumn } from "~/ui/grid/GridColumn";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { OpsDataGrid } from "../grid/OpsDataGrid";
import { LocationSubscriptionsDialog } from "./LocationSubscriptionsDialog";
import { planColumns } from "./planColumns";
import {
  type SubscribedLocationRow,
  useGetSystemsubscriptionsLocationslistV1Query,
  useListDealerSubscribedLocationsQuery,
} from "./subscriptions.slice";

const NO_ROWS: SubscribedLocationRow[] = [];
/**
 * Made once, because the grid memoizes its columns on this array; a call in each render would
 * rebuild them every time.
 */
const PLAN_COLUMNS = planColumns<SubscribedLocationRow>();
/**
 * In the list of plans a location with two plans has two rows, so the location id alone would be a
 * duplicate. Rows without a plan fall back to it.
 */
const getRowId = (row: SubscribedLocationRow) => row.systemSubscriptionId ?? row.locationId;
const textColumn = (field: keyof SubscribedLocationRow, headerName: string, minWidth = 160) => ({ field, headerName, minWidth, flex: 1 });

// The grid takes the room that is left and scrolls itself, which is the place that it remembers.
const fullHeight = { py: 2, "& .pageContent__body": { display: "flex", flexDirection: "column", minHeight: 320, flexBasis: 0 } };

function GridPage({ children }: { children: ReactNode }) {
  return (
    <BaseLayout page="Subscribed Locations">
      <PageContent sx={fullHeight}>{children}</PageContent>
    </BaseLayout>
  );
}

/** The plans of all dealers' locations. */
export function SubscribedLocationsPage() {
  const navigate = useNavigate();
  const read = useGetSystemsubscriptionsLocationslistV1Query(undefined, ON_OPENING);
  return (
    <GridPage>
      <SubscribedLocationsGrid
        name="subscribed-locations"
        read={read}
        customColumns={PLAN_COLUMNS}
        onClick={(row) => navigate(locationAddress(row, "dashboard"))}
      />
    </GridPage>
  );
}

/** One dealer's locations; each opens its subscriptions. */
export function DealerLocationsPage() {
  const { companyId = "" } = useParams();
  const read = useListDealerSubscribedLocationsQuery({ dealerId: companyId }, ON_OPENING);
  // The dealer is kept with the location. If the address changes to another dealer while a dialog
  // is open, the ids no longer match and the dialog goes away at once. The `key` on the grid
  // likewise starts it afresh for the new dealer.
  const [opened, setOpened] = useState<{ companyId: string; location: SubscribedLocationRow }>();
  return (
    <GridPage>
      <PageTitle title="Locations" backArrow titleSxProps={{ fontSize: "1.125rem" }} />
      <SubscribedLocationsGrid
        key={companyId}
        name="opstool-locations"
        read={read}
        onClick={(location) => setOpened({ companyId, location })}
      />
      {opened?.companyId === companyId && <LocationSubscriptionsDialog location={opened.location} onClose={() => setOpened(undefined)} />}
    </GridPage>
  );
}

type GridProps = {
  name: string;
  /**
   * Just the part of a query's result that the grid uses, so that the results of both queries fit
   * although their arguments differ.
   */
  read: { currentData?: { items: SubscribedLocationRow[] }; isError: boolean; isFetching: boolean; refetch: () => unknown };
  customColumns?: GridColumn<SubscribedLocationRow>[];
  onClick: (row: SubscribedLocationRow) => void;
};

function SubscribedLocationsGrid({ name, read: { currentData, isError, isFetching, refetch }, customColumns, onClick }: GridProps) {
  const { enqueue } = use(SnackbarQueueContext);
  // Queued from an effect and not during render, so that one failure gives one message and not one
  // for each render.
  useEffect(() => {
    if (isError) enqueue({ color: "danger", content: "Sorry. Unable to find locations. Please try again later." });
  }, [isError, enqueue]);

  // Plan columns, if given, stand between the location's name and its contact details.
  const columns = useMemo(
    () => [
      textColumn("dealerName", "Dealer"),
      textColumn("customerName", "Customer"),
      textColumn("locationName", "Location"),
      ...(customColumns ?? []),
      textColumn("address", "Address"),
      textColumn("phone", "Phone", 150),
      textColumn("email", "Email"),
    ],
    [customColumns],
  );

  // The snackbar passes, so the empty grid repeats the failure and offers a reload. Without this,
  // a failed read would look like a dealer with no locations.
  const noRowsOverlay = isError
    ? { text: "The locations could not be loaded.", btnText: "Reload", onBtnClick: refetch }
    : { text: "No subscribed locations." };
  return (
    <OpsDataGrid
      title="Subscribed Locations"
      name={name}
      rows={currentData?.items ?? NO_ROWS}
      columns={columns}
      getRowId={getRowId}
      loading={isFetching && !currentData}
      slotProps={{ noRowsOverlay, toolbar: { isLoading: isFetching } }}
      sx={{ minHeight: 0, "& .rdg-row": { cursor: "pointer" } }}
      onRowClick={onClick}
    />
  );
}

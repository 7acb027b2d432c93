/*
 * Turns the locations of a customer into table rows and picks the columns by screen width. Each
 * row carries the cells of both layouts, and the column names decide which of them are used. A
 * chosen sort goes up through `onSort` and comes back as `sort`; here the rows are put in order
 * for the name column alone. One deletion dialog beside the table serves all the rows.
 */
import Box from "@mui/material/Box";
import { useMemo } from "react";
import { NotificationToggle } from "~/locations/NotificationToggle";
import { locationAddress } from "~/services/session/addresses";
import type { LocationSummary } from "~/services/slices/Location";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { MobileTableHeader } from "~/ui/older/table/MobileTableHeader";
import { Table } from "~/ui/older/table/Table";
import type { SortOrder, TableColumn } from "~/ui/older/table/tableModel";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { LocationStatus, LocationUpdates } from "../page/LocationCells";
import { LocationMenu, useLocationDeletion } from "./LocationMenu";
import { OwnPress } from "./listParts";

export type LocationSort = { column: string; order: SortOrder };

/**
 * The table stores its sort under this key and the list above it reads its first sort from there,
 * so both have to build the key here. The customer `chain` gets `chain_moreLocations`.
 */
export const sortStorageKey = (customerId: string) => `${customerId}_moreLocations`;

const phoneColumns: TableColumn[] = [
  { name: "status", width: "3rem" },
  { name: "locationInfo" },
  { name: "update", width: "2rem", padding: 0 },
  { name: "actions", width: "2rem", align: "center", padding: 0 },
];

/**
 * The name of a sortable column is also the field sent to the service as the sort, so renaming one
 * changes the request as well as the cell it belongs to.
 */
function desktopColumns(onSort: (sort: LocationSort) => void): TableColumn[] {
  const sortable = (name: string, label: string) => ({ name, label, sortAction: (order: SortOrder) => onSort({ column: name, order }) });
  const narrow = { width: "3rem", align: "center" } as const;
  // Later entries win in a spread: `notify` ends up 2rem wide instead of the 3rem in `narrow`, but
  // keeps its centring.
  return [
    { name: "notify", label: "Notify", ...narrow, width: "2rem" },
    { ...sortable("status", "Status"), ...narrow },
    sortable("name", "Location"),
    sortable("isp", "ISP"),
    sortable("address", "Address"),
    { ...sortable("update", "Update"), ...narrow },
    { name: "actions", label: "Actions", ...narrow },
  ];
}

/**
 * Base sensitivity ignores case and accents, so "abel" and "Ábel" count as equal and stay in the
 * order they came in.
 */
const names = new Intl.Collator("en", { sensitivity: "base" });

/** For every other column the service's order stands. */
function inOrder(locations: LocationSummary[], { column, order }: LocationSort) {
  if (column !== "name") return locations;
  // Sorts a copy, so the array handed in by the parent is left as it was. For a descending order
  // the sign is turned: "Ada" against "Bo" gives a negative number, times -1 a positive one, and
  // "Bo" comes first.
  return locations.toSorted((a, b) => (a.name && b.name ? names.compare(a.name, b.name) * (order === "asc" ? 1 : -1) : 0));
}

/**
 * A press on the row leads to the dashboard of the location, which is why the update link is
 * wrapped in `OwnPress`. A location without a `canDelete` value is treated like one that may not
 * be deleted.
 */
function toRow(customerId: string, location: LocationSummary, askToDelete: (locationId: string) => void) {
  const { locationId, name, address, ispName, canDelete } = location;
  const ids = { customerId, locationId };
  return {
    key: locationId,
    linksTo: locationAddress(ids, "dashboard"),
    notify: <NotificationToggle id={locationId} isEnabled={location.hasNotificationsEnabled} />,
    status: <LocationStatus offlineCount={location.offlineDeviceCount} />,
    name,
    isp: ispName ?? "",
    address: address ?? "",
    locationInfo: (
      <>
        <Box sx={{ fontWeight: 500 }}>{name}</Box>
        <Box sx={{ color: "text.secondary" }}>{address}</Box>
      </>
    ),
    update: (
      <OwnPress>
        <LocationUpdates customerId={customerId} location={location} tabIndex={0} />
      </OwnPress>
    ),
    actions: (
      <LocationMenu
        ids={ids}
        refusal={!canDelete && "You don't have permission to delete a location."}
        onDelete={() => askToDelete(locationId)}
      />
    ),
  };
}

type Props = { customerId: string; locations?: LocationSummary[]; sort: LocationSort; onSort(sort: LocationSort): void };

export function LegacyLocationsTable({ customerId, locations, sort, onSort }: Props) {
  const isPhone = useIsBelow("sm");
  const deletion = useLocationDeletion(customerId, { listsLocations: true });
  // The deletion hook builds `askToDelete` anew on each render. Passed on directly, it would make
  // the memo below rebuild all rows each time.
  const askToDelete = useSteadyFunction(deletion.askToDelete);
  // Missing locations give missing rows, which the table shows as loading. An empty array counts
  // as loaded.
  const rows = useMemo(
    () => locations && inOrder(locations, sort).map((location) => toRow(customerId, location, askToDelete)),
    [customerId, locations, sort, askToDelete],
  );
  // Needed on phones too, where the mobile header takes the sortable columns from this set while
  // the rows use `phoneColumns`.
  const columns = desktopColumns(onSort);
  const marks = { sortingBy: sort.column, sortOrder: sort.order };

  return (
    <div id={isPhone ? "mobileLocations__table" : "desktopLocations__table"}>
      <Table
        {...marks}
        variant="scale"
        rowHeight="small"
        storageKey={sortStorageKey(customerId)}
        displayLinksToArrow={false}
        isLoading={!rows}
        columnConfig={isPhone ? phoneColumns : columns}
        subHeader={isPhone && <MobileTableHeader {...marks} mobileColumnConfig={columns} />}
        rowData={rows}
      />
      {deletion.deleteDialog}
    </div>
  );
}

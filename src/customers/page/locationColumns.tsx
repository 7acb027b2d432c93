/*
 * Builds the columns of the locations grid for one layout at a time. The table has columns for
 * status and updates; a card hides them, because its name cell draws both, and shows the number of
 * offline devices instead. What the row menu offers is decided by the caller through actionsOf.
 */
import type { GridAction, GridColumn } from "~/ui/grid/GridColumn";
import { TruncatedText } from "~/ui/text/TruncatedText";
import { LocationName, LocationStatus, LocationUpdates } from "./LocationCells";
import { formatProjects, type LocationRow } from "./locationRows";

/**
 * The fixed width of the status and update columns, and the least width of the flexible ones.
 */
const COLUMN_WIDTH = 120;

/**
 * A null or undefined value becomes an empty text instead of the word "null" or "undefined".
 */
const truncated = ({ value }: { value: unknown }) => (
  <TruncatedText showTooltip variant="inherit" color={value ? undefined : "textSecondary"}>
    {String(value ?? "")}
  </TruncatedText>
);

/**
 * It depends on none of the options, so one shared object will do for each call.
 */
const projectsColumn: GridColumn<LocationRow> = {
  field: "projects",
  headerName: "Projects",
  minWidth: COLUMN_WIDTH,
  flex: 1.25,
  // The field holds an object of two flags. Turning it into text here gives the grid something to
  // sort and filter by, and gives truncated its value.
  valueGetter: (_, { projects }) => formatProjects(projects),
  renderCell: truncated,
};

type Options = { customerId: string; isCardView: boolean; hasProjects: boolean; actionsOf: (location: LocationRow) => GridAction[] };

/**
 * Without hasProjects the projects column is left out, not just hidden, so there is nothing to
 * toggle on.
 */
export function locationColumns({ customerId, isCardView, hasProjects, actionsOf }: Options): GridColumn<LocationRow>[] {
  return [
    { field: "locationId", isKey: true, hide: true, togglable: false },
    {
      field: "status",
      headerName: "Status",
      width: COLUMN_WIDTH,
      hide: isCardView,
      // The value is the bare count and the words are added later: 3 offline devices give the
      // value 3, the text "Critical-3" and a Critical cell with a 3. The comparator below works on
      // the counts, so for 0 and 3 it returns 3 - 0 = 3, which puts the location with 3 first.
      valueGetter: (_, location) => location.offlineDeviceCount,
      valueFormatter: (count) => (Number(count) > 0 ? `Critical-${count}` : "Healthy"),
      // Ascending is from worst to best.
      sortComparator: (a, b) => Number(b) - Number(a),
      renderCell: ({ row }) => <LocationStatus offlineCount={row.offlineDeviceCount} />,
    },
    {
      field: "name",
      headerName: "Location",
      minWidth: COLUMN_WIDTH,
      flex: 1,
      isTitle: true,
      renderCell: ({ row, tabIndex }) => (
        <LocationName customerId={customerId} location={row} tabIndex={tabIndex} isCardView={isCardView} />
      ),
    },
    { field: "offlineDeviceCount", headerName: "Critical Devices", type: "number", hide: !isCardView, togglable: false },
    { field: "ispName", headerName: "ISP", minWidth: COLUMN_WIDTH, flex: 0.75, renderCell: truncated },
    {
      field: "address",
      headerName: "Address",
      minWidth: COLUMN_WIDTH,
      flex: 2,
      isImportant: true,
      // A card has room to wrap it, and a phone has no tooltip.
      renderCell: isCardView ? undefined : truncated,
    },
    ...(hasProjects ? [projectsColumn] : []),
    {
      field: "hasFirmwareUpdates",
      headerName: "Update",
      width: COLUMN_WIDTH,
      hide: isCardView,
      filterable: false,
      renderCell: ({ row, tabIndex }) => <LocationUpdates customerId={customerId} location={row} tabIndex={tabIndex} />,
    },
    { field: "actions", type: "actions", width: 56, align: "right", getActions: ({ row }) => actionsOf(row) },
  ];
}

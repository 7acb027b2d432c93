/*
 * Draws a customer's user rows as a grid, and supplies the collapsible card that can frame such
 * content. The grouping chosen for the table decides which columns are drawn, since a column that
 * serves as the groups' heading would only repeat it. Column visibility starts from the stored
 * state and is arranged anew when the grouping changes. The grid of unassigned users has a fixed,
 * flat arrangement without locations.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useMemo, useState } from "react";
import { locationAddress } from "~/services/session/addresses";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { HeaderCardToggle } from "~/ui/grid/cards/HeaderCardToggle";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GroupByOption } from "~/ui/grid/DataGridProps";
import { GRID_TREE_DATA_GROUPING_FIELD, type GridAction, type GridColumn } from "~/ui/grid/GridColumn";
import { type GridColumnVisibilityModel, readGridState } from "~/ui/grid/GridState";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useGridGroupBy } from "~/ui/grid/state/useGridGroupBy";
import { useStoredGridData } from "~/ui/grid/state/useGridStorage";
import { linkCell } from "~/ui/grid/table/linkCell";
import { statusColumn } from "../accessStatus";
import { formatSystemType } from "../applications";
import type { CustomerUserRow } from "./customerUserRows";

/**
 * Used both to resolve a missing choice and as the toolbar's default; the two must agree, or the
 * toolbar would name another grouping than the one the columns follow.
 */
const DEFAULT_GROUPING = "username";

/**
 * Both paths end in `rowId`, which keeps rows under one heading apart: a user at three locations
 * gives three paths with the same first part. "Default" has no path and leaves the rows flat. The
 * ids are repeated as plain strings in `userColumns`, so a renamed id must be changed there too.
 */
const groupings: GroupByOption<CustomerUserRow>[] = [
  { id: "default", label: "Default" },
  { id: "username", label: "Email Address", model: ["username", "rowId"] },
  { id: "systemType", label: "System Type", modelGetter: ({ projects, rowId }) => [formatSystemType(projects, "systemType"), rowId] },
];

/**
 * Kept outside the component so that the grid receives the same function at each render.
 */
const getRowId = (row: CustomerUserRow) => row.rowId;

type Props = {
  /**
   * Also the key of the stored state, the grouping and the card toggle, so two grids on a page
   * need different ids.
   */
  tableId: string;
  customerId: string;
  rows: CustomerUserRow[];
  isLoading: boolean;
  isUnassigned?: boolean;
  /**
   * Should keep its identity between renders, because a new function makes the grid build its
   * columns again.
   */
  actionsOf(row: CustomerUserRow): GridAction[];
};

type ColumnSources = Pick<Props, "customerId" | "actionsOf"> & { groupBy: string; isUnassigned: boolean };

function userColumns({ customerId, groupBy, isUnassigned, actionsOf }: ColumnSources): GridColumn<CustomerUserRow>[] {
  // Without a location there is no address to link to; `renderCell` below catches those rows
  // before this cell is used.
  const dashboardLink = linkCell<CustomerUserRow>(
    ({ location }) => location && locationAddress({ customerId, locationId: location.locationId }, "dashboard"),
  );
  // The groups' headings take the column's place. It is not hidden, or neither the search nor the CSV file would have it.
  const givingWayTo = (grouping: string) => ({ isDrawn: groupBy !== grouping, togglable: groupBy !== grouping });
  const noLocations = (
    <Typography variant="inherit" component="span" color="textSecondary">
      No locations
    </Typography>
  );
  return [
    { field: "rowId", headerName: "ID", isKey: true, hide: true, togglable: false },
    { field: "username", headerName: "Email Address", minWidth: 150, flex: 1, isTitle: true, ...givingWayTo("username") },
    {
      field: "location",
      headerName: "Location Name",
      minWidth: 250,
      flex: 1,
      isImportant: true,
      hide: isUnassigned,
      // The plain text behind the cell, which sorting and filtering work with. `renderCell`
      // changes only what is drawn, so both need their own answer to a missing location.
      valueGetter: (_, row) => row.location?.name ?? "No locations",
      renderCell: (cell) => (cell.row.location ? dashboardLink(cell) : noLocations),
    },
    {
      field: "projects",
      headerName: "System Type",
      minWidth: 200,
      width: 260,
      isImportant: isUnassigned,
      ...givingWayTo("systemType"),
      valueGetter: (_, row) => formatSystemType(row.projects, groupBy),
    },
    statusColumn(),
    { field: "actions", type: "actions", align: "right", width: 50, getActions: ({ row }) => actionsOf(row) },
  ];
}

/** Each change of the grouping brings back the columns that say whose row it is. */
function useColumnVisibility(tableId: string, groupBy: string, isUnassigned: boolean) {
  const [stored] = useStoredGridData(tableId);
  // The fixed entries follow the spread and therefore win: a stored `username: false` becomes
  // true, while a choice about a column not named here survives.
  const arranged = (model?: GridColumnVisibilityModel) => ({
    groupBy,
    model: {
      ...model,
      rowId: false,
      [GRID_TREE_DATA_GROUPING_FIELD]: false,
      username: true,
      projects: true,
      location: !isUnassigned,
    } as GridColumnVisibilityModel,
  });
  // The stored state is read for the first render only. From then on the visibility lives here.
  const [visibility, setVisibility] = useState(() => arranged(readGridState(stored).columnVisibilityModel));
  // Sets state during rendering, so React renders again at once, before the grid is drawn with the
  // old arrangement. The new state carries the new `groupBy`, which makes the condition false the
  // next time and ends the loop.
  if (visibility.groupBy !== groupBy) setVisibility(arranged(visibility.model));

  return {
    columnVisibilityModel: visibility.model,
    // Recorded under the current grouping, or the user's own change would look like a new grouping
    // and be undone. A column hidden by hand thus stays hidden until the grouping changes.
    onColumnVisibilityModelChange: (model: GridColumnVisibilityModel) => setVisibility({ groupBy, model }),
  };
}

export function UsersGrid({ tableId, customerId, rows, isLoading, isUnassigned = false, actionsOf }: Props) {
  const cardToggle = useCardToggle(tableId);
  const { groupBy: chosenGrouping = DEFAULT_GROUPING } = useGridGroupBy(tableId);
  // A grouping stored for this table is ignored for unassigned users.
  const groupBy = isUnassigned ? "default" : chosenGrouping;
  const visibility = useColumnVisibility(tableId, groupBy, isUnassigned);
  // Everything the columns close over is listed. A missing `groupBy` would leave the heading's
  // column drawn, and a missing `actionsOf` would keep outdated menus.
  const columns = useMemo(
    () => userColumns({ customerId, groupBy, isUnassigned, actionsOf }),
    [customerId, groupBy, isUnassigned, actionsOf],
  );
  // There is no choice to offer where the grouping is fixed.
  const groupByProps = isUnassigned ? undefined : { options: groupings, defaultValue: DEFAULT_GROUPING };

  return (
    <ResponsiveDataGridV2
      {...visibility}
      id={tableId}
      name={tableId}
      storageKey={tableId}
      label={isUnassigned ? "Unassigned Users" : "Users"}
      noTitle
      autoHeight
      cardToggle={cardToggle}
      loading={isLoading}
      rows={rows}
      columns={columns}
      getRowId={getRowId}
      slotProps={{ toolbar: { tableID: tableId, groupByProps } }}
    />
  );
}

export function UsersCard({
  tableId,
  title,
  button,
  children,
}: {
  tableId: string;
  title: string;
  button?: ReactNode;
  children: ReactNode;
}) {
  const cardToggle = useCardToggle(tableId);
  const heading = (
    <Typography variant="h5" component="h2">
      {title}
    </Typography>
  );
  const buttons = (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      {button}
      <HeaderCardToggle cardToggle={cardToggle} />
    </Stack>
  );
  return (
    <CollapseCard id={tableId} title={heading} endAdornment={buttons}>
      {children}
    </CollapseCard>
  );
}

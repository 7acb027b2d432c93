/*
 * Builds the columns of the routines grid for its table and card views, and a separate column of
 * checkboxes for selecting rows. In the card view the name column draws a whole card from the same
 * link and switch that the table uses, and the columns it covers leave their cells empty.
 * Switching goes out through the toggleRoutine that is passed in, while the checkboxes read and
 * change the selection through the grid's context.
 */
import WarningAmber from "@mui/icons-material/WarningAmber";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { type ReactNode, useMemo } from "react";
import type { GridCellParams, GridColumn } from "~/ui/grid/GridColumn";
import { useGrid } from "~/ui/grid/GridContext";
import { GridCheckbox } from "~/ui/grid/table/RowCheckbox";
import { TextLink } from "~/ui/text/TextLink";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { type Routine, routineAddress } from "../routine";
import { truncateSeparatedList } from "./truncateSeparatedList";

type Cell = GridCellParams<Routine>;
type ToggleRoutine = (routineId: number, enabled: boolean) => void;

// The theme's own disabled colour is too faint for text that is still to be read.
const colorOf = ({ enabled }: Routine) => (enabled ? "text.primary" : "text.secondary");

/**
 * Text of a disabled routine is dimmed but stays readable. The trigger warning doesn't go through
 * here and keeps its own colour.
 */
const text = (row: Routine, content: ReactNode) => (
  <Box component="span" className="cell-text" sx={{ color: colorOf(row) }}>
    {content}
  </Box>
);

const attention = (
  <Box component="span" sx={{ display: "inline-flex", alignItems: "center", gap: 1, color: "ink.warning" }}>
    <WarningAmber fontSize="small" />
    Requires attention
  </Box>
);

type Place = { customerId: string; locationId: string; deviceId: string };

/**
 * Takes the place apart because the list page makes a new object on each render. With the object
 * itself as a dependency, the columns would be built anew each time.
 */
export function useRoutineListColumns(toggleRoutine: ToggleRoutine, { customerId, locationId, deviceId }: Place, isCardView: boolean) {
  // What the table leaves to the devices.
  const columnWidth = useIsBelow("xl") ? 130 : 230;
  // toggleRoutine must keep its identity between renders for this to be of use, which
  // useRoutineChanges sees to with useCallback.
  return useMemo((): GridColumn<Routine>[] => {
    // Without a device there is no page to link to, and the address stays empty.
    const nameLink = ({ row, tabIndex }: Cell) => (
      <TextLink
        className="cell-text"
        variant="inherit"
        to={deviceId && routineAddress({ customerId, locationId }, { deviceId, routineId: row.id })}
        tabIndex={tabIndex}
        sx={{ color: colorOf(row) }}
      >
        {row.name}
      </TextLink>
    );
    // Shows the stored state and asks for its opposite. It moves only once the routines have been
    // read again with the new value.
    const enableSwitch = ({ row, tabIndex }: Cell) => (
      <Switch
        checked={row.enabled}
        slotProps={{ input: { "aria-label": `Enable ${row.name}`, role: "switch", tabIndex } }}
        onChange={() => toggleRoutine(row.id, !row.enabled)}
      />
    );
    // The event trigger gets a line only while the configuration is incomplete.
    const card = (cell: Cell) => (
      <Box sx={{ flex: 1, minWidth: 0 }}>
        <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
          {nameLink(cell)}
          {enableSwitch(cell)}
        </Stack>
        <Typography variant="body2" sx={{ color: colorOf(cell.row) }}>
          CATEGORY: {cell.row.category}
        </Typography>
        {!cell.row.configComplete && (
          <Typography variant="body2" sx={{ display: "flex", flexWrap: "wrap", gap: 1, mt: 1, color: colorOf(cell.row) }}>
            EVENT TRIGGER: {attention}
          </Typography>
        )}
      </Box>
    );

    return [
      {
        field: "name",
        headerName: "Routine Name",
        flex: 2,
        minWidth: 140,
        isKey: true,
        isTitle: true,
        renderCell: isCardView ? card : nameLink,
      },
      { field: "enabled", headerName: "State", type: "actions", flex: 0.8, minWidth: 80, togglable: true, renderCell: enableSwitch },
      {
        field: "category",
        headerName: "Category",
        flex: 1,
        minWidth: 110,
        // The card already shows the category, so the cell stays empty there.
        renderCell: ({ row }) => !isCardView && text(row, row.category),
      },
      {
        field: "eventTrigger",
        headerName: "Event Trigger",
        flex: 1.5,
        minWidth: 170,
        sortable: false,
        // A trigger that is not fully configured has the warning in place of its text.
        renderCell: ({ row }) => !isCardView && (row.configComplete ? text(row, row.eventTrigger) : attention),
      },
      {
        field: "devices",
        headerName: "Devices",
        flex: 2.2,
        minWidth: 150,
        sortable: false,
        // At 14 pixels a character counts as 8.4 wide, so 15 characters fit in 130 pixels and 27
        // in 230. With 130, "Lamp,Fan,Heater,Door" has 20 characters: the first 15 end within
        // reach of the third item, which is not counted as whole, and the cell reads "Lamp,Fan,
        // +2". With 230 it stays as it is.
        renderCell: ({ row }) => text(row, truncateSeparatedList({ input: row.devices, fontSize: 14, columnWidth })),
      },
      { field: "routineName", headerName: "Source Routine", flex: 1.5, minWidth: 150, renderCell: ({ row }) => text(row, row.routineName) },
    ];
  }, [isCardView, columnWidth, toggleRoutine, customerId, locationId, deviceId]);
}

function SelectAllRoutines() {
  const { api, filteredRows, selected } = useGrid();
  // An empty grid has 0 selected of 0 rows, and the first test keeps that from showing as checked.
  // With 3 of 5 rows selected the box is indeterminate and a press selects the filtered rows; with
  // 5 of 5 it is checked and a press clears the selection.
  const isAllSelected = selected.size > 0 && selected.size === filteredRows.length;
  return (
    <GridCheckbox
      aria-label="Select all routines"
      checked={isAllSelected}
      indeterminate={selected.size > 0 && !isAllSelected}
      onChange={() => (isAllSelected ? api.setRowSelectionModel([]) : api.selectRows(api.getFilteredRows(), true))}
    />
  );
}

/**
 * Passes the box's new state on, so the same call selects and deselects the row.
 */
function SelectRoutine({ row, tabIndex }: Pick<Cell, "row" | "tabIndex">) {
  const { api, selected } = useGrid();
  return (
    <GridCheckbox
      aria-label={`Select ${row.name}`}
      tabIndex={tabIndex}
      checked={selected.has(row.id)}
      onChange={({ target }) => api.selectRows([row], target.checked)}
    />
  );
}

/**
 * Needs nothing from the page, so one constant serves each render. The list page adds it in the
 * table view only. It can't be sorted or hidden, and it stays out of the export, as it holds no
 * data of the routine.
 */
export const selectionColumn: GridColumn<Routine> = {
  field: "bulk_select",
  width: 62,
  maxWidth: 62,
  align: "center",
  sortable: false,
  togglable: false,
  disableColumnMenu: true,
  disableExport: true,
  // Rendered as components, not called as functions, because they use a hook to reach the grid.
  renderHeader: () => <SelectAllRoutines />,
  renderCell: ({ row, tabIndex }) => <SelectRoutine row={row} tabIndex={tabIndex} />,
};

/*
 * Shows devices in a data grid, either as a flat list or grouped by room, with a toolbar, row
 * selection and bulk dialogs. Room names are joined to the devices first, and the resulting rows
 * feed both the selection and the grid. The grouping is held here and handed to the toolbar, which
 * reports changes back through handleRowGrouping. Columns, filter and sorting belong to the grid
 * itself; an effect copies them, with the grouping, to local storage under gridName, where the
 * next mount finds them.
 */
import Launch from "@mui/icons-material/Launch";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import type { Theme } from "@mui/material/styles";
import { type ComponentType, useEffect, useLayoutEffect, useRef, useState } from "react";
import { Link, useLocation } from "react-router";
import { BulkActionDialog } from "~/devices/list/bulk-actions/BulkActionDialog";
import { useDeviceColumns } from "~/devices/list/columns/useDeviceColumns";
import { DeviceActionsContext } from "~/devices/list/DeviceActionsContext";
import { roomAddress } from "~/devices/list/useDeviceLinks";
import { useDeviceSelection } from "~/devices/list/useDeviceSelection";
import { useProgressPolling } from "~/devices/list/useProgressPolling";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { localJson } from "~/services/storage/useStorage";
import { DataGrid } from "~/ui/grid/DataGrid";
import { useGridApiRef } from "~/ui/grid/GridApi";
import type { GroupRow } from "~/ui/grid/rows/groupRows";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";
import { useDevicesWithRooms } from "../useDevicesWithRooms";
import { DeviceGridHeaderBar } from "./DeviceGridHeaderBar";
import { GroupedDeviceGridToolbar } from "./GroupedDeviceGridToolbar";
import { columnsByGrouping, type DeviceGroupingMode, healthFilterTest, type StoredGridState, startingState } from "./gridSetup";

type Props = {
  rows: DeviceListItem[];
  loading: boolean;
  /** The key of the stored state. */
  gridName: string;
  showHeader?: boolean;
  /**
   * Leaves out the height that otherwise makes the rows fill the rest of the window.
   */
  autoHeight?: boolean;
  /** Stands in place of the rows when there are none. */
  errorOverlay?: ComponentType;
};

const getRowId = ({ deviceId }: DeviceListItem) => deviceId;
/**
 * The path of a row in the tree: devices with the same room name share the first step and so fall
 * into one group, and the id keeps the second step unique.
 */
const roomGroup = ({ roomName, deviceId }: DeviceListItem) => [roomName, deviceId];

/**
 * The doubled && raises the specificity above the grid's own styles. With a spacing unit of 8px
 * the floor is 512px: for a top of 200px, a 900px window gives max(512, 700) = 700px, and a 600px
 * window gives max(512, 400) = 512px.
 */
const fillWindowBelow = (top: number) => ({
  "&& .grid-main": { flex: "none", height: ({ spacing }: Theme) => `max(${spacing(64)}, 100dvh - ${top}px)` },
});

/**
 * Spreading into a new object turns a missing entry into an empty one, so callers can read fields
 * without a check.
 */
const readStored = (gridName: string) => ({ ...localJson.read<StoredGridState>(gridName) });

/** The older device grid. It starts from its stored state, and keeps that up to date. */
export function GroupedDeviceGrid({ rows: devices, loading, gridName, showHeader, autoHeight, errorOverlay }: Props) {
  const { locationId } = useLocationIds();
  const { state: request } = useLocation();
  const [isSmallScreen] = useIsBelowMd();
  const rows = useDevicesWithRooms(locationId, devices);
  const selection = useDeviceSelection(rows);
  useProgressPolling(locationDevicesQuery(locationId), devices);

  const grid = useGridApiRef<DeviceListItem>();
  // Computed once per mount, from the stored state and from what the link to this page passed as
  // router state. Later writes to storage do not feed back into the running grid.
  const [initialState] = useState(() => startingState(readStored(gridName), request ?? {}, isSmallScreen));
  // Anything stored other than "Room", including nothing at all, counts as "Default".
  const [groupBy, setGroupBy] = useState<DeviceGroupingMode>(() => (readStored(gridName).groupBy === "Room" ? "Room" : "Default"));
  const columns = useDeviceColumns(columnsByGrouping[groupBy], rows);

  useEffect(() => {
    // The order of the spreads matters: stored fields that the grid does not export survive,
    // exported ones replace their old values, and the current grouping wins over both.
    const store = () => localJson.write(gridName, { ...readStored(gridName), ...grid.current?.exportState(), groupBy });
    // Writes at once, because the grouping is React state here and its change must be saved even
    // if the grid reports no change of its own.
    store();
    // The returned function ends the subscription. Without it, a listener from before a change of
    // grouping would go on writing the old groupBy.
    return grid.current?.subscribeEvent("stateChange", store);
  }, [grid, gridName, groupBy]);

  function handleRowGrouping(mode: DeviceGroupingMode) {
    // Applying the filter menu sends the mode even if it is unchanged. Returning here keeps a name
    // column that the user has hidden from reappearing just because a health filter was applied.
    if (mode === groupBy) return;
    setGroupBy(mode);
    grid.current?.setColumnVisibility("name", mode === "Default");
  }

  const { frame, rowsTop } = useRowsTop();
  // On phones the negative side margins stretch the grid to the full width of the window. A search
  // with words in it clears the selection, whereas a health filter alone leaves it as it is.
  return (
    <DeviceActionsContext value={selection.actions}>
      {showHeader && <DeviceGridHeaderBar selection={selection} />}
      <Box ref={frame} sx={{ mx: { xs: "calc(50% - 50vw)", sm: 0 } }}>
        <DataGrid<DeviceListItem>
          id={gridName}
          label="Devices"
          apiRef={grid}
          rows={rows}
          getRowId={getRowId}
          columns={columns}
          loading={loading}
          initialState={initialState}
          autoHeight={autoHeight}
          rowHeight={50}
          getRowClassName={() => "goodRow"}
          sx={autoHeight ? undefined : fillWindowBelow(rowsTop)}
          disableColumnMenu
          checkboxSelection
          disableRowSelectionOnClick
          rowSelectionModel={selection.selectedIds}
          onRowSelectionModelChange={selection.setSelectedIds}
          getFilterItemTest={healthFilterTest}
          onFilterModelChange={({ quickFilterValues }) => quickFilterValues?.length && selection.clear()}
          getTreeDataPath={groupBy === "Room" ? roomGroup : undefined}
          renderGroupLabel={(group) => <RoomGroupCell group={group} />}
          slots={{ toolbar: GroupedDeviceGridToolbar, noRowsOverlay: errorOverlay }}
          slotProps={{ toolbar: { selection, groupBy, handleRowGrouping } }}
        />
      </Box>
      {selection.dialog && <BulkActionDialog {...selection.dialog} />}
    </DeviceActionsContext>
  );
}

/** How far down the window the rows begin when the grid appears. */
function useRowsTop() {
  const frame = useRef<HTMLDivElement>(null);
  const [rowsTop, setRowsTop] = useState(0);
  // A layout effect measures before the browser paints, so the first height of 0px offset is not
  // seen. It runs once per mount; later shifts of the content above are not measured again.
  useLayoutEffect(() => setRowsTop(frame.current?.querySelector(".grid-main")?.getBoundingClientRect().top ?? 0), []);
  return { frame, rowsTop };
}

function RoomGroupCell({ group: { label, rows } }: { group: GroupRow<DeviceListItem> }) {
  // The group needs at least one row. Its first row supplies the room id for the link, as the
  // group itself carries just a label.
  const address = roomAddress(useLocationIds(), rows[0].roomId);
  return (
    <>
      {label}
      <IconButton component={Link} to={address} size="small" aria-label={`Open ${label}`} sx={{ p: "4px" }}>
        <Launch sx={{ fontSize: 16 }} />
      </IconButton>
    </>
  );
}

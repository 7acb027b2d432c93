/*
 * Shows the devices it is given, completed with their rooms, and joins the grid to selection, bulk
 * actions and dialogs. The selection is the hub: the grid reads and sets its ids, the bulk actions
 * work on it, and its `actions` go down through the context so that cells can open a dialog. That
 * dialog is drawn here, beside the grid. The devices themselves come from the caller, who also
 * says whether more are on their way.
 */
import type { SxProps, Theme } from "@mui/material/styles";
import { useRef } from "react";
import { useLocation, useNavigate } from "react-router";
import { useDevicesWithRooms } from "~/automation/rooms/useDevicesWithRooms";
import { useLocationIds } from "~/locations/useLocationIds";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import { deviceAddress, type LocationIds } from "~/services/session/addresses";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import type { GridSlotProps } from "~/ui/grid/DataGridProps";
import { type CardsApi, useGridApiRef } from "~/ui/grid/GridApi";
import type { GridFilterModel, GridState } from "~/ui/grid/GridState";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { BulkActionDialog } from "./bulk-actions/BulkActionDialog";
import type { BulkActionsOptions } from "./bulk-actions/BulkDeviceAction";
import { useBulkActions, useDefaultBulkDeviceActions } from "./bulk-actions/useBulkActions";
import { deviceCardStyle } from "./columns/DeviceListNameCell";
import { deviceCardColumns, deviceTableColumns } from "./columns/deviceColumns";
import { useDeviceColumns } from "./columns/useDeviceColumns";
import { DeviceActionsContext } from "./DeviceActionsContext";
import { DeviceListHeader } from "./DeviceListHeader";
import { useDeviceSelection } from "./useDeviceSelection";
import { usePreSelection } from "./usePreSelection";
import { useProgressPolling } from "./useProgressPolling";
import { viewByOptions } from "./viewByOptions";

type Props = {
  /** Names the grid's stored state and begins its element ids. */
  id?: string;
  /**
   * Left out, it counts as an empty list.
   */
  devices?: readonly DeviceListItem[];
  /** Devices given meanwhile are shown while the rest arrives. */
  isLoading?: boolean;
  /**
   * Laid over the defaults of `withDefaults`; a sorting given here replaces the default one as a
   * whole.
   */
  initialState?: GridState;
  /**
   * Takes the place of the default bulk actions and isn't added to them.
   */
  bulkActionsOptions?: BulkActionsOptions;
  /**
   * Goes to the grid together with its setter, so the caller holds the filter and has to store
   * what the setter reports.
   */
  filterModel?: GridFilterModel;
  setFilterModel?: (model: GridFilterModel) => void;
  /** What stands in place of the rows when there are none. */
  noRowsOverlay?: GridSlotProps<DeviceListItem>["noRowsOverlay"];
  hideAddBtn?: boolean;
  headerSx?: SxProps<Theme>;
  /**
   * Also lifts the limit on the table's height that `belowHeader` sets.
   */
  autoHeight?: boolean;
};

/**
 * One shared array, so that a list without devices passes the same reference on each render. A
 * literal as the default would be a new array every time and would look like a change to hooks
 * that compare by reference.
 */
const NO_DEVICES: DeviceListItem[] = [];
const getRowId = ({ deviceId }: DeviceListItem) => deviceId;

// The table takes what the workspace's header leaves of the window. Where banners push it further down,
// the wheel goes on to the page, or the last rows would stay out of reach.
const belowHeader = { "&&& .grid-main": { maxHeight: "max(400px, 100dvh - 310px)" } };

/**
 * Keeps the stored state of one location apart from another's. For id "DeviceList__id", customer
 * "seven" and location "seven-2" it gives "DeviceList__id-seven-seven-2".
 */
export const deviceListStorageKey = (id: string, { customerId, locationId }: LocationIds) => `${id}-${customerId}-${locationId}`;

function withDefaults({ columns, ...state }: GridState = {}): GridState {
  // Merged key by key, with the caller's last: given `{ model: true }`, the model is shown while
  // brand and device id stay hidden.
  const columnVisibilityModel = { brand: false, deviceId: false, model: false, ...columns?.columnVisibilityModel };
  // `columns` has to come after `state`, or the caller's columns would overwrite the merged
  // visibility.
  return { sorting: { sortModel: [{ field: "name", sort: "asc" }] }, ...state, columns: { ...columns, columnVisibilityModel } };
}

/** Devices of the open location as a table or as cards, with all that can be done to one or to several. */
export function DeviceList({ id = "DeviceList__id", devices = NO_DEVICES, isLoading = false, ...props }: Props) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const { pathname } = useLocation();
  const cardToggle = useCardToggle(id);
  const rows = useDevicesWithRooms(ids.locationId, devices);
  // Built from the open location by the same helper that describes its list of devices, so the
  // query isn't spelled out a second time here.
  useProgressPolling(locationDevicesQuery(ids.locationId), devices);

  const selection = useDeviceSelection(rows);
  // Called even when the caller brings its own options, because a hook can't be skipped from one
  // render to the next.
  const { bulkActions } = useDefaultBulkDeviceActions();
  const bulkActionsProps = useBulkActions(props.bulkActionsOptions ?? bulkActions, selection);

  const tableColumns = useDeviceColumns(deviceTableColumns, rows);
  // The table and the cards each have a handle, as just one of them is drawn at a time.
  const table = useGridApiRef<DeviceListItem>();
  const cards = useRef<CardsApi>(null);
  // Waits until loading is over, since a linked device may be missing from the first part of a
  // large location.
  usePreSelection({
    isReady: !isLoading,
    select: selection.setSelectedIds,
    // The handles are read when the scroll happens and not during render. In card view the table's
    // is empty, so the cards' takes over.
    scrollTo: (deviceId) => (table.current ?? cards.current)?.scrollToRow(deviceId, "smooth"),
  });

  const openDevice = ({ deviceId }: DeviceListItem) => navigate(deviceAddress({ ...ids, deviceId }, "details"));

  // The grid gets two loading flags: `isLoading` holds while there is nothing to show, and
  // `loading` also while rows are on screen and the rest is still coming. Merging them would hide
  // the first rows of a large location.
  return (
    <DeviceActionsContext value={selection.actions}>
      <DeviceListHeader id={id} cardToggle={cardToggle} headerSx={props.headerSx} hideAddBtn={props.hideAddBtn} />
      <ResponsiveDataGridV2<DeviceListItem>
        id={id}
        name={id}
        storageKey={deviceListStorageKey(id, ids)}
        label="Devices"
        noTitle
        apiRef={table}
        cardsRef={cards}
        rows={rows}
        getRowId={getRowId}
        columns={cardToggle.isCardView ? deviceCardColumns : tableColumns}
        isLoading={isLoading && !rows.length}
        loading={isLoading}
        initialState={withDefaults(props.initialState)}
        filterModel={props.filterModel}
        onFilterModelChange={props.setFilterModel}
        autoHeight={props.autoHeight}
        dataGridSx={props.autoHeight ? undefined : belowHeader}
        cardToggle={cardToggle}
        cardSx={deviceCardStyle}
        showMobileSorting
        checkboxSelection
        rowSelectionModel={selection.selectedIds}
        onRowSelectionModelChange={selection.setSelectedIds}
        onRowClick={openDevice}
        onCardClick={openDevice}
        slotProps={{
          toolbar: { tableID: id, bulkActionsProps, groupByProps: { options: viewByOptions(pathname) } },
          noRowsOverlay: props.noRowsOverlay,
        }}
      />
      {selection.dialog && <BulkActionDialog {...selection.dialog} />}
    </DeviceActionsContext>
  );
}

/*
 * Renders the toolbar inside the device grid, reading the filter and columns from the grid's
 * context and the selection and grouping from its props. Health filter changes go to the grid's
 * api, grouping changes to handleRowGrouping, and bulk actions to the selection. The applied
 * grouping and health filter come back as chips that can be removed singly or together. Above
 * cards it shrinks to the search and the filter menu.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import MeetingRoomOutlined from "@mui/icons-material/MeetingRoomOutlined";
import Search from "@mui/icons-material/Search";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import type { DeviceSelection } from "~/devices/list/useDeviceSelection";
import { useLocationIds } from "~/locations/useLocationIds";
import { useDetectOS } from "~/services/phone/useDetectOS";
import { CsvButton } from "~/ui/grid/export/CsvButton";
import { exportedColumns } from "~/ui/grid/export/toCsv";
import { ChipRow } from "~/ui/grid/filters/ChipRow";
import { useGrid } from "~/ui/grid/GridContext";
import { GridToolbarQuickFilter } from "~/ui/grid/toolbar/GridToolbarQuickFilter";
import { healthLabels } from "~/ui/health/DeviceHealth";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { BulkNotificationsButton } from "./BulkNotificationsButton";
import { DeviceFiltersMenu } from "./DeviceFiltersMenu";
import { type DeviceGroupingMode, healthFilterOf, withHealthFilter } from "./gridSetup";
import { TableConfigurationMenu } from "./TableConfigurationMenu";

/**
 * The grid's owner supplies these through slotProps.toolbar.
 */
type Props = {
  selection: DeviceSelection;
  groupBy: DeviceGroupingMode;
  handleRowGrouping: (mode: DeviceGroupingMode) => void;
  isCardView?: boolean;
};

/**
 * Declared as const so that each action keeps its literal type, which selectAndOpen needs; a plain
 * string would not fit.
 */
const bulkButtons = [
  { action: "assignToRoom", label: "Move to Room", icon: <MeetingRoomOutlined /> },
  { action: "delete", label: "Delete Devices", icon: <DeleteOutlined /> },
] as const;

const divider = <Divider flexItem orientation="vertical" sx={{ m: 1 }} />;

export function GroupedDeviceGridToolbar({ selection: { selected, actions }, groupBy, handleRowGrouping, isCardView }: Props) {
  const { locationId } = useLocationIds();
  const { api, filterModel, columns } = useGrid();
  const { isAndroid, isIOS } = useDetectOS();
  const isPhone = useIsBelow("sm");
  const [isSearchShown, setIsSearchShown] = useState(false);

  const status = healthFilterOf(filterModel);
  // Builds on the current filter model instead of starting afresh, so that the rest of the model
  // can be carried over.
  const filterByStatus = (health: string) => api.setFilterModel(withHealthFilter(filterModel, health));

  // Serves both "Clear All" and the menu's Reset. The new model has no quickFilterValues either,
  // so the search is not carried over, and the grid's filter handler leaves the selection alone.
  function removeFilters() {
    handleRowGrouping("Default");
    api.setFilterModel({ items: [] });
  }

  // Built once here because both layouts below place the same menu.
  const filtersMenu = (
    <DeviceFiltersMenu
      groupBy={groupBy}
      handleRowGrouping={handleRowGrouping}
      initialStatus={status}
      updateFilterByStatus={filterByStatus}
      removeFilters={removeFilters}
      isCardView={isCardView}
    />
  );
  // Must stay below the hooks, which have to run in the same order whichever layout is shown.
  if (isCardView) {
    return (
      <Stack direction="row" sx={{ p: 1 }}>
        <GridToolbarQuickFilter fullWidth />
        {filtersMenu}
      </Stack>
    );
  }

  // Grouping by room with status "2" gives two chips, the second named after healthLabels[2]. The
  // status is tested as a string, so "0" still gets its chip; as a number it would be falsy and
  // the chip would be lost.
  const chips = [
    ...(groupBy === "Room" ? [{ label: "View by Room", onDelete: () => handleRowGrouping("Default") }] : []),
    ...(status ? [{ label: `${healthLabels[Number(status)]} Devices`, onDelete: () => filterByStatus("") }] : []),
  ];
  // A function, so that the rows and the time in the name are those of the moment it is called.
  // The rows are the filtered ones, whether or not they are ticked.
  const getFile = () => ({
    name: `Devices_${locationId}_${Date.now()}`,
    rows: api.getFilteredRows(),
    columns: exportedColumns(columns, {}),
  });

  // Each bulk button sits in a span because a disabled button fires no pointer events, and the
  // tooltip needs them. On phones, order 1 and the full width move the chips to a line below the
  // other controls, and the search field waits behind a toggle. The CSV download is left out on
  // Android and iOS.
  return (
    <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap", rowGap: 1, p: 1 }}>
      <BulkNotificationsButton devices={selected} />
      {divider}
      {bulkButtons.map(({ action, label, icon }) => (
        <Tooltip key={action} title={label} describeChild>
          <span>
            <IconButton aria-label={label} disabled={!selected.length} onClick={() => actions.selectAndOpen(action, selected)}>
              {icon}
            </IconButton>
          </span>
        </Tooltip>
      ))}
      {!isPhone && divider}
      {chips.length > 0 && (
        <Stack direction="row" sx={[{ alignItems: "center", gap: 1 }, isPhone && { order: 1, width: "100%" }]}>
          <ChipRow chips={chips} />
          <Button variant="text" size="small" onClick={removeFilters}>
            Clear All
          </Button>
        </Stack>
      )}
      <Box sx={{ flex: 1 }} />
      {!isAndroid && !isIOS && (
        <CsvButton getFile={getFile} sx={{ minWidth: 0 }}>
          {isPhone ? "" : "Download CSV"}
        </CsvButton>
      )}
      {filtersMenu}
      <TableConfigurationMenu areRowsGrouped={groupBy === "Room"} />
      {divider}
      {isPhone && (
        <IconButton aria-label="Show search" aria-pressed={isSearchShown} onClick={() => setIsSearchShown(!isSearchShown)}>
          <Search />
        </IconButton>
      )}
      {(!isPhone || isSearchShown) && <GridToolbarQuickFilter fullWidth={isPhone} />}
    </Stack>
  );
}

/*
 * Shows one category's devices under a row of health tiles. Devices and counts come from the Redux
 * store through selectCategory, and a click on a tile writes a filter to the grid's stored state,
 * which the list below follows. The stored filter is the link between tiles and list; no local
 * state holds it.
 */
import Stack from "@mui/material/Stack";
import { useMemo } from "react";
import { useSelector } from "react-redux";
import type { BulkActionsOptions } from "~/devices/list/bulk-actions/BulkDeviceAction";
import { DeviceList, deviceListStorageKey } from "~/devices/list/DeviceList";
import { locationDevicesQuery } from "~/services/devices/useLocationDevices";
import type { GridState } from "~/ui/grid/GridState";
import { useStoredGridFilter } from "~/ui/grid/state/useGridStorage";
import { buildHealthFilterModel, healthFilterValues } from "~/ui/grid/status/buildHealthFilterModel";
import type { HealthTileValue } from "../health/HealthTile";
import { HealthTileRow } from "../health/HealthTileRow";
import { useLocationIds } from "../useLocationIds";
import { type DeviceCategory, selectCategory } from "./categoryDevices";

/**
 * The tiles' order on screen. Each name is also a key of the counts and the value handed to
 * filterBy.
 */
const FILTER_TILES = ["critical", "limited", "healthy", "updates", "total"] as const;

type Props = {
  category: DeviceCategory;
  /**
   * Part of the storage key as well as the list's id, so two lists with the same value at one
   * location would share a filter.
   */
  tableID: string;
  extraTile?: HealthTileValue;
  /** The extra tile's number is being read. */
  isLoading?: boolean;
  initialState?: GridState;
  bulkActionsOptions?: BulkActionsOptions;
};

/** A category's devices below tiles that count and filter them. The page above keeps the devices read. */
export function CategoryDeviceListFrame({ category, tableID, extraTile, isLoading = false, ...listProps }: Props) {
  const ids = useLocationIds();
  // selectCategory memoizes by its arguments, objects by identity. Keeping one record per location
  // keeps one selector and its cached result; a fresh record would build a new selector.
  const query = useMemo(() => locationDevicesQuery(ids.locationId), [ids.locationId]);
  const { devices, counts } = useSelector(selectCategory(category, query));
  // The grid follows its stored filter.
  const [, setStored] = useStoredGridFilter(deviceListStorageKey(tableID, ids));

  function filterBy(tile: (typeof FILTER_TILES)[number]) {
    // The spread keeps the other stored fields, and the earlier filter model is passed on so that
    // the new one can build on it.
    setStored((before) => ({
      ...before,
      filterModel: buildHealthFilterModel(tile, healthFilterValues.includes(tile), tile === "updates", before?.filterModel),
    }));
  }

  const scores = FILTER_TILES.map((type): HealthTileValue => ({ type, number: counts[type], onClick: () => filterBy(type) }));
  return (
    <Stack spacing={4}>
      <HealthTileRow scores={extraTile ? [...scores, extraTile] : scores} isLoading={isLoading} />
      <div>
        <DeviceList id={tableID} devices={devices} isLoading={isLoading} hideAddBtn {...listProps} />
      </div>
    </Stack>
  );
}

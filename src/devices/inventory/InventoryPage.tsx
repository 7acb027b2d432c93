/*
 * Reads the company's inventory in one request, turns the devices into rows and shows them as a
 * table or as cards. The query's result decides everything below it: the rows, the loading state
 * and the text that stands in for missing rows. The card toggle is held here because the header
 * changes it and the grid obeys it.
 */
import Stack from "@mui/material/Stack";
import { useMemo } from "react";
import { maxListLimit } from "~/services/allPages";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { useGetDevicesV1Query } from "~/services/slices/devices.slice";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { ResponsiveDataGrid } from "~/ui/grid/ResponsiveDataGrid";
import { deviceCardStyle } from "../list/columns/DeviceListNameCell";
import { useProgressPolling } from "../list/useProgressPolling";
import { InventoryHeader } from "./InventoryHeader";
import { inventoryCardColumns, inventoryTableColumns } from "./inventoryColumns";
import { toInventoryRow } from "./toInventoryRow";

const TABLE_ID = "InventoryTableV2";
/**
 * Shared by the read and by the progress polling. RTK Query keys its cache by the arguments, so
 * both have to use the same ones to concern the same list.
 */
const INVENTORY_QUERY = { offset: 0, sort: "name", limit: maxListLimit };

const getRowId = ({ deviceId }: DeviceListItem) => deviceId;

/** The company's devices that belong to no location. */
export function InventoryPage() {
  const cardToggle = useCardToggle(TABLE_ID);
  // The polling interval is in milliseconds, two minutes, but the second number is in seconds:
  // mounting again reads anew when the last read is more than 10 seconds old.
  const { currentData, isFetching, refetch } = useGetDevicesV1Query(INVENTORY_QUERY, {
    pollingInterval: 120_000,
    refetchOnMountOrArgChange: 10,
  });
  // Memoized so that the rows keep their identity until new data arrives, instead of being rebuilt
  // on each render.
  const rows = useMemo(() => currentData?.items.map(toInventoryRow) ?? [], [currentData]);
  useProgressPolling(INVENTORY_QUERY, rows);
  // Data that is present but has no items means an empty inventory. No data at all, once loading
  // is over, means that the read failed, and then the overlay offers to repeat it.
  const noRowsOverlay = currentData
    ? { text: "There are no devices in the inventory." }
    : { text: "The devices could not be loaded.", btnText: "Reload", onBtnClick: refetch };

  return (
    <Stack spacing={2} sx={{ py: 2 }}>
      <InventoryHeader tableId={TABLE_ID} cardToggle={cardToggle} />
      <ResponsiveDataGrid
        id={TABLE_ID}
        name={TABLE_ID}
        storageKey={TABLE_ID}
        label="Inventory"
        noTitle
        rows={rows}
        getRowId={getRowId}
        columns={cardToggle.isCardView ? inventoryCardColumns : inventoryTableColumns}
        isLoading={isFetching && !currentData}
        cardToggle={cardToggle}
        cardSx={deviceCardStyle}
        slotProps={{ noRowsOverlay }}
      />
    </Stack>
  );
}

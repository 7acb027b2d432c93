import { useState } from "react";
import { sxList } from "~/ui/theme/sxList";
import { ResponsiveDataGrid } from "./ResponsiveDataGrid";
import type { ResponsiveDataGridProps } from "./ResponsiveDataGridProps";

export type ResponsiveDataGridV2Props<Row> = Omit<ResponsiveDataGridProps<Row>, "v2"> & {
  noPinnedActions?: boolean;
  noSlots?: boolean;
  noToolbar?: boolean;
  showFooterRowCount?: boolean;
};

const stickyHeaders = { "& .grid-main": { maxHeight: "100vh" }, "& .grid-overlay": { minHeight: 300 } };

/** The responsive grid with toolbar, pinned actions and headers that stay in view. */
export function ResponsiveDataGridV2<Row extends object>({
  noPinnedActions = false,
  noSlots = false,
  noToolbar = false,
  showFooterRowCount = false,
  ...props
}: ResponsiveDataGridV2Props<Row>) {
  const isSticky = !props.noStickyHeaders && !props.autoHeight;

  // Only the first load takes the content away; later ones show in the table.
  const [isFirstLoad, setIsFirstLoad] = useState(true);
  if (isFirstLoad && !props.loading && !props.isLoading) setIsFirstLoad(false);

  return (
    <ResponsiveDataGrid
      pinActionsColumn={!noPinnedActions}
      useSlots={!noSlots}
      toolbar={!noToolbar}
      hideFooterRowCount={!showFooterRowCount}
      {...props}
      v2
      isLoading={props.isLoading ?? isFirstLoad}
      height={props.height ?? (isSticky ? "100%" : undefined)}
      dataGridSx={sxList(isSticky && stickyHeaders, props.dataGridSx)}
    />
  );
}

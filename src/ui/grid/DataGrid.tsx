/*
 * Turns the props into table state with `useTable`, then draws that state as a toolbar, a body
 * with its overlay, a row count and a columns popover. The state is gathered into one `view` and
 * handed down through `GridContext`, so a toolbar or panel needs no props of its own to reach the
 * table. The body takes `props` and `table` directly instead. A caller drives the same table
 * through `apiRef`.
 */
import Popover from "@mui/material/Popover";
import Typography from "@mui/material/Typography";
import { useImperativeHandle, useRef } from "react";
import { sxList } from "~/ui/theme/sxList";
import { ColumnsPanel } from "./columns/ColumnsPanel";
import { type DataGridProps, defaultLocaleText } from "./DataGridProps";
import { GridContext, type GridView } from "./GridContext";
import { GridBody } from "./table/GridBody";
import { GridFrame } from "./table/GridFrame";
import { GridOverlay } from "./table/GridOverlay";
import { useTable } from "./table/useTable";

/** The table alone. Screens mostly want `ResponsiveDataGridV2`, which adds cards, a toolbar and stored state. */
export function DataGrid<Row extends object>(props: DataGridProps<Row>) {
  const { slots, slotProps, autoHeight, height, hideFooter = true } = props;
  const table = useTable(props);
  const { api, models, columns, selected, leaves, panel } = table;
  // `useRef` keeps the value of the first render, so this ref relies on the api keeping its
  // identity while mounted.
  const apiRef = useRef(api);
  useImperativeHandle(props.apiRef, () => api, [api]);

  const localeText = { ...defaultLocaleText, ...props.localeText };
  // `filteredRows` are the same `leaves` that the footer counts, so a toolbar and the footer agree
  // on the number of rows.
  const view: GridView<Row> = { ...models, api, apiRef, props, columns, filteredRows: leaves, selected, localeText };
  const Toolbar = slots?.toolbar;
  // A null slot falls back to the default panel here, while a null toolbar draws nothing.
  const Panel = slots?.columnsPanel ?? ColumnsPanel;
  // The slot's anchor wins over the one the panel was opened with. With neither, the popover hangs
  // from the top edge of the table's element instead of the bottom of a button.
  const panelAnchor = slotProps?.panel?.anchorEl ?? panel?.anchor;

  return (
    <GridContext value={view as GridView}>
      <GridFrame id={props.id} sx={sxList({ height: autoHeight ? "auto" : (height ?? "100%") }, props.sx)}>
        {Toolbar && <Toolbar {...slotProps?.toolbar} />}
        <div className={autoHeight || height ? "grid-main" : "grid-main one-screen"} aria-busy={props.loading}>
          <GridBody props={props} table={table} />
          <GridOverlay headerHeight={table.headerHeight} />
        </div>
        {!hideFooter && !props.hideFooterRowCount && (
          <Typography variant="body2" sx={{ p: 2, textAlign: "end" }}>
            Total Rows: {leaves.length}
          </Typography>
        )}
      </GridFrame>
      {panel && (
        <Popover
          open
          disableAutoFocus
          anchorEl={panelAnchor ?? table.base.current?.element}
          anchorOrigin={{ vertical: panelAnchor ? "bottom" : "top", horizontal: "right" }}
          transformOrigin={{ vertical: "top", horizontal: "right" }}
          onClose={table.closePanel}
          slotProps={{
            paper: { role: "dialog", "aria-label": "Columns", sx: sxList({ bgcolor: "popover.background" }, slotProps?.panel?.sx) },
          }}
        >
          <Panel {...slotProps?.columnsPanel} />
        </Popover>
      )}
    </GridContext>
  );
}

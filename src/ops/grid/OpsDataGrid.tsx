/*
 * Wraps the shared grid in a titled table that keeps its state and its chosen view in local
 * storage under the grid's name. One ref ties the parts together: the storage hook restores and
 * saves through it, and the grid below is given the same one. Screen width and stored view
 * together decide whether cards are drawn, and that answer then steers columns, heights,
 * checkboxes, toolbar and style.
 */
import GridOn from "@mui/icons-material/GridOn";
import ViewList from "@mui/icons-material/ViewList";
import Box from "@mui/material/Box";
import ToggleButton from "@mui/material/ToggleButton";
import ToggleButtonGroup from "@mui/material/ToggleButtonGroup";
import Typography from "@mui/material/Typography";
import { type ReactNode, useEffect, useMemo } from "react";
import { useLocalStorage } from "~/services/storage/useStorage";
import { pickIfIncludes, prepareCardViewColumns } from "~/ui/grid/columns/prepareCardViewColumns";
import { DataGrid } from "~/ui/grid/DataGrid";
import type { DataGridProps } from "~/ui/grid/DataGridProps";
import { useGridApiRef } from "~/ui/grid/GridApi";
import { type GridCellParams, type GridColumn, getText, getTitle, getValue } from "~/ui/grid/GridColumn";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";
import { useDocumentTitle } from "~/ui/page/useDocumentTitle";
import { LabeledValue } from "~/ui/text/LabeledValue";
import { sxList } from "~/ui/theme/sxList";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { OpsGridToolbar } from "./OpsGridToolbar";
import { useStoredGridState } from "./useStoredGridState";

/** On a phone, "LIST" is cards and "GRID" the table. */
type OpsGridView = "LIST" | "GRID";

type Props<Row> = DataGridProps<Row> & {
  title?: string;
  /** Names what is stored of the grid. */
  name: string;
  /** Shown in the toolbar. */
  header?: ReactNode;
  /**
   * Told of presses on the phone's toggle only, not of the "LIST" that is stored by default on
   * first use.
   */
  onViewChange?: (view: OpsGridView) => void;
};

const texts = { toolbarDensity: "Density", toolbarColumns: "Customize", toolbarExport: "Download CSV" };
/**
 * Chosen by screen width and not by view, so the table on a phone goes without these words too.
 */
const phoneTexts = { toolbarDensity: "", toolbarColumns: "", toolbarExport: "" };
/**
 * Four columns from "md" upwards; below that the box is no grid, and the other two settings have
 * no effect.
 */
const panelStyle = { "& .columns-list": { display: { md: "grid" }, gridTemplateColumns: "repeat(4, auto)", columnGap: 2 } };
const cardViewStyle = { "& .rdg-cell.card": { whiteSpace: "normal", textAlign: "start" } };
// Two values to a line; one that cannot wrap, such as an e-mail address, takes a line of its own.
const cardStyle = {
  display: "flex",
  flexWrap: "wrap",
  gap: 1.5,
  width: "100%",
  py: 2,
  "& > *": { flex: "1 1 40%", maxWidth: "100%", minWidth: "auto !important" },
  "& .MuiTypography-root": { overflowWrap: "break-word" },
};
const pinnedStyle = { "& .rdg-header-row": { bgcolor: "background.default" } };

/** A card shows what the table's columns show, unless the column "card" draws it. */
function withCards<Row>(columns: GridColumn<Row>[], isCardView: boolean) {
  // Reads the caller's columns and not the extended list, so the card never draws itself. A
  // column's renderer gets the card's cell with field and value swapped for its own. Where there
  // is no renderer, or it answers null or undefined, the column's plain text is used.
  const drawCard = (cell: GridCellParams<Row>) => (
    <Box sx={cardStyle}>
      {columns.map((column) => (
        <LabeledValue
          key={column.field}
          title={getTitle(column)}
          value={column.renderCell?.({ ...cell, field: column.field, value: getValue(column, cell.row) }) ?? getText(column, cell.row)}
        />
      ))}
    </Box>
  );
  // Columns "name" and "place" become "name", "place", "card". The added one stays out of the
  // export, since it only repeats the others.
  const all = columns.some(({ field }) => field === "card") ? columns : [...columns, { field: "card", disableExport: true }];
  return prepareCardViewColumns({ columns: all, isCardView, renderCardCell: (own) => own ?? drawCard });
}

/** The console's titled table. It comes back as it was left, and is drawn as cards on a phone. */
export function OpsDataGrid<Row extends object>({ title = "", name, header, onViewChange, columns, slotProps, sx, ...props }: Props<Row>) {
  const apiRef = useGridApiRef<Row>();
  const storedState = useStoredGridState(apiRef, name, props.rows.length > 0);
  const [view, setView] = useLocalStorage<OpsGridView | undefined>(`datagrid-view-state-${name}`, undefined);
  useEffect(() => {
    if (!view) setView("LIST");
  }, [view, setView]);
  useDocumentTitle(title || undefined);

  const isPhone = useIsBelow("sm");
  // On a phone a view not yet stored counts as cards; only "GRID" brings the table. On a wider
  // screen the stored view has no say.
  const isCardView = isPhone && view !== "GRID";
  // Depends on the identity of the columns: a caller that builds a new array on each render has
  // them prepared anew each time.
  const shownColumns = useMemo(() => withCards(columns, isCardView), [columns, isCardView]);

  function chooseView(chosen: OpsGridView) {
    setView(chosen);
    onViewChange?.(chosen);
  }

  // The place of the spread props matters. What stands above them is a default that a caller may
  // replace; what stands below is fixed. So a caller's row height counts only in the table, where
  // 50 is the fallback, and a caller's toolbar props are kept except for the header and the card
  // flag.
  return (
    <>
      {isPhone ? (
        <OpsGridViewToggle title={title} view={view ?? "LIST"} onChange={chooseView} />
      ) : (
        <Typography variant="h1">{title}</Typography>
      )}
      <DataGrid
        label={title}
        disableRowSelectionOnClick
        checkboxSelection={!isCardView}
        columnHeaderHeight={isCardView ? 0 : 50}
        isGroupExpandedByDefault={({ depth }) => depth < 1}
        getRowHeight={isCardView ? undefined : (row) => pickIfIncludes(props.getRowId?.(row), "auto-generated-row", 30)}
        {...props}
        rowHeight={isCardView ? "auto" : (props.rowHeight ?? 50)}
        apiRef={apiRef}
        initialState={storedState}
        columns={shownColumns}
        localeText={isPhone ? phoneTexts : texts}
        slots={{ toolbar: OpsGridToolbar, noRowsOverlay: GridNoRowsOverlay }}
        slotProps={{ panel: { sx: panelStyle }, ...slotProps, toolbar: { ...slotProps?.toolbar, header, isCardView } }}
        sx={sxList(isCardView ? cardViewStyle : pinnedStyle, sx)}
      />
    </>
  );
}

/**
 * Pressing the button that is already chosen makes an exclusive group report null. Falling back to
 * the current view keeps one button selected, though the handler still runs with that same view.
 */
function OpsGridViewToggle({ title, view, onChange }: { title: string; view: OpsGridView; onChange: (view: OpsGridView) => void }) {
  return (
    <Box sx={{ display: "flex", alignItems: "center", justifyContent: "space-between", gap: 2 }}>
      <Typography variant="h3">{title}</Typography>
      <ToggleButtonGroup exclusive size="small" color="primary" value={view} onChange={(_, chosen) => onChange(chosen ?? view)}>
        <ToggleButton id="listView" value="LIST" aria-label="List view">
          <ViewList />
        </ToggleButton>
        <ToggleButton id="gridView" value="GRID" aria-label="Grid view">
          <GridOn />
        </ToggleButton>
      </ToggleButtonGroup>
    </Box>
  );
}

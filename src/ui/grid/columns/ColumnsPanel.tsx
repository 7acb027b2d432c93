/*
 * Lists the grid's columns with a switch for visibility and a handle for moving, under a search
 * field and above buttons that act on many columns at once. `useColumnsPanel` decides what is
 * listed, while this component handles focus, dragging and the arrow keys. Both change the grid
 * only through its `api`, and the list is drawn again from the context that results. A move by key
 * is also announced to screen readers.
 */
import DragIndicator from "@mui/icons-material/DragIndicator";
import Box, { type BoxProps } from "@mui/material/Box";
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import IconButton from "@mui/material/IconButton";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import { type KeyboardEvent, useState } from "react";
import { flushSync } from "react-dom";
import { sxList } from "~/ui/theme/sxList";
import { getTitle } from "../GridColumn";
import { useGrid } from "../GridContext";
import { pinnedSide } from "./columnLayout";
import { type ColumnsPanelOptions, useColumnsPanel } from "./useColumnsPanel";

/**
 * Hides the announcement from sight only. With `display: none` screen readers would skip it as
 * well.
 */
const unseen = { position: "absolute", width: "1px", height: "1px", overflow: "hidden", clipPath: "inset(50%)" };

type Props = ColumnsPanelOptions &
  BoxProps & { autoFocusSearchField?: boolean; disableShowHideAllButton?: boolean; disableResetButton?: boolean };

export function ColumnsPanel({
  autoFocusSearchField = true,
  disableShowHideAllButton = false,
  disableResetButton = false,
  columnsVisibilitySettings,
  getTogglableColumns,
  searchPredicate,
  sort,
  sx,
  ...box
}: Props) {
  const { api, props, localeText, pinnedColumns } = useGrid();
  const panel = useColumnsPanel({ columnsVisibilitySettings, getTogglableColumns, searchPredicate, sort });
  // The field under way, kept in state because a browser doesn't let `dragover` read the data of a
  // drag. While it is undefined, rows refuse drags that began elsewhere.
  const [dragged, setDragged] = useState<string>();
  const [announcement, setAnnouncement] = useState("");
  // Fixed at mounting, since the setter is left out: later searches or moves don't change which
  // switch was meant to take the focus.
  const [focusedAtOpening] = useState(autoFocusSearchField ? undefined : panel.firstHideable?.field);
  // Pinned columns stand outside the free order, so they get no handle and are no target. Search
  // narrows this too, which makes the next listed column the neighbour for a move by key.
  const movable = panel.listed.map(({ field }) => field).filter((field) => !pinnedSide(pinnedColumns, field));

  function moveByKey(event: KeyboardEvent<HTMLElement>, column: (typeof panel.listed)[number]) {
    const { field } = column;
    // Any other key gives 0 and so no target, which leaves Tab and the rest to the browser.
    const step = { ArrowUp: -1, ArrowDown: 1 }[event.key] ?? 0;
    const position = movable.indexOf(field) + step;
    // Stepping above the first reads index -1 and stepping below the last reads past the end. Both
    // give undefined, so the move ends there without wrapping round.
    const target = step !== 0 && movable[position];
    if (!target) return;
    // Keeps the arrow key from scrolling the list while it moves a column.
    event.preventDefault();
    // A row that moves in the page loses the focus.
    flushSync(() => api.moveColumn(field, target));
    // Works because `flushSync` has already put the row in its new place. Focusing before that
    // would be undone by the move, and the next arrow key would go nowhere.
    event.currentTarget.focus();
    // Positions count from 0 but are read out from 1. The second of four moved down has position 1
    // + 1 = 2 and is announced as column 3 of 4.
    setAnnouncement(`${getTitle(column)} is column ${position + 1} of ${movable.length}`);
  }

  return (
    <Box {...box} sx={sxList({ minWidth: 280, p: 2, display: "flex", flexDirection: "column", gap: 1 }, sx)}>
      <TextField
        variant="standard"
        autoFocus={autoFocusSearchField}
        label={localeText.columnsPanelTextFieldLabel}
        placeholder={localeText.columnsPanelTextFieldPlaceholder}
        value={panel.search}
        onChange={(event) => panel.setSearch(event.target.value)}
      />
      <Box className="columns-list" sx={{ maxHeight: 340, overflowY: "auto" }}>
        {panel.listed.map((column) => (
          <Box
            key={column.field}
            sx={{ display: "flex", alignItems: "center", minHeight: 32, opacity: dragged === column.field ? 0.5 : 1 }}
            onDragOver={(event) => dragged && movable.includes(column.field) && event.preventDefault()}
            onDrop={(event) => {
              // Stops the browser's own handling of dropped text, which in some browsers opens it
              // as an address or a search.
              event.preventDefault();
              if (dragged) api.moveColumn(dragged, column.field);
            }}
          >
            <FormControlLabel
              sx={{ flex: 1, m: 0, gap: 1 }}
              label={getTitle(column)}
              disabled={column.hideable === false}
              control={
                <Switch
                  size="small"
                  name={column.field}
                  autoFocus={column.field === focusedAtOpening && !panel.search}
                  checked={panel.isVisible(column)}
                  onChange={(_, isVisible) => api.setColumnVisibility(column.field, isVisible)}
                />
              }
            />
            {!props.disableColumnReorder && movable.includes(column.field) && (
              <IconButton
                component="span"
                size="small"
                draggable
                aria-label={`Move ${getTitle(column)}`}
                aria-keyshortcuts="ArrowUp ArrowDown"
                sx={{ cursor: "grab" }}
                onDragStart={(event) => {
                  // Safari on phones starts no drag without data.
                  event.dataTransfer.setData("text/plain", getTitle(column));
                  // Set after the transfer data, which holds only the title; the drop reads the
                  // field from here.
                  setDragged(column.field);
                }}
                onDragEnd={() => setDragged(undefined)}
                onKeyDown={(event) => moveByKey(event, column)}
              >
                <DragIndicator fontSize="small" />
              </IconButton>
            )}
          </Box>
        ))}
      </Box>
      <Box role="status" sx={unseen}>
        {announcement}
      </Box>
      {!(disableShowHideAllButton && disableResetButton) && (
        <Box sx={{ display: "flex" }}>
          {!disableShowHideAllButton && (
            <Button variant="text" size="small" disabled={!panel.firstHideable} onClick={panel.toggleAll}>
              Show/Hide All
            </Button>
          )}
          {!disableResetButton && (
            <Button variant="text" size="small" sx={{ ml: "auto" }} onClick={panel.reset}>
              Reset
            </Button>
          )}
        </Box>
      )}
    </Box>
  );
}

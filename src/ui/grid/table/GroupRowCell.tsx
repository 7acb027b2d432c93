/*
 * Draws the single cell of a group's row: an optional checkbox for the whole group, an arrow that
 * opens or closes it, and its label. It keeps no state: openness comes from the group, the
 * selection from the grid's context, and both controls only call the grid's api.
 */
import ChevronRight from "@mui/icons-material/ChevronRight";
import ExpandMore from "@mui/icons-material/ExpandMore";
import IconButton from "@mui/material/IconButton";
import { useGrid } from "../GridContext";
import type { GroupRow } from "../rows/groupRows";
import { GridCheckbox } from "./RowCheckbox";

/**
 * Applied once per level: a group at depth 2 starts 48 pixels in.
 */
const INDENT_PX = 24;

export function GroupRowCell({ group, tabIndex }: { group: GroupRow<unknown>; tabIndex: number }) {
  const { api, props, selected } = useGrid();
  // `every` is true for an empty list, hence the check of the length. With two of three rows
  // selected this is false, so a press selects all three.
  const isAllSelected = group.rows.length > 0 && group.rows.every((row) => selected.has(api.getRowId(row)));
  const Arrow = group.isExpanded ? ExpandMore : ChevronRight;

  return (
    <div className="group-label" style={{ marginInlineStart: INDENT_PX * group.depth }}>
      {props.checkboxSelection && !props.disableMultipleRowSelection && (
        <GridCheckbox
          aria-label={`Select ${group.label || "Other"}`}
          tabIndex={tabIndex}
          // A tick stands for a selected row, which a group is not: it only shows the mark once all of its rows are selected.
          checked={false}
          indeterminate={isAllSelected}
          onChange={() => api.selectRows(group.rows, !isAllSelected)}
        />
      )}
      <IconButton
        size="small"
        sx={{ p: "2px" }}
        tabIndex={tabIndex}
        aria-label={`${group.isExpanded ? "Collapse" : "Expand"} Button`}
        aria-expanded={group.isExpanded}
        onClick={() => api.setRowChildrenExpansion(group.id, !group.isExpanded)}
      >
        <Arrow fontSize="small" />
      </IconButton>
      {group.label ? (props.renderGroupLabel?.(group) ?? group.label) : "Other"}
    </div>
  );
}

/*
 * Draws a column's title, its sort arrow and, where asked for, a handle that opens a menu for
 * pinning, hiding and managing columns. Pressing the handle stores the element around it, which
 * mounts the menu and anchors it there. The menu reads the pinned columns from the grid's context
 * and hands each choice to the grid's `api`, so the header itself keeps no layout.
 */
import ArrowDownward from "@mui/icons-material/ArrowDownward";
import ArrowUpward from "@mui/icons-material/ArrowUpward";
import MoreVert from "@mui/icons-material/MoreVert";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { styled } from "@mui/material/styles";
import Tooltip from "@mui/material/Tooltip";
import { type SyntheticEvent, useState } from "react";
import { type GridColumn, isActionsColumn, isTogglable } from "../GridColumn";
import { useGrid } from "../GridContext";
import { pinField, pinnedSide } from "./columnLayout";

type Props<Row> = { column: GridColumn<Row>; sortDirection?: "ASC" | "DESC"; hasMenu: boolean };

const MenuHandle = styled("span")({ display: "flex", padding: 4, borderRadius: "50%", cursor: "pointer" });

// The header around the menu would sort at a click, at Enter and at Space.
const keepFromHeader = (event: SyntheticEvent) => event.stopPropagation();

export function ColumnHeader<Row>({ column, sortDirection, hasMenu }: Props<Row>) {
  // Serves as the open flag and as the menu's anchor at once: null means closed.
  const [header, setHeader] = useState<HTMLElement | null>(null);
  const Arrow = sortDirection === "ASC" ? ArrowUpward : ArrowDownward;
  const title = <span className="cell-text">{column.headerName ?? (isActionsColumn(column) ? "" : column.field)}</span>;
  return (
    <>
      {column.renderHeader?.() ??
        (column.description ? (
          <Tooltip describeChild title={column.description}>
            {title}
          </Tooltip>
        ) : (
          title
        ))}
      {sortDirection && <Arrow color="action" sx={{ fontSize: 18, ml: 0.5 }} />}
      {hasMenu && (
        // For pointers only, so that the header reads as its title; the keyboard has Alt and Down Arrow.
        <MenuHandle
          aria-hidden
          className={header ? "column-menu open" : "column-menu"}
          onClick={(event) => {
            keepFromHeader(event);
            // The fragment adds no element of its own, so the handle's parent is the header that
            // the caller drew around this component.
            setHeader(event.currentTarget.parentElement);
          }}
        >
          <MoreVert color="action" fontSize="small" />
        </MenuHandle>
      )}
      {header && <ColumnMenu column={column} header={header} onClose={() => setHeader(null)} />}
    </>
  );
}

/**
 * Mounted only while it is open, hence the constant `open`; unmounting it is what closes it.
 */
function ColumnMenu<Row>({ column, header, onClose }: { column: GridColumn<Row>; header: HTMLElement; onClose(): void }) {
  const { api, pinnedColumns } = useGrid();
  const { field } = column;
  const side = pinnedSide(pinnedColumns, field);
  // Builds a handler for later. `pinField` first takes the field out of both sides, so moving b
  // from left [a, b] to an empty right gives [a] and [b], and no side at all unpins it.
  const pin = (to?: "left" | "right") => () => api.setPinnedColumns(pinField(pinnedColumns, field, to));
  const entries = [
    { label: "Pin to left", isOffered: side !== "left", run: pin("left") },
    { label: "Pin to right", isOffered: side !== "right", run: pin("right") },
    { label: "Unpin", isOffered: side !== undefined, run: pin() },
    { label: "Hide column", isOffered: column.hideable !== false && isTogglable(column), run: () => api.setColumnVisibility(field, false) },
    { label: "Manage columns", isOffered: true, run: () => api.showColumnsPanel() },
  ];

  // React passes events from a portal up the component tree, not the page's. Without these stops,
  // clicks, keys and focus in the menu would reach the header too.
  return (
    <Menu open anchorEl={header} onClose={onClose} onClick={keepFromHeader} onKeyDown={keepFromHeader} onFocus={keepFromHeader}>
      {entries
        .filter(({ isOffered }) => isOffered)
        .map(({ label, run }) => (
          <MenuItem
            key={label}
            onClick={() => {
              onClose();
              run();
            }}
          >
            {label}
          </MenuItem>
        ))}
    </Menu>
  );
}

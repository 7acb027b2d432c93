/*
 * Draws the rows of the older table: picks a row's value for each column, adds the narrow end
 * cells, and opens the row on a click or Enter. Pointer and keyboard meet in `press`, which calls
 * the row's `onClick` and then follows its link. A draggable row is the same row with drag
 * listeners, a ref and a style handed in through the remaining props.
 */
import TableCell from "@mui/material/TableCell";
import {
  type ComponentProps,
  type CSSProperties,
  Fragment,
  isValidElement,
  type KeyboardEvent,
  type ReactNode,
  type SyntheticEvent,
} from "react";
import { useNavigate } from "react-router";
import { FontIcon } from "../../icons/FontIcon";
import { DragItemContext, useDragItem } from "../../lists/DragHandle";
import { isSelectingText } from "../../text/isSelectingText";
import { Ripple } from "../Ripple";
import { memberName, type RowPosition, type TableColumn, type TableRowData } from "./tableModel";

/** The narrow columns that follow the caller's. */
type EndColumns = { hasArrow?: boolean; hasSpacer?: boolean };

type Props = Omit<ComponentProps<"tr">, "onClick"> & EndColumns & { row: TableRowData; columns: TableColumn[]; position?: RowPosition };

/** The table's style sheet turns `--padding`, in spacing units, into the cell's padding. */
export const cellStyle = ({ align = "left", padding }: TableColumn) => ({ textAlign: align, "--padding": padding }) as CSSProperties;

export function TableRow({ row, columns, position, hasArrow, hasSpacer, ...props }: Props) {
  const navigate = useNavigate();
  const isPressable = !!(row.linksTo || row.onClick);

  // Selected text holds back a click but not Enter. A click on a row with neither `onClick` nor
  // link also lands here, to no effect.
  function press(event: SyntheticEvent) {
    // React also brings the clicks from a cell's dialogs and lists here.
    if (!event.currentTarget.contains(event.target as Node) || (event.type === "click" && isSelectingText(event))) return;
    row.onClick?.(event);
    if (row.linksTo) navigate(row.linksTo);
  }

  // Takes the place of an `onKeyDown` among the props, so it has to pass on the keys it does not
  // use. On a pressable row Enter opens the row and does not reach that handler; keys pressed
  // inside a cell do neither.
  function pressByKey(event: KeyboardEvent<HTMLTableRowElement>) {
    if (event.target !== event.currentTarget) return;
    if (isPressable && event.key === "Enter") press(event);
    else props.onKeyDown?.(event);
  }

  return (
    <tr
      tabIndex={isPressable ? 0 : undefined}
      {...props}
      className={row.addClass}
      data-position={position}
      data-pressable={isPressable || undefined}
      data-open={row.isOpen || undefined}
      onClick={press}
      onKeyDown={pressByKey}
    >
      {columns.map((column) => (
        <Fragment key={column.name}>{cellOf(row[memberName(column.name)] as ReactNode, column)}</Fragment>
      ))}
      {hasArrow && (row.linksTo ? <LinkArrowCell /> : <td />)}
      {hasSpacer && <td />}
    </tr>
  );
}

/** A row of a `DragArea`, taken hold of anywhere or by the `DragHandle` in one of its cells. */
export function DraggableTableRow({ dragId, byHandle, ...props }: Props & { dragId: string; byHandle?: boolean }) {
  const item = useDragItem(dragId);
  // With a handle, the row gets no listeners and the handle can find the item through the context.
  // Without one, the row takes the focus even if it cannot be pressed, so that the keyboard can
  // reach it.
  const grip = byHandle ? {} : { ...item.listeners, tabIndex: 0, "aria-describedby": item.attributes["aria-describedby"] };
  return (
    <DragItemContext value={item}>
      <TableRow {...props} {...grip} ref={item.setNodeRef} style={item.style} data-dragging={item.isDragging || undefined} />
    </DragItemContext>
  );
}

/**
 * An absent value gives no cell at all, which leaves room for a wider one: in a table of three
 * columns, a `td` with a `colSpan` of 3 under the first name fills the row if the other two are
 * unset. Zero and an empty string still get a cell.
 */
function cellOf(value: ReactNode, column: TableColumn) {
  if (value === undefined || value === null) return null;
  const isCell =
    isValidElement<{ colSpan?: number }>(value) &&
    (value.type === "td" || value.type === "th" || value.type === TableCell || value.props.colSpan);
  return isCell ? value : <td style={{ ...cellStyle(column), width: column.width ?? "inherit" }}>{value}</td>;
}

function LinkArrowCell() {
  return (
    <td id="tableRowLinksTo__icon" style={{ position: "relative" }}>
      <FontIcon variant="arrow-right" color="primary" />
      <Ripple contained />
    </td>
  );
}

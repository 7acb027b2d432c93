import type { ReactNode } from "react";
import { DragArea, type Drop } from "../../lists/DragArea";
import { Placeholder } from "../../page/Placeholder";
import { LegacyProgress } from "../LegacyProgress";
import { SidewaysScroller } from "./SidewaysScroller";
import { SortableHeaderCell } from "./SortableHeaderCell";
import { DraggableTableRow, TableRow } from "./TableRow";
import { type RowHeight, TableSheet } from "./TableSheet";
import { rowPositions, type TableColumn, type TableRowData } from "./tableModel";
import { type SortProps, useTableSort } from "./tableSort";

export type TableProps = SortProps & {
  columnConfig: TableColumn[];
  rowData?: TableRowData[] | null;
  /** On phones, "scroll" scrolls sideways; "scale" drops the header row and narrows the cells. */
  variant?: "scroll" | "scale";
  /** The id of the empty state. */
  id?: string;
  className?: string;
  isLoading?: boolean;
  noResultsTitle?: string | null;
  noResultsDescription?: ReactNode;
  noResultsIcon?: string;
  noResultsIconId?: string;
  /** Rows after the header row, such as a `MobileTableHeader`. */
  subHeader?: ReactNode;
  /** Edge shadows at any screen width. */
  scrollOnOverflow?: boolean;
  /** Each change scrolls back to the left edge. */
  scrollLeft?: unknown;
  /** Rows can be dragged into another order; with `useDragHandle`, only by a `DragHandle` in one of their cells. */
  sortable?: boolean;
  useDragHandle?: boolean;
  onSortEnd?: (drop: Drop, event: Event) => void;
  rowHeight?: RowHeight;
  displayLinksToArrow?: boolean;
};

const endColumnStyle = { width: "2rem" };

/** The older kit's table. It marks and remembers the sort; sorting the rows is the caller's work. */
export function Table({
  columnConfig,
  rowData,
  variant = "scroll",
  noResultsTitle = "No Results",
  noResultsDescription = "No results found. Please try again.",
  noResultsIcon = "search",
  displayLinksToArrow = true,
  ...props
}: TableProps) {
  const [sort, updateSort] = useTableSort(props);
  if (props.isLoading) return <LegacyProgress variant="horizontal" />;

  const rows = Array.isArray(rowData) ? rowData : [];
  const keys = rows.map((row, index) => String(row.key ?? `#${index}`));
  const positions = rowPositions(rows);
  const hasArrow = displayLinksToArrow && rows.some((row) => row.linksTo);
  const hasSpacer = rows.some((row) => row.onClick);

  const body = rows.map((row, index) => {
    const key = keys[index];
    const rowProps = { row, columns: columnConfig, position: positions[index], hasArrow, hasSpacer };
    if (props.sortable) return <DraggableTableRow key={key} dragId={key} byHandle={props.useDragHandle} {...rowProps} />;
    return <TableRow key={key} {...rowProps} />;
  });

  return (
    <div className={props.className}>
      <SidewaysScroller
        hasControls={variant === "scroll" && rows.length > 0}
        alwaysShadows={props.scrollOnOverflow}
        rewindOn={props.scrollLeft}
      >
        <TableSheet role="grid" rowHeight={props.rowHeight} scales={variant !== "scroll"}>
          <thead>
            <tr>
              {columnConfig.map((column) => (
                <SortableHeaderCell
                  key={column.name}
                  column={column}
                  order={column.name === sort.column ? sort.order : undefined}
                  onSort={(order) => updateSort({ column: column.name, order })}
                />
              ))}
              {hasArrow && <td style={endColumnStyle} />}
              {hasSpacer && <td style={endColumnStyle} />}
            </tr>
            {props.subHeader}
          </thead>
          <tbody>
            {props.sortable ? (
              <DragArea ids={keys} onDrop={(drop, event) => props.onSortEnd?.(drop, event)}>
                {body}
              </DragArea>
            ) : (
              body
            )}
          </tbody>
        </TableSheet>
      </SidewaysScroller>
      {rows.length === 0 && (
        <Placeholder
          id={props.id}
          icon={noResultsIcon}
          iconId={props.noResultsIconId}
          title={noResultsTitle || undefined}
          description={noResultsDescription || undefined}
        />
      )}
    </div>
  );
}

import { type Key, memo, type ReactNode } from "react";
import { Row as BaseRow, type CalculatedColumn, Cell, type CellRendererProps, type RenderRowProps } from "react-data-grid";
import { isSameData } from "~/services/isSameData";
import { GRID_TREE_DATA_GROUPING_FIELD } from "../GridColumn";
import { GroupRow } from "../rows/groupRows";
import { keepFocusOnCell, keepKeysForFields } from "./cellControls";
import { GroupRowCell } from "./GroupRowCell";

/** Without `top` the line is as high as its cells and follows the one before. */
type Props<Row> = RenderRowProps<Row> & { top?: number; height?: number; columnCount: number };

/** A row of data, or a group's row, which is one cell over the full width. */
function Line<Row>({ top, height, columnCount, ...line }: Props<Row>) {
  function* iterateOverGroupCell(activeIdx?: number): Generator<[CalculatedColumn<Row>, boolean, number]> {
    yield [groupColumn as unknown as CalculatedColumn<Row>, activeIdx !== undefined, columnCount];
  }
  return (
    <BaseRow
      {...line}
      {...(line.row instanceof GroupRow && { iterateOverViewportColumnsForRow: iterateOverGroupCell })}
      onKeyDown={keepKeysForFields}
      onFocusCapture={keepFocusOnCell}
      style={top === undefined ? undefined : { gridRowStart: 2, marginBlockStart: top, blockSize: height }}
    />
  );
}

// Rows are compared by content: a poll brings new objects, mostly with the same values.
export const GridLine = memo(Line, (before, after) => isSameData(before, after)) as <Row>(props: Props<Row>) => ReactNode;

const groupColumn = {
  key: GRID_TREE_DATA_GROUPING_FIELD,
  idx: 0,
  frozen: false,
  renderCell: ({ row, tabIndex }: { row: GroupRow<unknown>; tabIndex: number }) => <GroupRowCell group={row} tabIndex={tabIndex} />,
};

/** The base marks the active cell as selected, which a screen reader would read out at every step. */
export function renderCell<Row>(key: Key, props: CellRendererProps<Row, unknown>) {
  return <Cell key={key} {...props} data-field={key} aria-selected={undefined} />;
}

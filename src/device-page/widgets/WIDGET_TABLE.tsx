/*
 * Draws a descriptor's columns and rows as a table, in the older look through `TableCard` and in
 * the newer one through a data grid. Headers and cells are matched by position only. The grid,
 * however, addresses its columns by field name, so most of the work here is to give each header a
 * field that is unique and not already used by the grid itself.
 */
import { useMemo } from "react";
import { useCardToggle } from "~/ui/grid/cards/useCardToggle";
import { FOOTER_CARD_FIELD, type GridColumn } from "~/ui/grid/GridColumn";
import { ResponsiveDataGridV2 } from "~/ui/grid/ResponsiveDataGridV2";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { DeviceWidgetCollapsible } from "../cards/DeviceWidgetCollapsible";
import { useNewerLook } from "../cards/useNewerLook";
import type { WidgetProps } from "../WidgetProps";
import { CellValue } from "./CellValue";
import { TableCard } from "./older/TableCard";
import { cellText, contentRows } from "./widgetContent";

type Row = { id: number; cells: unknown[] };

/**
 * A shared constant, since a new empty array on each render would defeat the `useMemo` of the
 * columns.
 */
const NO_HEADERS: string[] = [];
/**
 * Names that a content column must not take as its field, among them the "id" of the key column
 * below.
 */
const FIELDS_OF_THE_GRID = ["id", "actions", "Actions", FOOTER_CARD_FIELD];
/**
 * The grid needs a key for its rows. The column stays hidden and cannot be switched on by the
 * user.
 */
const keyColumn: GridColumn<Row> = { field: "id", headerName: "ID", hide: true, isKey: true, togglable: false };

export default function TableWidget({ widgetData: { title = "", columns, content }, deviceDetails }: WidgetProps) {
  const isNewer = useNewerLook();
  const headers = Array.isArray(columns) ? columns : NO_HEADERS;
  // The rows are not prepared for the grid here, as the older card does its own filtering.
  if (!isNewer) return <TableCard title={title} headers={headers} rows={contentRows(content)} />;
  return (
    <DeviceWidgetCollapsible title={title} connectionState={deviceDetails.connectionState}>
      <ContentGrid title={title} headers={headers} content={content} />
    </DeviceWidgetCollapsible>
  );
}

function ContentGrid({ title, headers, content }: { title: string; headers: string[]; content: unknown }) {
  // Also the storage key, so tables with the same title share what is stored under it.
  const id = `ResponsiveDataGridV2-${title}`;
  const isPhone = useIsBelow("sm");
  const cardToggle = useCardToggle(id);
  const columns = useMemo(() => [keyColumn, ...contentColumns(headers, isPhone)], [headers, isPhone]);
  // A row's id is its position, since the content has no key of its own and equal rows may occur.
  const rows = useMemo(() => contentRows(content).map((cells, id) => ({ id, cells })), [content]);
  return (
    <ResponsiveDataGridV2
      id={id}
      name={id}
      storageKey={id}
      title={title}
      noTitle
      rows={rows}
      columns={columns}
      cardToggle={{ ...cardToggle, isCardView: false }}
      sx={{ width: "100%" }}
    />
  );
}

function contentColumns(headers: string[], isPhone: boolean): GridColumn<Row>[] {
  return headers.map((header, index) => {
    // A repeated header keeps its name the first time. The headers "id", "Actions", "A", "A" get
    // the fields "id 1", "Actions 2", "A" and "A 4", while `headerName` still shows the original
    // text.
    const isTaken = FIELDS_OF_THE_GRID.includes(header) || headers.indexOf(header) < index;
    return {
      field: isTaken ? `${header} ${index + 1}` : header,
      headerName: header,
      flex: isPhone ? undefined : 1,
      // Numbers reach the grid as numbers, and other values as text. A row shorter than the
      // headers gives empty cells.
      valueGetter: (_, { cells }) => (typeof cells[index] === "number" ? cells[index] : cellText(cells[index])),
      renderCell: ({ value, tabIndex }) => <CellValue value={value} tabIndex={tabIndex} />,
    };
  });
}

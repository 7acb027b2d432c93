/*
 * Draws rows of cells as a table in the older look. With fewer than three headers it reads as
 * pairs: the first column gets a fixed width and the header row is hidden. Cells become elements
 * before they reach the table, so web addresses turn into links.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Type } from "~/ui/older/Type";
import { Table } from "~/ui/older/table/Table";
import { CellValue } from "../CellValue";
import { LABEL_COLUMN_WIDTH, withoutHeaderRow } from "../pairTable";

/**
 * Named by position, so equal headers cannot overwrite each other in a row's record.
 */
const columnName = (index: number) => `col${index + 1}`;

export function TableCard({ title, headers, rows }: { title?: string; headers: string[]; rows: unknown[][] }) {
  const readsAsPairs = headers.length < 3;
  const columnConfig = headers.map((label, index) => ({
    name: columnName(index),
    label,
    width: readsAsPairs && index === 0 ? LABEL_COLUMN_WIDTH : undefined,
  }));
  // Drops a pair with an empty half, such as `["a", ""]`. The comparison is strict, so 0, null and
  // " " do not count as empty, and rows of any other length are kept.
  const rowData = rows.filter((cells) => cells.length !== 2 || !cells.includes("")).map((cells) => toRow(cells, headers));

  return (
    <Card noPadding>
      <CardHeader noMargin>
        <Typography variant="h2">{title}</Typography>
      </CardHeader>
      <Box sx={[readsAsPairs && withoutHeaderRow]}>
        <Table columnConfig={columnConfig} rowData={rowData} scrollOnOverflow />
      </Box>
    </Card>
  );
}

/**
 * The headers decide the width: surplus cells are ignored and absent ones are handed on as
 * undefined. The label style depends on the length of the row itself, not on the number of
 * headers.
 */
function toRow(cells: unknown[], headers: string[]) {
  return Object.fromEntries(
    headers.map((_, index) => [
      columnName(index),
      <Type key={columnName(index)} variant={index === 0 && cells.length < 3 ? "label" : undefined}>
        <CellValue value={cells[index]} />
      </Type>,
    ]),
  );
}

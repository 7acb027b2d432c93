/*
 * Shows three tables: one sorted by a chosen column, one reordered by dragging and one split into
 * pages. The first keeps the field and direction in state and sorts the rows again on each render.
 * The second keeps the row order itself in state, and the drop handler replaces it. The third has
 * fixed rows and needs no state here.
 */
import { arrayMove } from "@dnd-kit/sortable";
import { useState } from "react";
import { DragHandle } from "~/ui/lists/DragHandle";
import { MobileTableHeader } from "~/ui/older/table/MobileTableHeader";
import { PaginatedTable } from "~/ui/older/table/PaginatedTable";
import { Table } from "~/ui/older/table/Table";
import type { SortOrder } from "~/ui/older/table/tableModel";
import { Sample, Section } from "../Section";
import { rows } from "../sampleRecords";

const dragColumns = [
  { name: "handle", width: 40, padding: 1 },
  { name: "name", label: "Name" },
];
const outletColumns = [{ name: "name", label: "Name" }];
const outlets = Array.from({ length: 23 }, (_, index) => ({ name: `Outlet ${index + 1}` }));

export function TableSamples() {
  // The table gets its rows in exactly this order, so the indexes reported on a drop apply to it
  // directly. Moving index 0 to 2 turns A, B, C into B, C, A, in a new array.
  const [order, setOrder] = useState(rows);
  return (
    <Section title="Older Tables" folders="legacy-table, lists">
      <Sample of="Table, MobileTableHeader (meant for phones)">
        <SortedTable />
      </Sample>
      <Sample of="Table (sortable)">
        <Table
          sortable
          useDragHandle
          columnConfig={dragColumns}
          rowData={order.map(({ id, name }) => ({ key: id, name, handle: <DragHandle /> }))}
          onSortEnd={({ oldIndex, newIndex }) => setOrder(arrayMove(order, oldIndex, newIndex))}
        />
      </Sample>
      <Sample of="PaginatedTable, Pagination">
        <PaginatedTable rowHeight="small" columnConfig={outletColumns} rowData={outlets} />
      </Sample>
    </Section>
  );
}

type SortedField = "name" | "room";

function SortedTable() {
  const [sort, setSort] = useState<{ sortingBy: SortedField; sortOrder: SortOrder }>({ sortingBy: "name", sortOrder: "asc" });
  // Takes the field first and the direction later: sortBy("room")("asc") sets both in one update,
  // so a new field is never paired with the old direction.
  const sortBy = (sortingBy: SortedField) => (sortOrder: SortOrder) => setSort({ sortingBy, sortOrder });
  const columns = [
    { name: "name", label: "Name", sortAction: sortBy("name") },
    { name: "room", label: "Room", sortAction: sortBy("room") },
    { name: "ports", label: "Ports", tooltip: "Tooltip" },
  ];
  const direction = sort.sortOrder === "asc" ? 1 : -1;
  // toSorted returns a new array, which leaves the imported rows in their own order for the other
  // samples that use them. For a descending sort the factor -1 turns a comparison of -1 into 1,
  // and equal values keep their original order either way.
  const sorted = rows.toSorted((a, b) => direction * a[sort.sortingBy].localeCompare(b[sort.sortingBy]));
  return (
    <Table
      {...sort}
      variant="scale"
      columnConfig={columns}
      rowData={sorted.map((row) => ({ ...row, key: row.id, linksTo: "#link" }))}
      subHeader={<MobileTableHeader {...sort} mobileColumnConfig={columns} />}
    />
  );
}

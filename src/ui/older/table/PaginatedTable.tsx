/*
 * Keeps the range of rows on show and gives the table that slice, while `Pagination` reports each
 * new range.
 */
import { useState } from "react";
import { FIRST_PAGE_SIZE, Pagination } from "../../lists/Pagination";
import { Table, type TableProps } from "./Table";

/** A `Table` that shows its rows a page at a time. */
export function PaginatedTable({ rowData, className, ...tableProps }: TableProps) {
  // Both ends count from 1 and are included: 11 to 20 becomes `slice(10, 20)`.
  const [shown, setShown] = useState({ first: 1, last: FIRST_PAGE_SIZE });
  if (!rowData) return null;

  return (
    <div className={className}>
      <Table {...tableProps} rowData={rowData.slice(shown.first - 1, shown.last)} scrollLeft={shown} />
      {rowData.length > 0 && <Pagination totalCount={rowData.length} onChange={(first, last) => setShown({ first, last })} />}
    </div>
  );
}

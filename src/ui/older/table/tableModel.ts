import type { Key, ReactNode, SyntheticEvent } from "react";

export type SortOrder = "asc" | "desc";

export type TableColumn = {
  /** The rows' member that the column shows; "device name" reads `deviceName`. */
  name: string;
  label?: ReactNode;
  width?: string | number;
  align?: "left" | "center" | "right";
  /** In the theme's spacing units. */
  padding?: number;
  /** Makes the column sortable. The caller sorts and hands the rows back. */
  sortAction?: (order: SortOrder) => void;
  /** Lets what is in the header be pressed, without sorting. */
  actionable?: boolean;
  tooltip?: ReactNode;
  tooltipAlign?: "top" | "bottom" | "left" | "right";
  id?: string;
  className?: string;
};

export type TableRowData = {
  key?: Key;
  linksTo?: string;
  onClick?: (event: SyntheticEvent) => void;
  /** A group's heading. */
  isHeader?: boolean;
  /** A detail of the row above. */
  isDropdown?: boolean;
  isOpen?: boolean;
  addClass?: string;
  [column: string]: unknown;
};

export type RowPosition = "header" | "odd" | "even";

export const memberName = (columnName: string) => columnName.replace(/ ([a-z])/gi, (_pair, letter: string) => letter.toUpperCase());

export const nextOrder = (current: SortOrder | undefined): SortOrder => (current === "asc" ? "desc" : "asc");

/** Stripes start anew under each heading, and a detail row shares the stripe of the row above. */
export function rowPositions(rows: TableRowData[]): RowPosition[] {
  let count = 0;
  return rows.map(({ isHeader, isDropdown }) => {
    if (isHeader) {
      count = 0;
      return "header";
    }
    if (!isDropdown) count++;
    return count % 2 ? "odd" : "even";
  });
}

/*
 * Renders a table row with an optional checkbox for all rows and a menu of the columns that can be
 * sorted. The menu's button names the column sorted by, and choosing an item calls that column's
 * `sortAction` with the order to use next.
 */
import Box from "@mui/material/Box";
import { FontIcon } from "../../icons/FontIcon";
import { Menu } from "../../menus/Menu";
import { MenuItem } from "../../menus/MenuItem";
import { LegacyCheckbox } from "../fields/LegacyCheckbox";
import { nextOrder, type SortOrder, type TableColumn } from "./tableModel";

type Props = {
  mobileColumnConfig: TableColumn[];
  sortingBy?: string;
  sortOrder?: SortOrder;
  hasCheckedAll?: boolean;
  handleAcknowledgeAll?: (isChecked: boolean) => void;
};

/** A `Table`'s `subHeader` for phones, where the header row is hidden: the sortable columns in a menu. */
export function MobileTableHeader({ mobileColumnConfig, sortingBy, sortOrder, hasCheckedAll, handleAcknowledgeAll }: Props) {
  // A handler alone is enough to show the checkbox, and so is a checked state;
  // `hasCheckedAll={false}` without a handler is not.
  const hasCheckbox = hasCheckedAll || handleAcknowledgeAll;
  const columns = mobileColumnConfig.filter((column) => column.sortAction);
  // Looked up among the sortable columns, so sorting by one without a `sortAction` leaves the
  // button reading "Sort", with no arrow.
  const sorted = columns.find((column) => column.name === sortingBy);

  // One element serves both the button and the sorted column's item; ascending order turns it
  // upside down.
  const arrow = (
    <Box component="span" sx={{ display: "inline-flex", transform: sortOrder === "asc" ? "rotate(180deg)" : undefined }}>
      <FontIcon variant="dropdown-arrow" />
    </Box>
  );
  const summary = (
    <Box component="span" sx={{ display: "inline-flex", alignItems: "center", gap: 1, color: sorted && "primary.main" }}>
      {sorted?.label ?? "Sort"}
      {sorted && arrow}
    </Box>
  );

  // An item passes the present order to `nextOrder` just for the column already sorted by. Another
  // column passes undefined, so its order does not carry on from the previous column's.
  return (
    <tr>
      {hasCheckbox && (
        <td>
          <LegacyCheckbox
            id="qa_notification_page_acknowledgeNotificationsTable__header_mobile"
            name="mobile_ack"
            aria-label="Acknowledge all"
            defaultChecked={hasCheckedAll}
            onChange={handleAcknowledgeAll}
          />
        </td>
      )}
      <td colSpan={hasCheckbox ? 4 : 12}>
        <Menu id="mobileSort__menu" anchor="right" content={summary}>
          {columns.map((column) => (
            <MenuItem
              key={column.name}
              id={`mobileSort__${column.name}`}
              onClick={() => column.sortAction?.(nextOrder(column === sorted ? sortOrder : undefined))}
            >
              {column.label}
              {column === sorted && arrow}
            </MenuItem>
          ))}
        </Menu>
      </td>
    </tr>
  );
}

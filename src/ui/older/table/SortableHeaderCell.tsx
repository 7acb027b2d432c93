/*
 * Draws one heading cell of a table and, where the column has a `sortAction`, turns a press on it
 * into a new sort order. The current order comes in as a prop and is not kept here: a press works
 * out the next one, hands it to `onSort` and then to the column's `sortAction`. A column that is
 * not sorted gets no order, so its first press asks for "asc".
 */
import ArrowDropDownIcon from "@mui/icons-material/ArrowDropDown";
import ArrowDropUpIcon from "@mui/icons-material/ArrowDropUp";
import InfoOutlinedIcon from "@mui/icons-material/InfoOutlined";
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import { useState } from "react";
import { Explanation } from "../../text/Explanation";
import { cellStyle } from "./TableRow";
import { nextOrder, type SortOrder, type TableColumn } from "./tableModel";

type Props = {
  column: TableColumn;
  /** Set on the sorted column only. */
  order?: SortOrder;
  onSort: (order: SortOrder) => void;
};

export function SortableHeaderCell({ column, order, onSort }: Props) {
  const { id, className, label, width = "initial", sortAction, actionable, tooltip, tooltipAlign = "right" } = column;
  // Colours the label together with `order`: a sort that came from storage or props leaves the
  // label plain until this heading is pressed, and the colour goes when another column takes the
  // sort.
  const [wasPressed, setWasPressed] = useState(false);
  const Arrow = order === "desc" ? ArrowDropUpIcon : ArrowDropDownIcon;

  // `onSort` goes first because the table may store the new sort in it, and a `sortAction` may
  // read that. Both get the same value, as `order` is this render's: from "asc", both receive
  // "desc".
  function sort() {
    setWasPressed(true);
    onSort(nextOrder(order));
    sortAction?.(nextOrder(order));
  }

  return (
    <th
      id={id}
      className={className}
      scope="col"
      aria-sort={sortAction && order && (order === "asc" ? "ascending" : "descending")}
      style={{
        ...cellStyle(column),
        width,
        cursor: sortAction || actionable ? "pointer" : undefined,
        pointerEvents: sortAction || actionable || tooltip ? undefined : "none",
      }}
      // The whole cell takes the press; the button inside gives the keyboard a way to it.
      onClick={sortAction && sort}
    >
      <Box sx={{ display: "inline-flex", alignItems: "center", gap: 1, verticalAlign: "middle" }}>
        {sortAction ? (
          <ButtonBase
            disableRipple
            sx={{
              font: "inherit",
              // Browsers give a button its own, and the heading would differ from its neighbours.
              textTransform: "inherit",
              letterSpacing: "inherit",
              color: wasPressed && order ? "primary.main" : "inherit",
            }}
          >
            {label}
            <Arrow color="primary" fontSize="small" />
          </ButtonBase>
        ) : (
          label
        )}
        {tooltip && (
          <Explanation title={tooltip} placement={tooltipAlign}>
            <InfoOutlinedIcon fontSize="small" tabIndex={0} role="img" aria-hidden={false} />
          </Explanation>
        )}
      </Box>
    </th>
  );
}

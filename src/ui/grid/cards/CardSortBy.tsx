/*
 * Lets the user sort cards, which have no column headers to press, by a field and a direction.
 * Both controls work out their state from the first entry of `sortModel` and send a whole new
 * model of one entry through `onChange`. Nothing is stored here, so the display changes when the
 * parent passes the new model back.
 */
import SwapVert from "@mui/icons-material/SwapVert";
import Box from "@mui/material/Box";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import ToggleButton from "@mui/material/ToggleButton";
import ToggleButtonGroup from "@mui/material/ToggleButtonGroup";
import { FOOTER_CARD_FIELD, type GridColumn, getTitle, isSortable } from "../GridColumn";
import type { GridSortModel } from "../GridState";

type Props<Row> = { columns: GridColumn<Row>[]; sortModel: GridSortModel; onChange?(model: GridSortModel): void };

export function CardSortBy<Row>({ columns, sortModel: [order], onChange }: Props<Row>) {
  // The column sorted by now stays in the list even if it is hidden or not sortable, because the
  // select needs an option that matches its value.
  const sortable = columns.filter(
    (column) => column.field === order?.field || (isSortable(column) && !column.hide && column.field !== FOOTER_CARD_FIELD),
  );
  // Without a usable order the first sortable column is shown as ascending, though nothing is
  // reported until the user acts. With an empty model and the columns name and date, the select
  // shows name, and the button sends name with "desc".
  const { field, sort } = sortable.some((column) => column.field === order?.field)
    ? order
    : { field: sortable[0]?.field ?? "", sort: "asc" as const };
  // The button carries the direction a press leads to, not the present one.
  const reversed = sort === "asc" ? "desc" : "asc";

  return (
    <Box sx={{ display: "flex", gap: 1, flex: "0 1 200px", minWidth: 0 }}>
      <TextField select name="field" label="Sort By" value={field} onChange={({ target }) => onChange?.([{ field: target.value, sort }])}>
        {sortable.map((column) => (
          <MenuItem key={column.field} value={column.field}>
            {getTitle(column)}
          </MenuItem>
        ))}
      </TextField>
      <ToggleButtonGroup size="small" aria-label="sort direction">
        <ToggleButton name="sort" value={reversed} aria-label={reversed} onClick={() => onChange?.([{ field, sort: reversed }])}>
          <SwapVert fontSize="small" />
        </ToggleButton>
      </ToggleButtonGroup>
    </Box>
  );
}

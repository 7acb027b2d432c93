/*
 * Draws a controlled text, number or select field for one cell and hands each change to the
 * caller, holding no value itself.
 */
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { type GridColumn, getTitle } from "../GridColumn";

type Props<Row> = { column: GridColumn<Row>; value: unknown; onChange(value: unknown): void };

/** The field of an editable column that has no `renderEditCell`. */
export function EditField<Row>({ column, value, onChange }: Props<Row>) {
  // Number columns report numbers, except that an emptied field reports the empty string:
  // `Number("")` would be 0 and turn a cleared cell into a zero.
  const isNumber = column.type === "number";
  return (
    <TextField
      variant="standard"
      type={isNumber ? "number" : "text"}
      select={Boolean(column.valueOptions)}
      value={value ?? ""}
      onChange={({ target }) => onChange(isNumber && target.value !== "" ? Number(target.value) : target.value)}
      slotProps={{ htmlInput: { "aria-label": getTitle(column) } }}
    >
      {column.valueOptions?.map((option) => (
        <MenuItem key={option} value={option}>
          {option}
        </MenuItem>
      ))}
    </TextField>
  );
}

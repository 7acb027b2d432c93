/*
 * A controlled select over `accessDurations` that shows the label but hands the parent the id, for
 * example "48h" for "48 Hours", the same string that the access request sends.
 */
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { accessDurations } from "./cameraAccess";

export function DurationSelect({ label, value, onChange }: { label: string; value: string; onChange(duration: string): void }) {
  return (
    <TextField select id="duration-select" label={label} value={value} onChange={(event) => onChange(event.target.value)}>
      {accessDurations.map(({ id, label }) => (
        <MenuItem key={id} value={id}>
          {label}
        </MenuItem>
      ))}
    </TextField>
  );
}

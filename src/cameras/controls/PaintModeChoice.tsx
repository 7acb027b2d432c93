/*
 * Two radio buttons that switch between adding and erasing; the parent holds the mode, so a click
 * only reports through `onChange` and the mark moves when the new `value` comes back.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";

export type PaintMode = "add" | "erase";

type Props = { labels: Record<PaintMode, string>; value: PaintMode; onChange(mode: PaintMode): void };

export function PaintModeChoice({ labels, value, onChange }: Props) {
  return (
    <RadioGroup row aria-label="Paint mode" value={value} onChange={(_event, mode) => onChange(mode as PaintMode)}>
      <FormControlLabel value="add" label={labels.add} control={<Radio />} />
      <FormControlLabel value="erase" label={labels.erase} control={<Radio />} />
    </RadioGroup>
  );
}

/*
 * A labelled number box for a frequency in Hz, with two layers of state: the last accepted
 * frequency and the text being typed. Typing touches the text alone. Leaving the box checks it,
 * then either accepts and reports the number or brings the accepted one back.
 */
import InputAdornment from "@mui/material/InputAdornment";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useId } from "react";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import type { FrequencyLimits } from "./eqAxes";

type Props = { value: number; onChange(hz: number): void; disabled?: boolean; frequencyLimits?: FrequencyLimits };

/** Commits when it is left; what is no whole number within the limits is taken back. It starts over when `value` changes. */
export function FrequencyField({ value, onChange, disabled = false, frequencyLimits = { min: 20, max: 20_000 } }: Props) {
  const id = useId();
  // Keeps an accepted number in the box even before the owner passes it back as `value`.
  const [committed, setCommitted] = useFollowingState(value);
  const [text, setText] = useFollowingState(String(committed));
  const { min, max } = frequencyLimits;

  function commit() {
    const hz = Number.parseFloat(text);
    // An empty text parses to NaN, which is no integer, so it is turned away here along with 100.5
    // and, under the default limits, 10.
    if (!Number.isInteger(hz) || hz < min || hz > max) return setText(String(committed));
    setCommitted(hz);
    onChange(hz);
  }

  return (
    <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", gap: 2 }}>
      <Typography component="label" htmlFor={id} variant="caption">
        Frequency
      </Typography>
      <TextField
        id={id}
        type="number"
        size="small"
        value={text}
        disabled={disabled}
        onChange={(event) => setText(event.target.value)}
        onBlur={commit}
        slotProps={{ htmlInput: { min, max, step: 1 }, input: { endAdornment: <InputAdornment position="end">Hz</InputAdornment> } }}
        sx={{ width: "8.5rem" }}
      />
    </Stack>
  );
}

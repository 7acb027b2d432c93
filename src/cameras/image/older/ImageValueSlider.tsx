/*
 * Shows a labelled slider that keeps its own position while it is moved and hands the number to
 * onChange once the movement is over.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { QUIET_MS } from "~/device-page/controls/SliderRow";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { BaseSlider } from "~/ui/touch/BaseSlider";

type Props = { label: string; max?: number; value?: number; onChange(value: number): void };

/** Dragging moves only the slider; the release is reported, and what arrow keys come to rest at. */
export function ImageValueSlider({ label, max = 100, value = 0, onChange }: Props) {
  const [position, setPosition] = useFollowingState(Number(value));
  // Keyboard events have a repeat property and pointer events do not, which is how the commit
  // handler tells arrow keys, reported later, from a release, reported now.
  const report = useWaitingReport(onChange, QUIET_MS);
  // The set drops a doubled mark at either end: position 40 of 100 gives 0, 40 and 100, position 0
  // gives just 0 and 100.
  const marks = [...new Set([0, position, max])].map((mark) => ({ value: mark, label: String(mark) }));

  return (
    <Box sx={{ boxSizing: "border-box", width: "100%", px: 3, py: 0.5 }}>
      <Typography variant="body2">{label}</Typography>
      <BaseSlider
        aria-label={label}
        size="small"
        track={false}
        max={max}
        marks={marks}
        value={position}
        onChange={(_event, next) => {
          // A new movement makes the waiting value outdated, so it is dropped before it can be
          // reported.
          report.cancel();
          setPosition(next);
        }}
        onChangeCommitted={(event, next) => ("repeat" in event ? report.later : report.now)(next)}
      />
    </Box>
  );
}

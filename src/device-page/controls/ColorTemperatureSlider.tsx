/*
 * Pairs a slider with a number box for one temperature, and can show a sample of its colour. The
 * box's raw text is the shared state: the slider stands at that text clamped to the range, while
 * the sample is computed from the unclamped text. A drag rewrites the text alone; `onChange` hears
 * the value on release, on Enter or on leaving the box, and after arrow keys once they have been
 * quiet.
 */
import Box from "@mui/material/Box";
import TextField from "@mui/material/TextField";
import { useId } from "react";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { colorOfTemperature } from "./colorTemperature";
import { numberBoxStyle, QUIET_MS, type SliderOptions, SliderRow } from "./SliderRow";
import { numberInRange, sliderRange } from "./sliderRange";

export type ColorTemperatureSliderProps = SliderOptions & {
  /** Shows a sample of the light's colour. */
  renderTemperature?: boolean;
};

export function ColorTemperatureSlider({ value, onChange, renderTemperature, loading, disabled, ...options }: ColorTemperatureSliderProps) {
  const labelId = useId();
  // A null or missing value becomes empty text, which puts the slider at the lower end.
  const [text, setText] = useFollowingState(String(value ?? ""));
  const range = sliderRange(options);
  // From 2700 to 6500, the text "9000" gives 6500 and "" gives 2700.
  const kelvin = numberInRange(text, range);
  const isDisabled = disabled || loading;

  const report = useWaitingReport((next: number) => {
    // Writes the clamped number back, so a typed 9000 turns into the 6500 that is sent.
    setText(String(next));
    onChange?.(next);
  }, QUIET_MS);

  // Firefox takes a second decimal point, and gives no text for what it can't read. That is no emptied field.
  const send = ({ validity }: Pick<HTMLInputElement, "validity">) =>
    validity.badInput ? setText(String(value ?? "")) : report.now(kelvin);

  return (
    <SliderRow
      {...options}
      labelId={labelId}
      value={kelvin}
      disabled={isDisabled}
      onSlide={(next) => {
        // Without this, a number still waiting from the arrow keys could go out in the middle of a
        // newer drag.
        report.cancel();
        setText(String(next));
      }}
      onRelease={(next, isByKey) => (isByKey ? report.later : report.now)(next)}
    >
      <TextField
        type="number"
        value={text}
        disabled={isDisabled}
        onChange={(event) => setText(event.target.value)}
        onBlur={({ target }) => send(target)}
        onKeyDown={({ key, target }) => key === "Enter" && send(target as HTMLInputElement)}
        slotProps={{ htmlInput: { "aria-labelledby": labelId, step: options.step, min: range.lower, max: range.upper } }}
        sx={numberBoxStyle}
      />
      <Box sx={{ flexShrink: 0, width: 40, height: 40 }}>
        {renderTemperature && (
          <Box
            role="img"
            aria-label="Color sample"
            style={{ backgroundColor: colorOfTemperature(Number(text)) }}
            sx={{ height: "100%", boxSizing: "border-box", border: 1, borderColor: "divider", borderRadius: 1 }}
          />
        )}
      </Box>
    </SliderRow>
  );
}

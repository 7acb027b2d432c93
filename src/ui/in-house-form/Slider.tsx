/*
 * Puts optional step buttons, an outlined label and a debounced report around `BaseSlider`. Drags,
 * releases and button presses all end in `change`, which tells the caller the new value and then
 * starts the wait for `onChangeDebounce`. The value itself lives with the caller: nothing moves
 * until a new `value` comes back.
 */
import AddIcon from "@mui/icons-material/Add";
import RemoveIcon from "@mui/icons-material/Remove";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { styled } from "@mui/material/styles";
import { type ReactNode, useEffect, useId, useRef, useState } from "react";
import { useWaitingReport } from "../fields/useWaitingReport";
import { BaseSlider, type BaseSliderProps } from "../touch/BaseSlider";

const MIN_WIDTH_FOR_BUTTONS_PX = 300;

export type SliderProps = Omit<BaseSliderProps, "onChange" | "onChangeCommitted" | "step" | "value"> & {
  /**
   * When it is missing, an enabled slider stands at `min`, while a disabled one hands the gap on
   * to `BaseSlider`.
   */
  value?: number;
  step?: number;
  label?: ReactNode;
  /** Without it, dragging does nothing. */
  onChange?: (value: number) => void;
  /** Called on release, and with `onChange` on every move as well. */
  onChangeCommitted?: (value: number) => void;
  /** Called once the changes have stopped for `debounceTime`, or when the slider leaves the screen before that. */
  onChangeDebounce?: () => void;
  /**
   * In milliseconds.
   */
  debounceTime?: number;
  /**
   * Changes only the bubble's text, as in "75%"; the callbacks still get the plain number.
   */
  appendPercentage?: boolean;
  displayButtons?: boolean;
};

export function Slider({
  min = 1,
  max = 99,
  step = 10,
  value: known,
  disabled = false,
  label,
  id,
  onChange,
  onChangeCommitted,
  onChangeDebounce,
  debounceTime = 1000,
  appendPercentage,
  displayButtons,
  slotProps,
  ...props
}: SliderProps) {
  const value = known ?? min;
  const ownId = useId();
  // The label's `htmlFor` and the input must share this id. The generated one keeps several
  // sliders on a page apart.
  const inputId = id ?? ownId;
  const row = useRef<HTMLDivElement>(null);
  const [hasRoom, setHasRoom] = useState(true);
  // The report carries no value: the caller's callback reads its own state, so it has to be the
  // one from the latest render.
  const settled = useWaitingReport(() => onChangeDebounce?.(), debounceTime);

  useEffect(() => {
    if (!displayButtons) return;
    const measure = () => setHasRoom((row.current?.clientWidth ?? 0) >= MIN_WIDTH_FOR_BUTTONS_PX);
    window.addEventListener("resize", measure);
    return () => window.removeEventListener("resize", measure);
  }, [displayButtons]);

  // With both callbacks given, a release repeats the last value to each of them, so they must bear
  // being told the same number twice.
  function change(next: number) {
    onChange?.(next);
    onChangeCommitted?.(next);
    settled.later();
  }

  // The bounds are applied after the step, so an uneven last step still lands on the bound: 95 +
  // 10 becomes 99, and 5 - 10 becomes 1.
  function stepButton(name: "Decrease" | "Increase", icon: ReactNode, distance: number, isAtBound: boolean) {
    if (!displayButtons || !hasRoom) return null;
    return (
      <IconButton
        aria-label={name}
        data-testid={`slider-${name.toLowerCase()}`}
        size="small"
        color="primary"
        disabled={disabled || isAtBound}
        onClick={() => change(Math.min(max, Math.max(min, value + distance)))}
      >
        {icon}
      </IconButton>
    );
  }

  // A handler is passed on only if its callback exists, so without either one a drag never gets to
  // `change` and starts no wait. The remaining props come last, so a caller's own `marks` or
  // `size` wins.
  const controls = (
    <Stack ref={row} direction="row" sx={{ alignItems: "center", gap: 3, width: "100%" }}>
      {stepButton("Decrease", <RemoveIcon fontSize="small" />, -step, value <= min)}
      <BaseSlider
        {...{ min, max, step, disabled }}
        value={disabled ? known : value}
        marks
        size={label ? "small" : "medium"}
        valueLabelDisplay="auto"
        valueLabelFormat={(number) => (appendPercentage ? `${number}%` : number)}
        onChange={onChange && ((_, next) => change(next))}
        onChangeCommitted={onChangeCommitted && ((_, next) => change(next))}
        slotProps={{ ...slotProps, input: { id: inputId, ...slotProps?.input } }}
        {...props}
      />
      {stepButton("Increase", <AddIcon fontSize="small" />, step, value >= max)}
    </Stack>
  );
  if (!label) return <Box>{controls}</Box>;

  return (
    <Frame>
      <Outline>
        <legend>
          <label htmlFor={inputId} data-testid="slider-label">
            {label}
          </label>
        </legend>
      </Outline>
      {controls}
    </Frame>
  );
}

/**
 * `Outline` is placed against this box, hence the relative position.
 */
const Frame = styled("div")({ position: "relative", display: "flex", alignItems: "center", height: 40, padding: "0 14px" });

/**
 * A fieldset, because the browser interrupts its border for the legend. That border runs through
 * the middle of the 12px legend line, so starting 6px higher brings it level with the frame's top
 * edge.
 */
const Outline = styled("fieldset")(({ theme: { palette, shape, typography } }) => ({
  position: "absolute",
  inset: "-6px 0 0",
  minWidth: 0,
  margin: 0,
  padding: "0 8px",
  border: `1px solid ${palette.mode === "dark" ? "rgba(255, 255, 255, 0.23)" : "rgba(0, 0, 0, 0.23)"}`,
  borderRadius: shape.borderRadius,
  "& legend": { ...typography.body1, padding: "0 5px", fontSize: "0.75rem", lineHeight: "12px", color: palette.text.secondary },
}));

import Box from "@mui/material/Box";
import Typography, { type TypographyProps } from "@mui/material/Typography";
import type { ReactNode } from "react";
import { BaseSlider, type BaseSliderProps } from "~/ui/touch/BaseSlider";
import { endMarks, sliderRange } from "./sliderRange";

/** What all widget sliders take; options they don't know go to the slider element. */
export type SliderOptions = Omit<BaseSliderProps, "onChange" | "onChangeCommitted" | "value" | "step"> & {
  label?: string;
  /** The label's text style. */
  variant?: TypographyProps["variant"];
  value?: number | string | null;
  step?: number;
  loading?: boolean;
  onChange?: (value: number) => void;
  "data-testid"?: string;
};

type Props = Omit<SliderOptions, "onChange" | "loading" | "value"> & {
  labelId: string;
  value: number | undefined;
  onSlide: (value: number) => void;
  /** An arrow key is a release at each of its steps. */
  onRelease?: (value: number, isByKey: boolean) => void;
  /** What stands to the right of the slider. */
  children: ReactNode;
};

/** For typed numbers and arrow keys: what they come to rest at is reported after a second. */
export const QUIET_MS = 1000;

export const numberBoxStyle = { flexShrink: 0, width: "6rem" };

export function SliderRow({ label = "", labelId, variant = "caption", onSlide, onRelease, children, ...sliderProps }: Props) {
  const range = sliderRange(sliderProps);
  // A range of one value has no length on which a thumb could be placed.
  const isFixed = range.lower === range.upper;
  return (
    <Box sx={{ width: "100%" }}>
      <Typography id={labelId} component="div" variant={variant}>
        {label}
      </Typography>
      <Box sx={{ display: "flex", alignItems: "flex-start", gap: 2 }}>
        {/* The marks' labels are centred on the track's ends and need room beyond them. */}
        <Box sx={{ flex: 1, minWidth: 0, px: 4, pt: 0.75, "@media (pointer: coarse)": { pt: 0 } }}>
          <BaseSlider
            aria-labelledby={labelId}
            {...sliderProps}
            valueLabelDisplay={sliderProps.valueLabelDisplay ?? "auto"}
            disabled={sliderProps.disabled || isFixed}
            min={range.lower}
            max={isFixed ? range.upper + 1 : range.upper}
            marks={sliderProps.marks ?? endMarks(range)}
            onChange={(_, value) => onSlide(value)}
            onChangeCommitted={(event, value) => onRelease?.(value, "repeat" in event)}
          />
        </Box>
        {children}
      </Box>
    </Box>
  );
}

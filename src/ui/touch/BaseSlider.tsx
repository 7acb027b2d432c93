// biome-ignore lint/style/noRestrictedImports: this is what stands in front of it
import Slider, { type SliderProps } from "@mui/material/Slider";
import { type PointerEvent as ReactPointerEvent, useRef } from "react";
import { sxList } from "../theme/sxList";
import { yieldToScroll } from "./yieldToScroll";

export type BaseSliderProps = Omit<SliderProps<"span", object, number>, "ref" | "value" | "valueLabelFormat"> & {
  /** Nothing while it isn't known: a thumb at the lower end would claim that value. */
  value: number | undefined;
  valueLabelFormat?: (value: number) => string | number;
};

const yieldOnItsTrack = (track: HTMLElement | null) => (track ? yieldToScroll(track) : undefined);
// Safari selects the texts at its ends while a mouse drags.
const unselectable = { userSelect: "none" };
const railAlone = { "& .MuiSlider-thumb, & .MuiSlider-track": { visibility: "hidden" } };

/** The slider below all others: a page can be scrolled over it, and what it says is what it shows. */
export function BaseSlider({
  value: known,
  valueLabelFormat = (shown) => shown,
  onChange,
  onChangeCommitted,
  sx,
  ...props
}: BaseSliderProps) {
  const value = known ?? props.min ?? 0;
  const drag = useRef({ from: value, isCancelled: false });

  // The phone has taken the finger for itself, as its gesture for Back does. The slider beneath would wait for ever.
  function cancel({ nativeEvent: { pointerId, clientX, clientY }, currentTarget }: ReactPointerEvent) {
    drag.current.isCancelled = true;
    currentTarget.dispatchEvent(new PointerEvent("pointerup", { pointerId, clientX, clientY, bubbles: true }));
    drag.current.isCancelled = false;
  }

  return (
    <Slider
      ref={yieldOnItsTrack}
      getAriaValueText={(spoken) => String(valueLabelFormat(spoken))}
      {...props}
      sx={sxList(unselectable, known === undefined && railAlone, sx)}
      value={value}
      valueLabelFormat={valueLabelFormat}
      onPointerDown={(event) => {
        if (!event.defaultPrevented) drag.current.from = value;
      }}
      onPointerCancel={cancel}
      onChange={onChange}
      onChangeCommitted={(event, next) => {
        if (drag.current.isCancelled) onChange?.(event as Event, drag.current.from, 0);
        else onChangeCommitted?.(event, next);
      }}
    />
  );
}

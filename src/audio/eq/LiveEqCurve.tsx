import Stack from "@mui/material/Stack";
import { createContext, type ReactNode, use, useState } from "react";
import { numberInRange, sliderRange } from "~/device-page/controls/sliderRange";
import { WidgetSlider, type WidgetSliderProps } from "~/device-page/controls/WidgetSlider";
import { EqCurve } from "./EqCurve";
import type { EqXAxis } from "./eqAxes";
import { type EqBand, toEqCurveItems } from "./eqResponse";

type Drag = { index: number; field: "q" | "gain"; value: number };

const DragContext = createContext<(drag: Drag | undefined) => void>(() => {});

type Props = { bands: EqBand[]; xaxis: EqXAxis; children: ReactNode };

/** The curve of `bands` above their editors. It follows a `BandSlider` while that is dragged, and no editor is redrawn for it. */
export function LiveEqCurve({ bands, xaxis, children }: Props) {
  const [drag, setDrag] = useState<Drag>();
  const shown = bands.map((band) => (band.index === drag?.index ? { ...band, [drag.field]: drag.value } : band));
  return (
    <Stack spacing={3}>
      <EqCurve items={toEqCurveItems(shown)} graphOptions={{ xaxis }} />
      <DragContext value={setDrag}>{children}</DragContext>
    </Stack>
  );
}

type SliderProps = WidgetSliderProps & { band: EqBand; field: Drag["field"]; onChange(value: number): void };

/** Reports a changed value when the drag ends or the number is committed. */
export function BandSlider({ band, field, onChange, ...options }: SliderProps) {
  const showDrag = use(DragContext);
  const shown = numberInRange(String(band[field]), sliderRange(options));

  // Leaving the number box commits what it shows, which for a value outside the range is the nearest end.
  function commit(value: number) {
    showDrag(undefined);
    if (value !== shown) onChange(value);
  }

  return (
    <WidgetSlider {...options} value={band[field]} onSlide={(value) => showDrag({ index: band.index, field, value })} onChange={commit} />
  );
}

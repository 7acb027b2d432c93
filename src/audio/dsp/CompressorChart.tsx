/*
 * Draws the compressor's curve on a canvas with Chart.js. One effect makes the chart and destroys
 * it when the palette changes or the component goes; a second one puts the points in. The chart
 * itself is kept as state, which is what makes the second effect run again for a new chart.
 */
import Box from "@mui/material/Box";
import { type Palette, useTheme } from "@mui/material/styles";
import type { ChartConfiguration } from "chart.js";
import { useEffect, useRef, useState } from "react";
import { Chart } from "~/ui/charts/Chart";
import { FLOOR_DB } from "./compressor";

type Point = { x: number; y: number };

const ASPECT_RATIO = 1.1;

function chartConfig(palette: Palette): ChartConfiguration<"line", Point[]> {
  // Both axes share one scale from the floor to 0 dB, so a level that passes unchanged lies on the
  // diagonal.
  const axis = {
    type: "linear",
    min: FLOOR_DB,
    max: 0,
    grid: { color: palette.divider },
    ticks: {
      stepSize: 6,
      autoSkip: false,
      font: { size: 10 },
      color: palette.text.secondary,
      callback: (level: string | number) => `${level}dB`,
    },
  } as const;
  // The dataset starts empty because the points come from the second effect; taking them in here
  // would mean a new chart for each change.
  return {
    type: "line",
    data: { datasets: [{ data: [], borderColor: palette.primary.main, borderWidth: 2, pointRadius: 0, fill: false }] },
    options: {
      animation: false,
      aspectRatio: ASPECT_RATIO,
      plugins: { legend: { display: false } },
      scales: { x: { ...axis, position: "bottom" }, y: axis },
    },
  };
}

/** Unlike `WidgetChart`, it keeps its chart and exchanges only the points, so that it can follow a slider without flicker. */
export function CompressorChart({ points }: { points: Point[] }) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const [chart, setChart] = useState<Chart<"line", Point[]>>();
  const { palette } = useTheme();

  useEffect(() => {
    const context = canvas.current?.getContext("2d");
    if (!context) return;
    const made = new Chart(context, chartConfig(palette));
    setChart(made);
    // Chart.js refuses a canvas that another chart still holds, so the old one must go before the
    // next is made.
    return () => made.destroy();
  }, [palette]);

  useEffect(() => {
    // A destroyed chart has no context.
    if (!chart?.ctx) return;
    chart.data.datasets[0].data = points;
    chart.update();
  }, [chart, points]);

  return (
    <Box sx={{ position: "relative", maxWidth: 640, mx: "auto", aspectRatio: ASPECT_RATIO }}>
      <canvas ref={canvas} role="img" aria-label="Compressor output level against input level" />
    </Box>
  );
}

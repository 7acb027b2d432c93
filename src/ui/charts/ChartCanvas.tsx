import Box from "@mui/material/Box";
import { type SxProps, type Theme, useTheme } from "@mui/material/styles";
import type { ChartConfiguration } from "chart.js";
import zoomPlugin from "chartjs-plugin-zoom";
import { type RefObject, useEffect, useRef } from "react";
import { sxList } from "../theme/sxList";
import { Chart } from "./Chart";

export type ZoomableChart = { resetZoom(): void };

type Props = {
  /** A new record builds the chart anew and forgets its zoom: keep its identity. */
  chartConfig: ChartConfiguration<"line">;
  chartRef: RefObject<ZoomableChart | null>;
  /** What the chart shows, for those who cannot see it. */
  label: string;
  sx?: SxProps<Theme>;
};

const kitColors = {
  dark: { color: "#CFD8DC", borderColor: "rgba(207, 216, 220, .1)" },
  light: { color: "black", borderColor: "rgba(0, 0, 0, .4)" },
};

/** A chart that pans and zooms. It brings the large library with it: import this file lazily only. */
export function ChartCanvas({ chartConfig, chartRef, label, sx }: Props) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const { mode } = useTheme().palette;

  useEffect(() => {
    if (!canvas.current) return;
    Object.assign(Chart.defaults, kitColors[mode]);
    const { type, data, options } = chartConfig;
    // With `responsive`, the library itself keeps a resize observer on the box.
    const chart = new Chart(canvas.current, {
      type,
      data: { ...data },
      options: { maintainAspectRatio: false, ...options, responsive: true },
      plugins: [zoomPlugin],
    });
    chartRef.current = chart;
    return () => {
      chartRef.current = null;
      chart.destroy();
    };
  }, [chartConfig, chartRef, mode]);

  return (
    <Box sx={sxList({ position: "relative", overflow: "hidden" }, sx)}>
      <canvas ref={canvas} role="img" aria-label={label} />
    </Box>
  );
}

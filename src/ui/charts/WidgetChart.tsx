import Box from "@mui/material/Box";
import { useTheme } from "@mui/material/styles";
import type { ChartConfiguration } from "chart.js";
import { useEffect, useRef } from "react";
import { ReadFailure } from "../feedback/ReadFailure";
import { useLoadedModule } from "../routing/useLoadedModule";

export type ChartPoint = { x: Date | string | number; y: number | string | null };

export type ChartConfig = ChartConfiguration<"line", ChartPoint[]> & {
  /** "scroll": on a narrow screen the chart keeps a readable width and scrolls sideways. */
  xOverflow?: "scroll";
};

type Props = {
  /** A new record draws the chart anew and shows again the series that the user hid: keep its identity. */
  chartConfig: ChartConfig | ChartConfiguration<"doughnut">;
  /** What the chart shows, for those who cannot see it. */
  label?: string;
  height?: number;
};

const loadLibrary = () => import("./Chart");

export function WidgetChart({ chartConfig, label = "Chart", height = 320 }: Props) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const { palette } = useTheme();
  const library = useLoadedModule(loadLibrary);
  const Chart = library.status === "loaded" ? library.module.Chart : undefined;

  useEffect(() => {
    if (!Chart || !canvas.current) return;
    Chart.defaults.color = palette.text.secondary;
    Chart.defaults.borderColor = palette.divider;
    // For a series without a colour; the library's own is a black too faint for the dark theme.
    const seriesColors = { borderColor: palette.primary.main, backgroundColor: palette.primary.main };
    Chart.defaults.set("elements", { line: seriesColors, point: seriesColors });
    // The library writes into the record that it is given.
    const { type, data, options, plugins } = chartConfig as ChartConfiguration;
    const chart = new Chart(canvas.current, { type, data: { ...data }, options: { ...options }, plugins });
    return () => chart.destroy();
  }, [Chart, chartConfig, palette]);

  const scrolls = "xOverflow" in chartConfig && chartConfig.xOverflow === "scroll";
  return (
    <Box tabIndex={scrolls ? 0 : undefined} sx={{ overflowX: scrolls ? "auto" : "hidden" }}>
      {library.status === "failed" && <ReadFailure text="The chart could not be loaded." onReload={library.reload} />}
      <Box sx={{ position: "relative", height, minWidth: scrolls ? 600 : 0 }}>
        <canvas ref={canvas} role="img" aria-label={label} />
      </Box>
    </Box>
  );
}

import Box from "@mui/material/Box";
import { useTheme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ChartConfiguration } from "chart.js";
import { useEffect, useRef, useState } from "react";
import { UNEXPECTED_ERROR_TEXT } from "~/services/failure";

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

export function WidgetChart({ chartConfig, label = "Chart", height = 320 }: Props) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const { palette } = useTheme();
  const [hasFailed, setHasFailed] = useState(false);

  useEffect(() => {
    let isWanted = true;
    let chart: { destroy(): void } | undefined;
    import("./Chart").then(
      ({ Chart }) => {
        if (!isWanted || !canvas.current) return;
        setHasFailed(false);
        Chart.defaults.color = palette.text.secondary;
        Chart.defaults.borderColor = palette.divider;
        // For a series without a colour; the library's own is a black too faint for the dark theme.
        const seriesColors = { borderColor: palette.primary.main, backgroundColor: palette.primary.main };
        Chart.defaults.set("elements", { line: seriesColors, point: seriesColors });
        // The library writes into the record that it is given.
        const { type, data, options, plugins } = chartConfig as ChartConfiguration;
        chart = new Chart(canvas.current, { type, data: { ...data }, options: { ...options }, plugins });
      },
      () => setHasFailed(true),
    );
    return () => {
      isWanted = false;
      chart?.destroy();
    };
  }, [chartConfig, palette]);

  const scrolls = "xOverflow" in chartConfig && chartConfig.xOverflow === "scroll";
  return (
    <Box tabIndex={scrolls ? 0 : undefined} sx={{ overflowX: scrolls ? "auto" : "hidden" }}>
      {hasFailed && <Typography role="alert">{UNEXPECTED_ERROR_TEXT}</Typography>}
      <Box sx={{ position: "relative", height, minWidth: scrolls ? 600 : 0 }}>
        <canvas ref={canvas} role="img" aria-label={label} />
      </Box>
    </Box>
  );
}

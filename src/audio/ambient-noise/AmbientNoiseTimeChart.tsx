/*
 * Shows noise readings over time in a zoomable canvas chart, with a title, a legend and a button
 * that undoes the zoom. The readings, the threshold and the screen size are turned into a chart
 * configuration, which ChartCanvas draws. The ref leads back to the drawn chart for the reset.
 */
import ZoomOutIcon from "@mui/icons-material/ZoomOut";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useMemo, useRef } from "react";
import { ChartCanvas, type ZoomableChart } from "~/ui/charts/ChartCanvas";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { AmbientNoiseLegend } from "./AmbientNoiseLegend";
import { DEFAULT_THRESHOLD_DB, type NoiseChartProps } from "./readings";
import { timeChartConfig } from "./timeChartConfig";

export function AmbientNoiseTimeChart({
  title = "Ambient Noise Level",
  threshold = DEFAULT_THRESHOLD_DB,
  points,
}: Omit<NoiseChartProps, "increment">) {
  const isPhone = useIsBelow("sm");
  const isBelowMedium = useIsBelow("md");
  // Null until a chart has been put here, in which case the reset button does nothing.
  const chart = useRef<ZoomableChart>(null);
  // Keeps the same configuration object until an input changes. The empty list for missing points
  // is made inside the callback, since a new array among the dependencies would defeat the memo at
  // each render.
  const chartConfig = useMemo(
    () => timeChartConfig({ points: points ?? [], threshold, isPhone, isBelowMedium }),
    [points, threshold, isPhone, isBelowMedium],
  );

  return (
    <Stack sx={{ gap: 2, py: 3 }}>
      <Stack direction={{ xs: "column", sm: "row" }} sx={{ justifyContent: "space-between", gap: 1 }}>
        <Typography variant={isPhone ? "h5" : "h4"} component="h2">
          {title}
        </Typography>
        <AmbientNoiseLegend />
      </Stack>
      <ChartCanvas
        chartConfig={chartConfig}
        chartRef={chart}
        label={title}
        sx={{ height: { xs: 320, md: 420, xl: "65vh" }, touchAction: "pan-x pan-y" }}
      />
      <Button
        variant="outlined"
        startIcon={<ZoomOutIcon />}
        onClick={() => chart.current?.resetZoom()}
        sx={{ alignSelf: { sm: "flex-end" } }}
      >
        Reset View
      </Button>
    </Stack>
  );
}

/*
 * Draws noise readings as a plain SVG line chart with a dashed threshold line and a dot with hover
 * text for each reading. The readings are sorted, then a time range and a value range are derived
 * from them, and two small functions turn times and values into pixels. The width is measured from
 * the surrounding box and the height is fixed, so a resize leads to a new render with new
 * horizontal positions.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useTheme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { useLayoutEffect, useRef, useState } from "react";
import { AmbientNoiseLegend } from "../AmbientNoiseLegend";
import {
  buildTimeTicks,
  getHourAlignedRange,
  type NoiseChartProps,
  type Reading,
  sortReadingsByTime,
  timeOf,
  valueRange,
} from "../readings";
import { chartMargins, timeToX, valueToY } from "./svgScale";

const HEIGHT = 400;
const MAX_TIME_LABELS = 21;
/**
 * Pixels set aside for one label, used to work out how many fit side by side.
 */
const TIME_LABEL_WIDTH = 44;

/**
 * Both formatters use UTC because the readings arrive already shifted to the site's clock.
 * Formatting in the viewer's zone would shift them a second time.
 */
const dayFormat = new Intl.DateTimeFormat("en-GB", { day: "numeric", month: "short", timeZone: "UTC" });
const momentFormat = new Intl.DateTimeFormat("en-GB", {
  day: "numeric",
  month: "short",
  hour: "2-digit",
  minute: "2-digit",
  hourCycle: "h23",
  timeZone: "UTC",
});

/**
 * A reading equal to the threshold counts as exceeding it, the same test that colours the dots.
 * The formatter puts a comma between date and time, which is taken out: "70 dB (5 Mar 14:30)".
 */
function hoverText(reading: Reading, threshold: number) {
  const text = `${reading.value} dB (${momentFormat.format(timeOf(reading)).replace(",", "")})`;
  return reading.value >= threshold ? `Threshold is exceeded - ${text}` : text;
}

/** Needs at least one reading. */
export function AmbientNoiseSvgChart({
  title = "Ambient Noise Level",
  increment = 30,
  threshold,
  points,
}: NoiseChartProps & { threshold: number; points: Reading[] }) {
  const { palette } = useTheme();
  const box = useRef<HTMLDivElement>(null);
  const [width, setWidth] = useState(0);

  // A layout effect measures before the browser paints, so the first drawing at width 0 is not
  // seen. Where ResizeObserver is missing, the first measurement stands.
  useLayoutEffect(() => {
    const element = box.current;
    if (!element) return;
    setWidth(element.clientWidth);
    if (typeof ResizeObserver === "undefined") return;
    const observer = new ResizeObserver(() => setWidth(element.clientWidth));
    observer.observe(element);
    return () => observer.disconnect();
  }, []);

  // The polyline joins points in array order, so unsorted readings would make the line run back
  // and forth.
  const readings = sortReadingsByTime(points);
  const times = getHourAlignedRange(readings);
  // Passing the threshold plus 10 keeps the threshold line within the chart even when all readings
  // lie far below it.
  const values = valueRange(readings, threshold + 10);
  const ticks = buildTimeTicks(times.minTime, times.maxTime, increment);
  const { left, right } = chartMargins;
  // Before the measurement the width is 0 and the quotient negative; the minimum of 1 keeps the
  // next division valid.
  const labelsThatFit = Math.max(1, Math.floor((width - left - right) / TIME_LABEL_WIDTH));
  // Rounded up so that the labels never outnumber the places. With 500 pixels between the margins
  // 11 labels fit, so 49 ticks give 49 / 11, rounded up to 5, and every fifth tick is labelled,
  // ten in all.
  const labelEvery = Math.ceil(ticks.length / Math.min(MAX_TIME_LABELS, labelsThatFit));
  const x = (time: number) => timeToX(time, times, width);
  const y = (value: number) => valueToY(value, values, HEIGHT);
  // Five evenly spaced levels from the top down. For a range of 45 to 80 they are 80, 71.25, 62.5,
  // 53.75 and 45; the lines stand at these exact values and just the captions are rounded.
  const gridLevels = [1, 0.75, 0.5, 0.25, 0].map((share) => values.lowest + (values.highest - values.lowest) * share);

  // SVG paints in document order, so the dots come last to lie on top of the line, the threshold
  // and the grid. A title inside a circle is what the browser shows on hover.
  return (
    <Box sx={{ py: 3 }}>
      <Stack direction="row" sx={{ justifyContent: "space-between", flexWrap: "wrap", gap: 2 }}>
        <Typography variant="h5">{title}</Typography>
        <AmbientNoiseLegend />
      </Stack>
      <Box ref={box} sx={{ height: HEIGHT }}>
        <svg role="img" aria-label={title} width="100%" height={HEIGHT} fontSize={11} fill={palette.text.secondary}>
          {gridLevels.map((level) => (
            <g key={level}>
              <line x1={left} x2={width - right} y1={y(level)} y2={y(level)} stroke={palette.divider} strokeDasharray="4 4" />
              <text x={left - 10} y={y(level)} textAnchor="end" dominantBaseline="middle">{`${Math.round(level)} dB`}</text>
            </g>
          ))}
          {ticks
            .filter((_, index) => index % labelEvery === 0)
            .map((tick) => (
              <text key={tick} x={x(Date.parse(tick))} y={HEIGHT - 5} textAnchor="middle">
                {dayFormat.format(Date.parse(tick))}
              </text>
            ))}
          <line
            x1={left}
            x2={width}
            y1={y(threshold)}
            y2={y(threshold)}
            stroke={palette.warning.main}
            strokeWidth={2}
            strokeDasharray="6 6"
          />
          <polyline
            points={readings.map((reading) => `${x(timeOf(reading))},${y(reading.value)}`).join(" ")}
            fill="none"
            stroke={palette.primary.main}
            strokeWidth={2}
          />
          {readings.map((reading) => (
            <circle
              key={reading.time}
              cx={x(timeOf(reading))}
              cy={y(reading.value)}
              r={4}
              stroke="white"
              fill={reading.value >= threshold ? palette.warning.main : palette.primary.main}
            >
              <title>{hoverText(reading, threshold)}</title>
            </circle>
          ))}
        </svg>
      </Box>
    </Box>
  );
}

/*
 * Turns readings and a threshold into a complete Chart.js line configuration with two datasets,
 * the measured line and a dashed threshold line. The points are sorted first, because the
 * hour-aligned range is taken from the first and the last of them. That range then bounds the time
 * axis, the threshold line and the zoom alike. Times are wall times held as UTC, so the labels are
 * formatted in UTC too.
 */
import type { ChartConfiguration } from "chart.js";
import dayjs from "dayjs";
import { browserWallTime } from "~/services/time-zones/siteClock";
import { ALERT_COLOR, getHourAlignedRange, MINUTE_MS, type Reading, sortReadingsByTime, timeOf, valueRange } from "./readings";

const lightBlue = (alpha: number) => `rgba(3,169,244,${alpha})`;

type Inputs = { points: Reading[]; threshold: number; isPhone: boolean; isBelowMedium: boolean };

export function timeChartConfig({ points, threshold, isPhone, isBelowMedium }: Inputs): ChartConfiguration<"line"> {
  // Sorting makes a copy, so the caller's array keeps its order. The line's data and its border
  // colours are both built from this copy, as Chart.js pairs them by index.
  const readings = sortReadingsByTime(points);
  const now = browserWallTime().valueOf();
  // Readings from 10:20 to 12:05 give an axis from 10:00 to 13:00. Without readings there is no
  // first time to align, so the axis shows the last 30 minutes.
  const { minTime, maxTime } = readings.length ? getHourAlignedRange(readings) : { minTime: now - 30 * MINUTE_MS, maxTime: now };
  // Readings between 42 and 75 dB with a threshold of 70 give 42 and 75, and so an axis from 37 to
  // 85. Without readings it runs from 50 to 80.
  const { lowest, highest } = valueRange(readings, threshold);
  const font = { size: isPhone ? 9 : 11 };
  const rotation = isPhone ? 45 : 0;
  const widerTickLimit = isBelowMedium ? 6 : 10;
  // UTC here keeps the wall times from being shifted a second time into the viewer's zone.
  const tickFormat = new Intl.DateTimeFormat(undefined, {
    month: isPhone ? "numeric" : "short",
    day: "numeric",
    hour: "numeric",
    minute: isPhone ? undefined : "2-digit",
    hour12: true,
    timeZone: "UTC",
  });

  // The readings have the lower `order`, which Chart.js draws on top of the threshold line. A
  // reading exactly at the threshold already gets the alert colour.
  return {
    type: "line",
    data: {
      datasets: [
        {
          label: "Ambient Noise Level",
          data: readings.map((reading) => ({ x: timeOf(reading), y: reading.value })),
          borderColor: lightBlue(1),
          borderWidth: 2,
          tension: 0.4,
          fill: false,
          spanGaps: true,
          pointRadius: 2,
          pointHoverRadius: 5,
          pointBorderColor: readings.map(({ value }) => (value >= threshold ? ALERT_COLOR : lightBlue(1))),
          pointBackgroundColor: lightBlue(0.2),
          order: 1,
        },
        {
          label: "Threshold",
          data: [minTime, maxTime].map((x) => ({ x, y: threshold })),
          borderColor: ALERT_COLOR,
          borderWidth: 2,
          borderDash: [6, 4],
          clip: false,
          fill: false,
          pointRadius: 0,
          pointHoverRadius: 0,
          order: 2,
        },
      ],
    },
    options: {
      animation: false,
      hover: { mode: isPhone ? "nearest" : "index", intersect: false },
      scales: {
        x: {
          type: "time",
          adapters: { date: { isWallTime: true } },
          min: minTime,
          max: maxTime,
          time: { unit: "hour", tooltipFormat: "MMM D, h:mm A" },
          ticks: {
            autoSkip: true,
            // Less, and the labels of a middling width run into one another.
            autoSkipPadding: 16,
            maxTicksLimit: isPhone ? 4 : widerTickLimit,
            minRotation: rotation,
            maxRotation: rotation,
            font,
            callback: (time) => tickFormat.format(Number(time)),
          },
        },
        y: {
          type: "linear",
          min: readings.length ? lowest - 5 : lowest,
          max: highest + 10,
          ticks: { stepSize: 5, maxTicksLimit: isPhone ? 5 : 8, font, callback: (value) => `${value} dB` },
        },
      },
      plugins: {
        legend: { display: false },
        tooltip: {
          mode: "index",
          intersect: false,
          displayColors: false,
          callbacks: {
            // The title comes from the first item alone, and there may be none. The time is read
            // as UTC for the same reason as the tick labels.
            title: ([item]) => dayjs.utc(item?.parsed.x).format("MMM D, YYYY h:mm A"),
            label: ({ parsed }) => ` ${parsed.y?.toFixed(1)} dB`,
          },
        },
        zoom: {
          // Beyond the readings there is nothing to see, and under an hour the axis has no label.
          limits: { x: { min: minTime, max: maxTime, minRange: 60 * MINUTE_MS } },
          pan: { enabled: true, mode: "x", modifierKey: isPhone ? undefined : "shift" },
          zoom: {
            mode: "x",
            pinch: { enabled: true },
            wheel: { enabled: !isPhone, modifierKey: "ctrl" },
            drag: { enabled: !isPhone, backgroundColor: lightBlue(0.15), borderColor: lightBlue(0.4), borderWidth: 1 },
          },
        },
      },
    },
  };
}

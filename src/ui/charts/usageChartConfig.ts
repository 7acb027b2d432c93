/*
 * Turns usage series into the configuration of a time-based line chart. Each point's time is first
 * converted to wall time in the given zone, and the date adapter is told whether that happened.
 * Position decides what a series means in the tooltip: the first two are megabytes, the next two
 * are counts.
 */
import { wallTimeIn } from "~/services/time-zones/siteClock";
import type { ChartConfig, ChartPoint } from "./WidgetChart";

export type UsageLine = { label: string; color?: string; data: ChartPoint[]; showLine?: boolean };

/** The third and fourth series: counts, which only the tooltip names. */
const COUNT_LABELS = ["Clients", "SSIDs Enabled"];
const FIRST_COUNT_INDEX = 2;

/**
 * Index 3 looks up position 1 and gives " SSIDs Enabled: 4" for the value 4. Indexes 0 and 1 look
 * up negative positions, find nothing and so fall to the megabyte form. The legend filter goes by
 * label text instead, so a count's label must match COUNT_LABELS exactly to stay out of the
 * legend.
 */
function tooltipLine(seriesIndex: number, value: string) {
  const count = COUNT_LABELS[seriesIndex - FIRST_COUNT_INDEX];
  return count ? ` ${count}: ${value}` : ` ${value}MB`;
}

/** Without a zone, days and times are the browser's. */
export function usageChartConfig(lines: UsageLine[], zoneName?: string): ChartConfig {
  // Uses the same function as the points below, so that the adapter's flag and the converted
  // values agree.
  const isWallTime = Boolean(wallTimeIn(zoneName));
  // Without a wall time, x passes through in whatever form it came; y is left as it is, null
  // included.
  const inZone = ({ x, y }: ChartPoint): ChartPoint => ({ x: wallTimeIn(zoneName, new Date(x).getTime())?.valueOf() ?? x, y });
  return {
    type: "line",
    xOverflow: "scroll",
    data: {
      datasets: lines.map(({ color, data, ...line }) => ({ ...line, data: data.map(inZone), borderColor: color, backgroundColor: color })),
    },
    options: {
      responsive: true,
      maintainAspectRatio: false,
      plugins: {
        legend: { align: "start", labels: { filter: ({ text }) => !COUNT_LABELS.includes(text) } },
        tooltip: {
          mode: "index",
          intersect: false,
          multiKeyBackground: "transparent",
          callbacks: { label: ({ datasetIndex, formattedValue }) => tooltipLine(datasetIndex, formattedValue) },
        },
      },
      scales: {
        x: {
          type: "time",
          adapters: { date: { isWallTime } },
          time: { unit: "day", displayFormats: { day: "dddd" }, tooltipFormat: "hh:mmA MMMM D YYYY" },
          title: { display: true, text: "Day" },
        },
        y: {
          stacked: true,
          // Steps such as 0.1 add up to 0.30000000000000004.
          ticks: { callback: (value) => `${Number(Number(value).toFixed(6))} MB` },
          title: { display: true, text: "Value" },
        },
      },
    },
  };
}

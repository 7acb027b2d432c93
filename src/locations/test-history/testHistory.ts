import dayjs from "dayjs";
import { browserZoneName, wallTimeIn } from "~/services/time-zones/siteClock";
import type { ChartConfig } from "~/ui/charts/WidgetChart";
import type { LatencyTestRecord, SpeedTestRecord } from "./testHistory.slice";

export type TestType = "speedtest" | "latencytest";
export type SeriesKind = "download" | "upload" | "lan" | "wan";
export type Span = "Week" | "Month";

const KEPT_DAYS = 60;
const LIGHT_BLUE = "rgba(3, 169, 244, 1)";
// The usual one would be lost on the dark theme's ground.
const DARK_BLUE = { light: "rgba(1, 87, 155, 1)", dark: "rgba(2, 110, 176, 1)" };
type Mode = keyof typeof DARK_BLUE;

/** Times are milliseconds since 1970. */
type Point = { time: number; value: number };
export type Series = { kind: SeriesKind | "ping"; label: string; color: string; points: Point[]; describe(value: number): string };
export type TimeWindow = { start: number; end: number };

function pointsOf<Item extends { createdAt: string }>(records: Item[], field: keyof Item): Point[] {
  return records
    .map((record) => ({ time: Date.parse(record.createdAt), value: Number(record[field] ?? 0) }))
    .filter(({ time }) => !Number.isNaN(time))
    .sort((a, b) => a.time - b.time);
}

export function speedSeries(records: SpeedTestRecord[], mode: Mode = "light"): Series[] {
  const describe = (mbps: number) => `${Math.round(mbps)} Mbps`;
  return [
    { kind: "download", label: "Download Speed", color: LIGHT_BLUE, points: pointsOf(records, "download"), describe },
    { kind: "upload", label: "Upload Speed", color: DARK_BLUE[mode], points: pointsOf(records, "upload"), describe },
    { kind: "ping", label: "Ping", color: "transparent", points: pointsOf(records, "latency"), describe: (ms) => `Ping: ${ms}ms` },
  ];
}

export function latencySeries(lan: LatencyTestRecord[], wan: LatencyTestRecord[], mode: Mode = "light"): Series[] {
  const describe = (ms: number) => `${ms} ms`;
  return [
    { kind: "lan", label: "LAN latency", color: LIGHT_BLUE, points: pointsOf(lan, "result"), describe },
    { kind: "wan", label: "WAN latency", color: DARK_BLUE[mode], points: pointsOf(wan, "result"), describe },
  ];
}

/** The span that ends `weeksBack` weeks before `now`. */
export function historyWindow(now: number, span: Span, weeksBack: number) {
  const end = dayjs(now).subtract(weeksBack, "week");
  const start = end.subtract(1, span === "Week" ? "week" : "month");
  return {
    start: start.valueOf(),
    end: end.valueOf(),
    hasPrevious: !start.isBefore(dayjs(now).subtract(KEPT_DAYS, "day")),
    hasNext: weeksBack > 0,
  };
}

/** Of two lists only the longer one counts, and the second when they are equally long. */
export function hasDataWithin([first, second]: Series[], { start, end }: TimeWindow): boolean {
  const { points } = first.points.length > second.points.length ? first : second;
  return points.some(({ time }) => start < time && time < end);
}

/** Taken over all records, so that the scale stays while the window moves. */
export function upperBound(series: Series[]): number {
  const values = series.filter(({ kind }) => kind !== "ping").flatMap(({ points }) => points.map(({ value }) => Math.ceil(value) || 0));
  const largest = values.reduce((a, b) => Math.max(a, b), 0);
  const step = largest > 500 ? 100 : largest > 200 ? 50 : largest > 5 ? 10 : 1;
  return Math.ceil(largest / step) * step;
}

type View = TimeWindow & { filter: SeriesKind | "both"; unit: string; siteZone?: string };

export function historyChartConfig(series: Series[], { start, end, filter, unit, siteZone }: View): ChartConfig {
  const atSite = (time: number) => wallTimeIn(siteZone || browserZoneName(), time)?.valueOf() ?? time;
  const shown = series.filter(({ kind }) => filter === "both" || kind === filter || kind === "ping");
  return {
    type: "line",
    data: {
      datasets: shown.map(({ kind, label, color, points }) => ({
        label,
        data: points.map(({ time, value }) => ({ x: atSite(time), y: value })),
        // The ping is there only for the tooltip, which passes over points beyond the top of their axis.
        yAxisID: kind === "ping" ? "unseen" : "y",
        fill: false,
        // The newest result lies on the right edge, which would cut its point in half.
        clip: { left: 0, top: 6, right: 6, bottom: 6 },
        borderWidth: 3,
        borderColor: color,
        backgroundColor: color,
      })),
    },
    options: {
      animation: false,
      maintainAspectRatio: false,
      // By time and not by index: the LAN and the WAN test run at frequencies of their own.
      interaction: { mode: "nearest", axis: "x", intersect: false },
      scales: {
        x: {
          type: "time",
          adapters: { date: { isWallTime: true } },
          min: atSite(start),
          max: atSite(end),
          time: { unit: "day" },
          ticks: { minRotation: 30 },
        },
        y: { min: 0, max: upperBound(series) || undefined, ticks: { precision: 0, callback: (value) => `${value} ${unit}` } },
        unseen: { type: "linear", axis: "y", display: false, grace: "10%" },
      },
      plugins: {
        legend: { onClick() {}, labels: { filter: ({ datasetIndex = 0 }) => shown[datasetIndex].kind !== "ping" } },
        tooltip: { boxPadding: 4, callbacks: { label: ({ datasetIndex, parsed }) => shown[datasetIndex].describe(Number(parsed.y)) } },
      },
    },
  };
}

/*
 * Turns a throughput answer into the chart's four lines for one radio. Each metric is looked up by
 * name, and its times are paired with the values at the same positions. A missing metric gives an
 * empty line instead of an error.
 */
import type { UsageLine } from "~/ui/charts/usageChartConfig";

/** One value for each time, at the same position. */
type Metric = { xAxis?: { timestamp?: (string | number)[] }; yAxis?: { sum?: number[]; max?: number[] } };

/** By "radio.ALL.rx", "radio.5GHz.clients" and so on. */
export type Throughput = Record<string, Metric | undefined>;

const BYTES_PER_MEGABYTE = 1_048_576;
/**
 * Lets clients and enabled SSIDs travel with the chart's data without being drawn visibly.
 */
const INVISIBLE = { color: "rgba(0, 0, 0, 0)", showLine: false };

const toMegabytes = (bytes: number) => Number((bytes / BYTES_PER_MEGABYTE).toFixed(2));

/** None when the radio has no data. */
export function trafficLines(throughput: Throughput | undefined, radio: string): UsageLine[] {
  function points(name: string, figure: "sum" | "max", convert = (value: number) => value) {
    const { xAxis, yAxis } = throughput?.[`radio.${radio}.${name}`] ?? {};
    return (xAxis?.timestamp ?? []).map((time, position) => {
      // A time without a number becomes null, not 0, so a gap is not taken for an absence of
      // traffic.
      const value = yAxis?.[figure]?.[position];
      return { x: new Date(time), y: typeof value === "number" ? convert(value) : null };
    });
  }

  const downloaded = points("rx", "sum", toMegabytes);
  // The download times decide for the whole chart: without them no line is returned, even if
  // another metric has data.
  if (downloaded.length === 0) return [];
  return [
    { label: "Downloaded", color: "#009ff2", data: downloaded },
    { label: "Uploaded", color: "#004d90", data: points("tx", "sum", toMegabytes) },
    { label: "Clients", ...INVISIBLE, data: points("clients", "max") },
    { label: "SSIDs Enabled", ...INVISIBLE, data: points("networks", "max") },
  ];
}

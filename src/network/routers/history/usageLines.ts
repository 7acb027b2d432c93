import type { UsageLine } from "~/ui/charts/usageChartConfig";

/** Each axis has one key, whatever its name: the times, and the MB at each. */
type Block = { xAxis?: Record<string, (string | number)[]>; yAxis?: Record<string, number[]> };
export type UsageHistory = { download?: Block; upload?: Block };

function points({ xAxis = {}, yAxis = {} }: Block) {
  const [times = []] = Object.values(xAxis);
  const [megabytes = []] = Object.values(yAxis);
  return times.map((x, index) => ({ x, y: megabytes[index] ?? null }));
}

export function usageLines({ download, upload }: UsageHistory): UsageLine[] {
  if (!download || !upload) return [];
  return [
    { label: "Downloaded", color: "#48a9ee", data: points(download) },
    { label: "Uploaded", color: "#205896", data: points(upload) },
  ];
}

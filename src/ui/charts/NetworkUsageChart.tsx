import { useMemo } from "react";
import { Placeholder } from "../page/Placeholder";
import { type UsageLine, usageChartConfig } from "./usageChartConfig";
import { WidgetChart } from "./WidgetChart";

/** `lines`, in this order: downloaded MB, uploaded MB, clients, enabled SSIDs. `zoneName` is that of the place where they were used. */
export function NetworkUsageChart({ lines, zoneName }: { lines?: UsageLine[] | null; zoneName?: string }) {
  const chartConfig = useMemo(() => (lines?.length ? usageChartConfig(lines, zoneName) : undefined), [lines, zoneName]);
  if (!chartConfig) return <Placeholder icon="popup-alert" title="There is no available information to display." />;
  return <WidgetChart chartConfig={chartConfig} label="Traffic in MB per day" />;
}

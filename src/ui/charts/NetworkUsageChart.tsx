import { useMemo } from "react";
import { Placeholder } from "../page/Placeholder";
import { type UsageLine, usageChartConfig } from "./usageChartConfig";
import { WidgetChart } from "./WidgetChart";

/** `lines`, in this order: downloaded MB, uploaded MB, clients, enabled SSIDs. */
export function NetworkUsageChart({ lines }: { lines?: UsageLine[] | null }) {
  const chartConfig = useMemo(() => (lines?.length ? usageChartConfig(lines) : undefined), [lines]);
  if (!chartConfig) return <Placeholder icon="popup-alert" title="There is no available information to display." />;
  return <WidgetChart chartConfig={chartConfig} label="Traffic in MB per day" />;
}

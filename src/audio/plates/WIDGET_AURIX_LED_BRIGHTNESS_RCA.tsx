/*
 * Shows the LED brightness from the RCA plate's settings and passes what the row reports to that
 * plate's save function.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { LedBrightnessRow } from "./PlateRow";
import { useAurixRca } from "./plateSettings";

export default function AurixRcaLedBrightnessWidget({ deviceId }: WidgetProps) {
  const { read, data, setAurixRca } = useAurixRca({ deviceId });
  return <LedBrightnessRow read={read} level={data?.ledBrightness} onChange={setAurixRca} />;
}

/*
 * Shows the LED brightness from the XLR plate's settings and saves what the row reports. Changes
 * are barred during the first load and while the device is unreachable.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { LedBrightnessRow } from "./PlateRow";
import { useAurixXlr } from "./plateSettings";

export default function AurixXlrLedBrightnessWidget({ deviceId, deviceDetails }: WidgetProps) {
  const { read, data, isLoading, postAurixXlr } = useAurixXlr({ deviceId });
  return (
    <LedBrightnessRow
      read={read}
      level={data?.ledBrightness}
      disabled={isLoading || isUnreachable(deviceDetails.connectionState)}
      onChange={postAurixXlr}
    />
  );
}

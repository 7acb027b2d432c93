/*
 * Shows the LED brightness from the Bluetooth plate's settings and hands changes in the row to the
 * save function of the same hook.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { LedBrightnessRow } from "./PlateRow";
import { useAurixBluetooth } from "./plateSettings";

export default function AurixBluetoothLedBrightnessWidget({ deviceId }: WidgetProps) {
  const { read, data, setAurixBluetooth } = useAurixBluetooth({ deviceId });
  return <LedBrightnessRow read={read} level={data?.ledBrightness} onChange={setAurixBluetooth} />;
}

/*
 * Shows SystemTakeoverCard as a widget, passing on just the deviceId.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { SystemTakeoverCard } from "./takeoverCards";

export default function SystemTakeoverWidget({ deviceId }: WidgetProps) {
  return <SystemTakeoverCard deviceId={deviceId} />;
}

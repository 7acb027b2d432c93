/*
 * Shows a card that links to the device's port settings, except for a device of type WAP with
 * `hasWiFi6` set, which gets nothing.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function PortConfigurationLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  const { type, hasWiFi6, connectionState } = deviceDetails;
  if (type === "WAP" && hasWiFi6) return null;
  return (
    <ConfigurationToggle
      title={widgetData.title ?? ""}
      description="Manage port settings"
      connectionState={connectionState}
      linkTo="port-configuration"
    />
  );
}

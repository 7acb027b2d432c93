/*
 * Shows a card on the device page that links to the WAN settings, passing on the device's
 * connection state and the widget's title.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function WanSettingsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Manage the connection type, addresses and DNS servers of the WAN ports"
      connectionState={deviceDetails.connectionState}
      linkTo="wan-settings"
    />
  );
}

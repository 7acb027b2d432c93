/*
 * Shows a card on the device page that explains the watched hosts and links to `configure-host`,
 * the page on which they are edited.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function HostSettingsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Designate internal and external IP addresses to test the network connection of the device"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-host"
    />
  );
}

/*
 * Draws the device page card that leads to the firewall settings, with its title from the widget
 * data and its connection state from the device.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function FirewallSettingsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Manage the firewall, remote management, passthroughs and the DMZ"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-firewall"
    />
  );
}

/*
 * Shows the card that links to the LAN configuration, with its title from the widget data and the
 * device's connection state passed along.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function LanSettingsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Configure and manage DHCP server settings, reservations and VLANs"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-lan"
    />
  );
}

/*
 * Draws the device page card that leads to the port forwarding rules, with its title from the
 * widget data and its connection state from the device.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function PortForwardingLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Manage port forwarding rules for this device"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-port-forwarding"
    />
  );
}

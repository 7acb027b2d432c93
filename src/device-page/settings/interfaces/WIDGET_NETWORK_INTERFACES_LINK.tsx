/*
 * Shows a card on the device's page that leads to its network interfaces, with the title taken
 * from the widget's data.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function NetworkInterfacesLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Connect the device by wire or wirelessly"
      connectionState={deviceDetails.connectionState}
      linkTo="network-interfaces"
    />
  );
}

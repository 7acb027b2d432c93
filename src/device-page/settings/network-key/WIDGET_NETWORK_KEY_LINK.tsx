/*
 * Fills a settings row with the widget's own title and the device's connection state, and points
 * it at the `network-key` path.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function NetworkKeyLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Let compatible devices at this location discover each other"
      connectionState={deviceDetails.connectionState}
      linkTo="network-key"
    />
  );
}

/*
 * Shows a card that links to the page for outlet priorities; it passes on the connection state and
 * reads no settings itself.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function UpsPriorityLinkWidget({ deviceDetails }: WidgetProps) {
  return (
    <ConfigurationToggle
      title="Outlet UPS Priority Settings"
      description="Set the battery level at which each outlet is disconnected"
      connectionState={deviceDetails.connectionState}
      linkTo="ups-priority"
    />
  );
}

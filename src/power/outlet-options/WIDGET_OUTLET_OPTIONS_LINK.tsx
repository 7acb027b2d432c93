/*
 * Shows the entry on a device's page that links to its outlet options, and hands on the device's
 * connection state.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function OutletOptionsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Set the outlet name, mode, and power on delay"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-outlets"
    />
  );
}

/*
 * Shows a card on the device page that explains which outlets reboot and links to
 * `configure-outlet-reboot`, where the rules are set.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function OutletRebootSettingsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Configure which outlets reboot when the device fails to connect to designated hosts"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-outlet-reboot"
    />
  );
}

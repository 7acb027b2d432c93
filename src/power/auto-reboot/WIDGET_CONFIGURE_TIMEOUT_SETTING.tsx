/*
 * Shows a card on the device page that explains the reboot intervals and links to
 * `configure-timeouts`, where they are edited.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function TimeoutSettingsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Configure time intervals and events that trigger auto-reboot"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-timeouts"
    />
  );
}

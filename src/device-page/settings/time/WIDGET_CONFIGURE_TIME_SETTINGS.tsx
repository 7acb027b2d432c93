/*
 * Fills a settings row with the widget's own title and the device's connection state, and points
 * it at `configure-time-settings`.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function TimeSettingsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Manage time settings"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-time-settings"
    />
  );
}

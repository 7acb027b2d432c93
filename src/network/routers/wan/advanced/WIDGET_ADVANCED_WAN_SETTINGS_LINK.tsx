/*
 * Shows a configuration card that links to the advanced WAN settings, with its title from the
 * widget data and the device's connection state.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function AdvancedWanSettingsLinkWidget({ deviceDetails, widgetData }: WidgetProps) {
  return (
    <ConfigurationToggle
      title={widgetData.title}
      description="Manage additional settings for WAN ports"
      connectionState={deviceDetails.connectionState}
      linkTo="advanced-wan-settings"
    />
  );
}

/*
 * Links a domestic unit to its notification thresholds and renders nothing for an international
 * one, which would otherwise have two links to the same "configure-input-voltage" page.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

/** An international unit has this link in its safe voltage widget. */
export default function PowerPerformanceNotificationsLinkWidget({ deviceDetails }: WidgetProps) {
  if (deviceDetails.international) return null;
  return (
    <ConfigurationToggle
      title="Power Performance Notifications"
      description="Set threshold to receive notifications when Voltage, Current or Wattage falls out of range."
      connectionState={deviceDetails.connectionState}
      linkTo="configure-input-voltage"
    />
  );
}

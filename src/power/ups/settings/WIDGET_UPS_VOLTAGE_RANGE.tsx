/*
 * Shows a card that links to the voltage range page, passing on the connection state without
 * reading the range.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function UpsVoltageRangeLinkWidget({ deviceDetails }: WidgetProps) {
  return (
    <ConfigurationToggle
      title="Voltage Range"
      description="Configure UPS Voltage Range"
      connectionState={deviceDetails.connectionState}
      linkTo="ups-voltage-range"
    />
  );
}

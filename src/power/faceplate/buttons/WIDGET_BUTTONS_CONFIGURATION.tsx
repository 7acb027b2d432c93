/*
 * Puts a link to the faceplate's button form on the device page, passing the device's connection
 * state on to the shared toggle.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";

export default function ButtonsConfigurationLinkWidget({ deviceDetails }: WidgetProps) {
  return (
    <ConfigurationToggle
      title="Buttons Configuration"
      description="Set what each button of the faceplate does"
      connectionState={deviceDetails.connectionState}
      linkTo="configure-buttons"
    />
  );
}

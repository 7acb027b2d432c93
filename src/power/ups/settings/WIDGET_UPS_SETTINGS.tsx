import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isVoltageRange, useGetVoltaroUpsconfigV1Query } from "../upsConfig.slice";

/** The older look has one page for a UPS with a choice of voltage range, and one for the others. */
export default function UpsSettingsLinkWidget({ deviceId, deviceDetails }: WidgetProps) {
  const isNewer = useNewerLook();
  const { currentData: config } = useGetVoltaroUpsconfigV1Query({ deviceId }, { skip: isNewer || !deviceId });
  const olderPage = config && !isVoltageRange(config.voltageRange) ? "legacy-ups-settings" : "ups-settings";
  return (
    <ConfigurationToggle
      title="UPS Settings"
      description="Configure Voltaro UPS settings"
      connectionState={deviceDetails.connectionState}
      linkTo={isNewer ? "configure-ups" : olderPage}
    />
  );
}

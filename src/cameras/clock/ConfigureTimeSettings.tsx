/*
 * Shows a device's card for its time settings: a link to the full date and time page where the
 * feature flag is on, and otherwise a card with the time zone select in it.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { TimeZoneSelect } from "./older/TimeZoneSelect";

export function ConfigureTimeSettings({
  deviceId,
  deviceDetails,
  widgetData,
}: Pick<WidgetProps, "deviceId" | "deviceDetails" | "widgetData">) {
  const [hasDateTimePage] = useSplitTreatment(FeatureFlag.oculinDateTime);
  // Both cards are told whether the device can be reached.
  const connected = !isUnreachable(deviceDetails.connectionState);

  if (hasDateTimePage) {
    return (
      <LinkWidget
        title="Date and Time Settings"
        description="Adjust settings for date & time"
        linkTo="date-time-settings"
        connected={connected}
      />
    );
  }
  // The select is left out for an unreachable device, as it acts on the device straight from this
  // card.
  return (
    <LinkWidget
      title="Time Settings"
      description="Manage time zone"
      connected={connected}
      stackActionForMobile
      action={connected && <TimeZoneSelect deviceId={deviceId} widgetData={widgetData} />}
    />
  );
}

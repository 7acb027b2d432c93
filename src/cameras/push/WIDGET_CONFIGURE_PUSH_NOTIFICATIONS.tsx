/*
 * Links to the push notification page from a device's widgets, and renders nothing while the
 * feature flag is off. The connected state is worked out from the device's connection state, so
 * the card follows the recorder going on or offline.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";

export default function PushNotificationsWidget({ deviceDetails }: WidgetProps) {
  // Only the older parser drops this node by the flag.
  const [isOffered] = useSplitTreatment(FeatureFlag.oculinNvrPushNotifications);
  if (!isOffered) return null;
  return (
    <LinkWidget
      title="Push Notifications"
      description="Set camera-specific notifications."
      linkTo="configure-push-notifications"
      connected={isOnline(deviceDetails.connectionState)}
    />
  );
}

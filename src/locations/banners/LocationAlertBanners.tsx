/*
 * Shows at most one alert for a location, with a device waiting for its input voltage going before
 * a disconnected hub.
 */
import { deviceAddress, type LocationIds } from "~/services/session/addresses";
import type { LocationHeader } from "~/services/slices/LocationHeader";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";

type Props = LocationIds & Partial<Pick<LocationHeader, "hasScanDevice" | "isHubOnline" | "safeVoltageSetAlert">>;

export function LocationAlertBanners({ customerId, locationId, hasScanDevice, isHubOnline, safeVoltageSetAlert }: Props) {
  // A missing or empty list gives undefined. Of several waiting devices, only the first is linked.
  const deviceId = safeVoltageSetAlert?.at(0);
  if (deviceId) {
    return (
      <DeviceAlert
        variant="warning"
        titleContent="Voltaro Needs Attention"
        content="Please set the input voltage for the Voltaro appropriate to your location."
        actionText="Configure"
        linkTo={deviceAddress({ customerId, locationId, deviceId }, "configure")}
      />
    );
  }
  // An unknown `hasScanDevice` shows nothing, but an unknown `isHubOnline` counts as offline once
  // a scan device is there.
  if (!hasScanDevice || isHubOnline) return null;
  return (
    <DeviceAlert
      variant="danger"
      titleContent="Velmora Pro Device is disconnected from Velmora"
      content="Discovered devices are temporarily unavailable."
    />
  );
}

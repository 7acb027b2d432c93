/*
 * Decides whether a device offers "Connect" and where it leads: to the web page below the device's
 * own path or, for a lighting bridge, to the flow that hands out an access code.
 */
import { useNavigate } from "react-router";
import { logAnalyticsEvent } from "~/services/analytics/logAnalyticsEvent";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { useDeviceMatch } from "../../useDeviceMatch";
import { useIsOlderHeader } from "../useIsOlderHeader";
import { useLightingRemoteAccess } from "./useLightingRemoteAccess";

export function useDeviceWebConnect({ deviceId = "", type, hasWebConnectEnabled, isVirtualDevice }: DeviceFacts) {
  const { url } = useDeviceMatch();
  const navigate = useNavigate();
  const handOutAccessCode = useLightingRemoteAccess({ isOlderHeader: useIsOlderHeader() });

  function handleConnectDevice() {
    // Returns before the analytics event, so that event counts only visits to the web page.
    if (type === "LUTRON_BRIDGE") return handOutAccessCode(deviceId);
    logAnalyticsEvent("webConnect_deviceHeader", { location: url });
    return navigate(`${url}/webconnect`);
  }

  return { showConnectAction: Boolean(hasWebConnectEnabled) && !isVirtualDevice, handleConnectDevice };
}

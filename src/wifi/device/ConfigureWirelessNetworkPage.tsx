import Alert from "@mui/material/Alert";
import { useLocation, useParams } from "react-router";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { useDevice } from "~/device-page/DeviceContext";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { useSiteManaged } from "../site/useSiteManaged";
import { isBrevikModel } from "./brevik/BandNetworksRecord";
import { WirelessNetworkFormPage } from "./form/WirelessNetworkFormPage";
import { BandNetworkForm } from "./older-form/BandNetworkForm";
import { RouterHubNetworkForm } from "./older-form/RouterHubNetworkForm";
import { WapNetworkForm } from "./older-form/WapNetworkForm";
import { parseNetworkPlace } from "./radios";
import AddWirelessNetworkWidget from "./rows/WIDGET_ADD_WIRELESS_NETWORK";

/** Adds a network to the open device, or edits the one that the address names, with the form that speaks the device's record. */
export function ConfigureWirelessNetworkPage() {
  const { radioType, networkIndex } = useParams();
  const { pathname, state } = useLocation();
  const device = useDevice();
  const { deviceId, type, model } = device;
  // A Wi-Fi 6 model can still be set up by itself at a site that doesn't manage its networks yet.
  const { isSiteManaged, isDeciding } = useSiteManaged({ ...device, hasWiFi6: false });
  const isNewer = useNewerLook();
  const place = parseNetworkPlace(radioType, networkIndex);

  if (radioType && !place) {
    return (
      <Alert severity="error" sx={{ my: 3 }}>
        Network configuration not found
      </Alert>
    );
  }
  if (isDeciding) return <PageLoadingIndicator />;
  if (isSiteManaged) return <AddWirelessNetworkWidget deviceId={deviceId} />;
  if (type === "WAP" && isBrevikModel(model)) return <BandNetworkForm key={pathname} place={place} bssid={state?.bssid} />;
  if (!isNewer && type === "WAP") return <WapNetworkForm key={pathname} place={place} />;
  if (!isNewer && type === "ROUTER_HUB") return <RouterHubNetworkForm key={pathname} place={place} />;
  return <WirelessNetworkFormPage key={pathname} {...{ deviceId, radioType, networkIndex }} />;
}

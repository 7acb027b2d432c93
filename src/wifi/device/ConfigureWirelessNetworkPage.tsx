import Alert from "@mui/material/Alert";
import { useLocation, useParams } from "react-router";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { useDevice } from "~/device-page/DeviceContext";
import { isBrevikModel } from "./brevik/BandNetworksRecord";
import { WirelessNetworkFormPage } from "./form/WirelessNetworkFormPage";
import { BandNetworkForm } from "./older-form/BandNetworkForm";
import { RouterHubNetworkForm } from "./older-form/RouterHubNetworkForm";
import { WapNetworkForm } from "./older-form/WapNetworkForm";
import { parseNetworkPlace } from "./radios";

/** Adds a network to the open device, or edits the one that the address names, with the form that speaks the device's record. */
export function ConfigureWirelessNetworkPage() {
  const { radioType, networkIndex } = useParams();
  const { pathname, state } = useLocation();
  const { deviceId, type, model } = useDevice();
  const isNewer = useNewerLook();
  const place = parseNetworkPlace(radioType, networkIndex);

  if (radioType && !place) {
    return (
      <Alert severity="error" sx={{ my: 3 }}>
        Network configuration not found
      </Alert>
    );
  }
  if (type === "WAP" && isBrevikModel(model)) return <BandNetworkForm key={pathname} place={place} bssid={state?.bssid} />;
  if (!isNewer && type === "WAP") return <WapNetworkForm key={pathname} place={place} />;
  if (!isNewer && type === "ROUTER_HUB") return <RouterHubNetworkForm key={pathname} place={place} />;
  return <WirelessNetworkFormPage key={pathname} {...{ deviceId, radioType, networkIndex }} />;
}

/*
 * Picks the form for a wireless network from the address, the site and the device. The order of
 * the checks matters: a bad address ends first, then the page waits until it is known whether the
 * site manages its networks, and a managed site gets the add widget instead of a form. Of the
 * rest, Brevik access points have a form of their own in either look, the older look has one each
 * for access points and router hubs, and the remaining cases share WirelessNetworkFormPage.
 */
import { useLocation, useParams } from "react-router";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { useDevice } from "~/device-page/DeviceContext";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { PageBase } from "~/ui/page/PageBase";
import { useSiteManaged } from "../site/useSiteManaged";
import { BandNetworkForm } from "./brevik/BandNetworkForm";
import { isBrevikModel } from "./brevik/BandNetworksRecord";
import { WirelessNetworkFormPage } from "./form/WirelessNetworkFormPage";
import { NetworkNotFound } from "./form-parts/NetworkNotFound";
import { networkFormTitles, useLeaveNetworkForm } from "./networkForms";
import { RouterHubNetworkForm } from "./older/RouterHubNetworkForm";
import { WapNetworkForm } from "./older/WapNetworkForm";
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
  const leave = useLeaveNetworkForm();
  const place = parseNetworkPlace(radioType, networkIndex);

  // No radioType means that a network is being added, so an absent place is an error only when the
  // address does name a radio.
  if (radioType && !place) return <NetworkNotFound />;
  if (isDeciding) return <PageLoadingIndicator />;
  if (isSiteManaged) {
    return (
      <PageBase page="wireless-network" title={networkFormTitles(place?.radio, Boolean(place?.isGuest)).title} backClickHandler={leave}>
        <AddWirelessNetworkWidget deviceId={deviceId} />
      </PageBase>
    );
  }
  // The pathname as key mounts a new form when the address changes, so that nothing typed for one
  // network is carried into another.
  if (type === "WAP" && isBrevikModel(model)) return <BandNetworkForm key={pathname} place={place} bssid={state?.bssid} />;
  if (!isNewer && type === "WAP") return <WapNetworkForm key={pathname} place={place} />;
  if (!isNewer && type === "ROUTER_HUB") return <RouterHubNetworkForm key={pathname} place={place} />;
  return <WirelessNetworkFormPage key={pathname} {...{ deviceId, radioType, networkIndex }} />;
}

/*
 * Gathers what a network form opens with: the listed entry of the network and its details. The
 * reads wait behind the saves queued for the same location, then run side by side, and the result
 * merges the network's own record over the entry found in the site's lists. A network whose id
 * maps to an orb id is read through the site's active controller; others get their details from
 * the template endpoint. A new network starts with empty details.
 */
import { afterTurns } from "~/services/requestOrder";
import { storedRecord } from "~/services/storedRecord";
import { managedControllerApi } from "../../controller/managedController.slice";
import { normalizeOrbSsid } from "../../controller/normalizeOrbGroup";
import { activeControllerOf } from "../../controller/useManagedControllerList";
import { siteWifiApi } from "../../site/siteWifi.slice";
import { WirelessFamily } from "../../site/WirelessFamily";
import { networkSavesAt, networkTemplatesApi } from "../networkTemplates.slice";
import type { SsidDetails } from "../SsidDetails";
import { orbNetworkId, type SsidTemplate } from "../SsidTemplate";
import type { NetworkAddress } from "../save/useNetworkTemplateSubmit";

/**
 * The two fields fail differently: empty details mean a new network with nothing to read, while
 * absent details mean that none were obtained.
 */
export type OpenedNetwork = {
  /** Absent for a new network, and for one that is in no list. */
  template?: SsidTemplate;
  /** Absent when they could not be read. */
  ssidDetails?: SsidDetails;
};

/**
 * Resolves the controller first, because the SSID query is keyed by its `deviceId`. Without an
 * active controller it answers `{}`, which has no `template` key and so leaves the listed entry in
 * place when merged.
 */
async function readOrbNetwork(orbId: string, { locationId, isGuestNetwork }: NetworkAddress): Promise<OpenedNetwork> {
  const { getManagedControllerList, getOrbSsids } = managedControllerApi.endpoints;
  const deviceId = activeControllerOf(await storedRecord(getManagedControllerList, { locationId }).read());
  if (!deviceId) return {};
  const { items } = await storedRecord(getOrbSsids, { deviceId }).read();
  // Ids are compared as text since `orbId` is a string. An entry without `isGuest` counts as a
  // non-guest network.
  const network = items?.find(({ id, isGuest = false }) => String(id) === orbId && isGuest === isGuestNetwork);
  const template = network && { ...normalizeOrbSsid(network, [], locationId), deviceFamily: WirelessFamily.ORB };
  return { template, ssidDetails: template };
}

async function readOwnRecord(address: NetworkAddress): Promise<OpenedNetwork> {
  const { cloudSsidTemplateId } = address;
  if (!cloudSsidTemplateId) return { ssidDetails: {} };
  const orbId = orbNetworkId(cloudSsidTemplateId);
  if (orbId !== undefined) return readOrbNetwork(orbId, address);
  const details = storedRecord(networkTemplatesApi.endpoints.getSsidTemplateDetails, { cloudSsidTemplateId });
  // A failed read becomes absent details, so the form can still open. The other reads have no such
  // catch, and a failure there rejects the whole result.
  return { ssidDetails: await details.read().catch(() => undefined) };
}

/** Reads what the form starts from, once a save that is still out has ended. The site's lists get their answers too. */
export function readOpenedNetwork(address: NetworkAddress): Promise<OpenedNetwork> {
  const { locationId, cloudSsidTemplateId, isGuestNetwork } = address;
  const { getSsidTemplates, getGuestSsidTemplates, getSiteAccessPoints, getRadioTemplates } = siteWifiApi.endpoints;

  return afterTurns(networkSavesAt(locationId), async () => {
    const [own, wireless, guest] = await Promise.all([
      readOwnRecord(address),
      storedRecord(getSsidTemplates, { locationId }).read(),
      storedRecord(getGuestSsidTemplates, { locationId }).read(),
      storedRecord(getSiteAccessPoints, { locationId }).read(),
      storedRecord(getRadioTemplates, { locationId }).read(),
    ]);
    const listed = (isGuestNetwork ? guest : wireless).items?.find((network) => network.cloudSsidTemplateId === cloudSsidTemplateId);
    // The spread comes last, so an own `template` key wins over the listed entry, even when its
    // value is undefined.
    return { template: listed, ...own };
  });
}

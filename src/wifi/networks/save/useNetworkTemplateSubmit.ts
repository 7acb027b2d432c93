/*
 * Gives the network form its save function. From the family, the kind of network and whether it
 * exists already, it picks the endpoint, then reads the stored details, has the caller build the
 * body from them and sends it. Reading and sending happen within one turn for the location, and
 * `useCommand` gets the messages for the user.
 */
import { useDispatch } from "react-redux";
import { takeTurn } from "~/services/requestOrder";
import type { AppDispatch } from "~/services/store";
import { storedRecord } from "~/services/storedRecord";
import { useCommand } from "~/ui/writes/useCommand";
import { managedControllerApi } from "../../controller/managedController.slice";
import { useManagedWifiController } from "../../controller/useManagedWifiController";
import { WirelessFamily } from "../../site/WirelessFamily";
import { networkSavesAt, networkTemplatesApi } from "../networkTemplates.slice";
import type { SsidDetails } from "../SsidDetails";
import { orbNetworkId } from "../SsidTemplate";
import { readSiteProfiles } from "./readSiteProfiles";

/** `cloudSsidTemplateId` is empty for a network that is being added. */
export type NetworkAddress = { cloudSsidTemplateId: string; isGuestNetwork: boolean; locationId: string };

type Save = {
  deviceFamily: string;
  /** Makes the body. It is given the details of this moment, since it takes along what a colleague may have changed. */
  payload(ssidDetails: SsidDetails): object;
};

const { endpoints } = networkTemplatesApi;
const { getOrbSsids } = managedControllerApi.endpoints;

/**
 * Gives the middle of an endpoint's name: "update", "AxGuest" and "Ssid" make `updateAxGuestSsid`.
 * Only AX and QVA have guest endpoints; the other families mark a guest network in the body.
 */
function operationOf(family: string, isGuest: boolean) {
  switch (family) {
    case WirelessFamily.LA:
      return "La";
    case WirelessFamily.LKLX:
      return "LkLx";
    case WirelessFamily.AX:
      return isGuest ? "AxGuest" : "Ax";
    case WirelessFamily.AX7:
      return "Ax7";
    case WirelessFamily.AXMIXED:
      return "AxMixed";
    case WirelessFamily.ORB:
      return "Orb";
    default:
      return isGuest ? "QvaGuest" : "Qva";
  }
}

export function useNetworkTemplateSubmit({ cloudSsidTemplateId, isGuestNetwork, locationId }: NetworkAddress) {
  const dispatch = useDispatch<AppDispatch>();
  const { controllerId } = useManagedWifiController(locationId);
  const { run, isBusy } = useCommand();
  const exists = Boolean(cloudSsidTemplateId);

  /** Tells the user how it went, and answers whether the network was saved. */
  function addEditNetwork({ deviceFamily, payload }: Save) {
    const isOrb = deviceFamily === WirelessFamily.ORB;
    const operation = endpoints[`${exists ? "update" : "add"}${operationOf(deviceFamily, isGuestNetwork)}Ssid`];

    async function readDetails(): Promise<SsidDetails> {
      // A new network has no details of its own, but LKLX must send the site's whole list of
      // profiles.
      if (!exists) return deviceFamily === WirelessFamily.LKLX ? readSiteProfiles(locationId) : {};
      if (!isOrb) return storedRecord(endpoints.getSsidTemplateDetails, { cloudSsidTemplateId }).read();
      const { items = [] } = await storedRecord(getOrbSsids, { deviceId: controllerId }).read();
      // ORB networks are looked up in the controller's list by the id within
      // `cloudSsidTemplateId`; if none matches, the details are empty.
      return items.find(({ id }) => id === orbNetworkId(cloudSsidTemplateId)) ?? {};
    }

    async function send() {
      // The read belongs inside the turn. Done earlier, it could miss what the save before this
      // one has changed, and the body would carry old settings back.
      const ssidDetails = await readDetails();
      // The ORB body has no `deviceId` of its own, and the cache patch of that endpoint needs it
      // to find the list.
      const body = { ...(isOrb ? { deviceId: controllerId } : { locationId }), ...payload(ssidDetails) };
      // `track: false` keeps the result out of the store. `unwrap` throws when the request fails,
      // so the failure reaches `run`.
      await dispatch(operation.initiate(body, { track: false })).unwrap();
    }

    const subject = isGuestNetwork ? "Guest Network settings" : "Network settings";
    // For all families but ORB a save only stages the change, so the message speaks of something
    // pending.
    const staged = exists ? `${subject} have pending changes` : `${subject} have pending addition`;
    return run({
      send: () => takeTurn(networkSavesAt(locationId), send),
      success: isOrb ? "Network settings applied" : staged,
      failure: `Failed to ${exists ? "save" : "add"} ${subject}. Please try again.`,
    });
  }

  return { addEditNetwork, isSubmitting: isBusy };
}

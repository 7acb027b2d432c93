import type { OrbAccessPoint, WirelessAccessPoint } from "../site/WirelessAccessPoint";
import { currentSettingsOf, latestSettingsOf, type NetworkSettingsRecord, type SsidDetails } from "./SsidDetails";
import type { SsidTemplate } from "./SsidTemplate";

export type Band = "2.4GHz" | "5GHz" | "6GHz";

export type BandOption = { id: Band; value: Band; label: string; disabled?: boolean };

export const NETWORK_BANDS: Band[] = ["2.4GHz", "5GHz", "6GHz"];

const RADIO_NUMBERS = { "2.4GHz": 24, "5GHz": 5, "6GHz": 6 } as const;
const ORB_FLAGS = { "2.4GHz": "wlanBind24G", "5GHz": "wlanBind5G", "6GHz": "wlanBind6G" } as const;

/** An access point of any family, as the network form knows it. */
export type FormAccessPoint = WirelessAccessPoint & Pick<OrbAccessPoint, "currentSettingsOrb" | "isDedicatedMaster">;

export const isOnly6GHz = (bands: Band[]) => bands.length === 1 && bands[0] === "6GHz";

export const canRun6GHz = (device: FormAccessPoint) =>
  Boolean(device.metadata.wireless?.wifi7) && device.currentSettingsOrb?.bandSetting !== "Dual";

export const isFullOn = (device: FormAccessPoint, band: Band, isGuestNetwork: boolean) =>
  Boolean(device[`hasMax${isGuestNetwork ? "Guest" : ""}SsidsWithRadio${RADIO_NUMBERS[band]}`]);

export const orbBandsOf = (network: Pick<SsidDetails, (typeof ORB_FLAGS)[Band]>) =>
  NETWORK_BANDS.filter((band) => network[ORB_FLAGS[band]]);

/** As the lists of a site and of a controller name them. */
export function listedBandsOf(network: Pick<SsidTemplate, "radios" | (typeof ORB_FLAGS)[Band]>): Band[] {
  const { radios = "" } = network;
  if (NETWORK_BANDS.some((band) => network[ORB_FLAGS[band]] !== undefined)) return orbBandsOf(network);
  const named = radios === "BOTH" ? ["2.4GHz", "5GHz"] : [radios].flat().map((text) => text.replace(/(GHz)?$/, "GHz"));
  return NETWORK_BANDS.filter((band) => named.includes(band));
}

/** The bands on which the network has its place already. The access points' counts include a staged one, so that counts too. */
function occupiedBands(details: SsidDetails): string[] {
  const records = [currentSettingsOf(details), latestSettingsOf(details)];
  return [...orbBandsOf(details), ...records.flatMap(bandsNamedBy)];
}

function bandsNamedBy(settings: NetworkSettingsRecord): string[] {
  const brevik = settings.private_network ?? settings.guest_network;
  return [
    ...(settings.interface === "BOTH" ? ["2.4GHz", "5GHz"] : [settings.interface ?? ""]),
    ...(settings.interfaces ?? []),
    ...(brevik?.band24?.length ? ["2.4GHz"] : []),
    ...(brevik?.band5?.length ? ["5GHz"] : []),
  ];
}

type Sources = {
  /** Those of the form's family. */
  checkedDevices: FormAccessPoint[];
  /** Those of them to which a save would give the network. */
  carriers: FormAccessPoint[];
  isGuestNetwork: boolean;
  ssidDetails: SsidDetails;
};

/** A band is closed when an access point that would carry the network has no room left on it. */
export function buildRadioOptions({ checkedDevices, carriers, isGuestNetwork, ssidDetails }: Sources): BandOption[] {
  const isAdding = Object.keys(ssidDetails).length === 0;
  const occupied = occupiedBands(ssidDetails);
  const offers6GHz = checkedDevices.length === 0 || checkedDevices.some(canRun6GHz);
  const hasNoRoom = (band: Band) =>
    carriers.some((device) => (isAdding && device.hasMaxTotalSsids) || isFullOn(device, band, isGuestNetwork));

  return NETWORK_BANDS.filter((band) => band !== "6GHz" || offers6GHz).map((band) => ({
    id: band,
    value: band,
    label: band.replace("GHz", " GHz"),
    disabled: !occupied.includes(band) && hasNoRoom(band),
  }));
}

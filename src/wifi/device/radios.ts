export type RadioKey = "radio_24" | "radio_5";

/** Where a new network goes. */
export type RadioChoice = RadioKey | "both";

/** In the order in which lists show them. */
export const RADIO_KEYS: RadioKey[] = ["radio_5", "radio_24"];

/** What an access point calls each radio, and what people read. */
export const INTERFACES = { radio_24: "2.4GHz", radio_5: "5GHz" } as const;

export const radioOfInterface = (text?: string): RadioKey => (text === INTERFACES.radio_5 ? "radio_5" : "radio_24");

export const radiosOfChoice = (choice: RadioChoice) => (choice === "both" ? RADIO_KEYS : [choice]);

export const radioChoices: { value: RadioChoice; label: string }[] = [
  { value: "both", label: "Both (2.4GHz & 5GHz)" },
  { value: "radio_24", label: "2.4GHz" },
  { value: "radio_5", label: "5GHz" },
];

/** The names in use on a device. `nonGuest` holds those that a guest network may not take. */
export type ExistingNetworkNames = Partial<Record<RadioKey | "nonGuest", string[]>>;

export const NETWORK_FORM_PAGE = "configure-wireless-network";

/** One network of a device. `networkIndex` is the device's own number for it where it has one, else its place in its list. */
export type NetworkPlace = { radio: RadioKey; isGuest: boolean; networkIndex: number };

export const radioSegment = ({ radio, isGuest }: NetworkPlace) => (isGuest ? `guest_${radio}` : radio);

export function networkFormAddress(deviceUrl: string, place: NetworkPlace) {
  return `${deviceUrl}/${NETWORK_FORM_PAGE}/${radioSegment(place)}/${place.networkIndex}`;
}

/** The last two segments of such an address, read back. Nothing when they name no network. */
export function parseNetworkPlace(radioType = "", networkIndex = ""): NetworkPlace | undefined {
  const radio = RADIO_KEYS.find((key) => radioType === key || radioType === `guest_${key}`);
  if (!radio || !/^\d+$/.test(networkIndex)) return undefined;
  return { radio, isGuest: radioType !== radio, networkIndex: Number(networkIndex) };
}

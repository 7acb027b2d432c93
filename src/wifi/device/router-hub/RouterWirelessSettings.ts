import { type ExistingNetworkNames, type RadioChoice, type RadioKey, radiosOfChoice } from "../radios";
import type { WirelessMetaData } from "../securityModes";

export type RouterAccountingServer = { enabled?: boolean; ip?: string; port?: number; secret?: string; interval?: number };

export type RouterSecurityBlock = {
  groupKey?: number;
  passphrase?: string;
  radius?: { serverIp?: string; port?: number; secret?: string; accountingServer?: RouterAccountingServer };
};

export type RouterWirelessNetwork = {
  name?: string;
  enabled?: boolean;
  broadcast?: boolean;
  clientIsolation?: boolean;
  vlanId?: number;
  /** Absent for an open network. The first key is the mode. */
  security?: Record<string, RouterSecurityBlock>;
  guestNetwork?: boolean | { gateway?: string; subnet?: string; clientStart?: string; clientEnd?: string };
  canDelete?: boolean;
};

/** Read whole and written back whole. */
export type RouterWirelessSettings = Partial<Record<RadioKey, { ssid?: RouterWirelessNetwork[] }>> & {
  bandsteering?: boolean;
  dateTime?: string;
  metaData?: WirelessMetaData;
  message?: unknown;
};

export const DEFAULT_GROUP_KEY = 3600;
const DEFAULT_VLAN = 1;

export const isGuestNetwork = (network: RouterWirelessNetwork) => Boolean(network.guestNetwork);

export const networksOn = (settings: RouterWirelessSettings | null | undefined, radio: RadioKey) => settings?.[radio]?.ssid ?? [];

export function routerNetworkNames(settings?: RouterWirelessSettings | null): ExistingNetworkNames {
  const namesOn = (radio: RadioKey) => networksOn(settings, radio).flatMap((network) => network?.name ?? []);
  return { radio_24: namesOn("radio_24"), radio_5: namesOn("radio_5") };
}

export function securityOf(network?: RouterWirelessNetwork): { mode: string; block: RouterSecurityBlock } {
  const [mode = "open", block] = Object.entries(network?.security ?? {}).at(0) ?? [];
  return { mode, block: (mode !== "open" && block) || {} };
}

/** A network as a screen saw it. Networks have no id, and a colleague's change may have moved it since. */
export type SeenNetwork = { radio: RadioKey; position: number; network: RouterWirelessNetwork };

export function seenNetwork(
  settings: RouterWirelessSettings | null | undefined,
  radio: RadioKey,
  position: number,
): SeenNetwork | undefined {
  const network = networksOn(settings, radio)[position];
  return network ? { radio, position, network } : undefined;
}

/** Where that network stands in `settings`: in its old place, else wherever it alone fits. */
export function findPosition(settings: RouterWirelessSettings, { radio, position, network }: SeenNetwork): number | undefined {
  const isIt = (other?: RouterWirelessNetwork) =>
    other && other.name === network.name && other.vlanId === network.vlanId && isGuestNetwork(other) === isGuestNetwork(network);
  const fitting = networksOn(settings, radio).flatMap((other, index) => (isIt(other) ? [index] : []));
  if (fitting.includes(position)) return position;
  return fitting.length === 1 ? fitting[0] : undefined;
}

function withNetworks(settings: RouterWirelessSettings, radio: RadioKey, ssid: RouterWirelessNetwork[]): RouterWirelessSettings {
  return { ...settings, [radio]: { ...settings[radio], ssid } };
}

/** Answers what takes the network's place; nothing deletes it. */
export type NetworkEdit = (network: RouterWirelessNetwork) => RouterWirelessNetwork | undefined;

/** Throws when the network is not there. */
export function editNetwork(settings: RouterWirelessSettings, seen: SeenNetwork | undefined, edit: NetworkEdit) {
  const position = seen && findPosition(settings, seen);
  if (!seen || position === undefined) throw new Error("The router has no such network");
  const networks = networksOn(settings, seen.radio).flatMap((network, index) => (index === position ? (edit(network) ?? []) : [network]));
  return withNetworks(settings, seen.radio, networks);
}

/** Throws when a chosen radio has no list. */
export function addNetwork(settings: RouterWirelessSettings, choice: RadioChoice, network: RouterWirelessNetwork) {
  // As the router will answer it: without the fields that have no value.
  const added: RouterWirelessNetwork = JSON.parse(JSON.stringify({ ...network, vlanId: DEFAULT_VLAN }));
  return radiosOfChoice(choice).reduce((grown, radio) => {
    const networks = settings[radio]?.ssid;
    if (!networks) throw new Error(`The router lists no networks for ${radio}`);
    return withNetworks(grown, radio, [...networks, added]);
  }, settings);
}

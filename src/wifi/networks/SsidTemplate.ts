import type { OrbAccessPoint } from "../site/WirelessAccessPoint";
import type { WirelessFamily } from "../site/WirelessFamily";

type Network = {
  name?: string;
  enabled?: boolean;
  encryption?: string;
  /** A list of "2.4GHz", "5GHz" and "6GHz", or in one text "BOTH", which leaves out 6 GHz, "2.4", "5" or "6". */
  radios?: string | string[];
  deviceFamily?: WirelessFamily;
  /** The one network that the Keystead app and touchscreens show. */
  isKTSharedSSID?: boolean;
};

/** A network as an `ORB` controller reports it. */
export type OrbSsid = Network & {
  /** The controller gives it. A network that is being added has none yet. */
  id?: string;
  broadcast?: boolean;
  "x-passphrase"?: string;
  passphrase?: string;
  isGuest?: boolean;
  /** Made by the first set-up; it can't be deleted. */
  isPrimary?: boolean;
  fastRoaming?: boolean;
  clientIsolation?: boolean;
  separationEnabled?: boolean;
  neighborReport?: boolean;
  ofdmOnly?: boolean;
  vlan?: string;
  wifi6?: boolean;
  wlanBind24G?: boolean;
  wlanBind5G?: boolean;
  wlanBind6G?: boolean;
  /** The access points that carry it. */
  mac?: string[];
};

/** What the screens add to an `OrbSsid`. */
type OrbAdditions = {
  /** Its settings under the names that the other families use. */
  currentSettingsOrb: Record<string, unknown>;
  deleted: false;
  deletePending: false;
  isMesh: false;
  locationId: string;
  devices: OrbAccessPoint[];
  /** Those of `devices` that carry it. */
  ssidDevices: OrbAccessPoint[];
};

/** A wireless or guest network of a site, of any family. */
export type SsidTemplate = Partial<OrbSsid & OrbAdditions> & {
  cloudSsidTemplateId: string;
  isGuestNetwork?: boolean;
  mlo?: boolean;
  /** Its controller has yet to list it. */
  isPendingAddition?: boolean;
  isPendingChanges?: boolean;
  isPendingDelete?: boolean;
};

const ORB_PREFIX = "skylane-network-";

export const orbTemplateId = ({ id, name }: OrbSsid) => `${ORB_PREFIX}${id ?? `added-${name}`}`;

/** The controller's own id of a network; nothing for a template of another family. */
export function orbNetworkId(templateId: string): string | undefined {
  return templateId.toLowerCase().startsWith(ORB_PREFIX) ? templateId.slice(ORB_PREFIX.length) : undefined;
}

export const isStagedNetwork = (network: SsidTemplate) =>
  Boolean(network.isPendingAddition || network.isPendingChanges || network.isPendingDelete);

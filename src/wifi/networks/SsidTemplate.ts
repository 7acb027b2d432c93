import type { OrbAccessPoint } from "../site/WirelessAccessPoint";
import type { WirelessFamily } from "../site/WirelessFamily";

type Network = {
  name?: string;
  enabled?: boolean;
  encryption?: string;
  /** "BOTH", "2.4", "5" or "6". */
  radios?: string;
  deviceFamily?: WirelessFamily;
  /** The one network that the Keystead app and touchscreens show. */
  isKTSharedSSID?: boolean;
};

/** A network as an `ORB` controller reports it. */
export type OrbSsid = Network & {
  id: string;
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
  isPendingChanges?: boolean;
  isPendingDelete?: boolean;
};

const ORB_PREFIX = "skylane-network-";

export const orbTemplateId = (id: string) => `${ORB_PREFIX}${id}`;

/** The controller's own id of a network; nothing for a template of another family. */
export function orbNetworkId(templateId: string): string | undefined {
  return templateId.toLowerCase().startsWith(ORB_PREFIX) ? templateId.slice(ORB_PREFIX.length) : undefined;
}

export const isStagedNetwork = (network: SsidTemplate) => Boolean(network.isPendingChanges || network.isPendingDelete);

/*
 * Turns the AV profiles of a switch into the values that a form edits, and those back into the
 * body of a write. toAvProfileForm makes select options of ports and "yes" or "no" of the querier
 * flag; toAvProfileChange makes numbers and booleans of them again. accessOption and trunkOption
 * build the two port lists from the same ports, each given what is chosen in the other, so that
 * off VLAN 1 a port can't be picked for both. newVlanFault words what is wrong with a typed VLAN
 * ID.
 */
import type { SelectOption } from "~/ui/fields/multi-select/selection";

export type AvPort = {
  portId: number | string;
  name?: string;
  /** Of what is attached. */
  deviceName?: string;
  type?: "access" | "trunk";
  vlanID?: number;
  isNetworkDevice?: boolean;
};

type Profile<Port, Querier> = {
  avProfile: string;
  avProfileName?: string;
  vlanName?: string;
  vlanID: number | string;
  isIgmpQuerier: Querier;
  accessPorts: Port[];
  trunkPorts: Port[];
  isNewProfile?: true;
};

/** Nothing is answered for a switch that has not told of its profiles yet. */
export type AvProfileValues = Profile<SelectOption, "yes" | "no" | "">;
export type AvProfileChange = Profile<number, boolean>;
/** The dialog edits the first; further ones go back as they came. */
export type AvProfileForm = { avProfiles: AvProfileValues[] };

export type AvProfileConfiguration = {
  ports?: AvPort[];
  /** The profiles that can be created. */
  avProfileMetadata?: { displayName: string }[];
  vlans?: { vlanID: number }[];
  avProfiles?: Profile<AvPort, boolean>[];
};

export const IGMP_WARNING =
  "If multiple IGMP queriers are present on the network it may cause an issue with the network. Please confirm that all other IGMP queriers are turned off before we make this switch the IGMP querier.";

export const PROFILE_PROMPT =
  "Please select the ports in which you would like to configure an AV profile. You may only set one AV profile for proper configuration.";

/** It needs no trunks. */
export const isDefaultVlan = (vlanID: number | string) => String(vlanID) === "1";

export function toAvProfileForm(stored?: AvProfileConfiguration): AvProfileForm {
  const { avProfiles = [], avProfileMetadata } = stored ?? {};
  // A missing and an empty list both start one new profile, named after the first entry of the
  // metadata, or with empty names if there is none.
  if (!avProfiles.length) {
    const name = avProfileMetadata?.[0]?.displayName ?? "";
    const names = { avProfile: name, avProfileName: name, vlanName: name };
    const isIgmpQuerier = stored ? "no" : "";
    return { avProfiles: [{ ...names, vlanID: 0, accessPorts: [], trunkPorts: [], isIgmpQuerier, isNewProfile: true }] };
  }
  const toOptions = (ports: AvPort[] = []) =>
    ports.map(({ portId, name }) => ({ id: portId, value: portId, label: name || String(portId) }));
  return {
    avProfiles: avProfiles.map((profile) => ({
      ...profile,
      avProfileName: profile.avProfile,
      vlanName: profile.vlanName || profile.avProfile,
      isIgmpQuerier: profile.isIgmpQuerier ? "yes" : "no",
      accessPorts: toOptions(profile.accessPorts),
      trunkPorts: toOptions(profile.trunkPorts),
    })),
  };
}

export function toAvProfileChange(profile: AvProfileValues): AvProfileChange {
  // Option ids may be strings, and the write takes numbers: "7" becomes 7.
  const toIds = (options: SelectOption[]) => options.map(({ id }) => Number(id));
  return {
    ...profile,
    avProfileName: profile.avProfile,
    vlanName: profile.isNewProfile ? profile.avProfile : profile.vlanName,
    vlanID: Number(profile.vlanID),
    isIgmpQuerier: profile.isIgmpQuerier === "yes",
    accessPorts: toIds(profile.accessPorts),
    trunkPorts: isDefaultVlan(profile.vlanID) ? [] : toIds(profile.trunkPorts),
  };
}

export function newVlanFault(text: string, vlans: { vlanID: number }[]) {
  // Number("") is 0, so the empty text has to be caught before the range. The pattern comes last
  // for what the range lets through: "0123" reads as 123, and "abc" as NaN, which fails both
  // comparisons.
  const id = Number(text);
  if (!text) return "VLAN ID is required";
  if (id < 2 || id > 4094) return "VLAN ID must be between 2-4094";
  if (!/^[1-9]\d*$/.test(text)) return "VLAN ID must be an integer between 2-4094";
  return vlans.some(({ vlanID }) => Number(vlanID) === id) ? `VLAN ID ${id} already exists` : undefined;
}

const isLag = ({ name = "" }: AvPort) => /lag/i.test(name);
/**
 * Compared as text, since an id can be 7 on one side and "7" on the other.
 */
const isAmong = (chosen: SelectOption[], { portId }: AvPort) => chosen.some(({ id }) => String(id) === String(portId));
const toOption = ({ portId, deviceName }: AvPort) => ({ id: portId, value: portId, label: `${portId}. ${deviceName || "-"}` });

function portRemark(port: AvPort, isOnOtherVlan: boolean) {
  if (port.isNetworkDevice) return "Network Device";
  if (isLag(port)) return "LAG";
  return isOnOtherVlan ? `Access Port on VLAN ${port.vlanID}` : undefined;
}

/**
 * On VLAN 1 a trunk port stays open, as does one chosen as a trunk, because toAvProfileChange
 * drops the trunks there. On VLAN 20 both are closed. A port without a VLAN gives NaN > 1, which
 * is false, so it gets no VLAN remark.
 */
export function accessOption(port: AvPort, { vlanID, trunkPorts }: Pick<AvProfileValues, "vlanID" | "trunkPorts">): SelectOption {
  const isTrunk = port.type === "trunk";
  return {
    ...toOption(port),
    disabled: port.isNetworkDevice || isLag(port) || (!isDefaultVlan(vlanID) && (isTrunk || isAmong(trunkPorts, port))),
    secondaryText: isTrunk ? "Trunk Port" : portRemark(port, Number(port.vlanID) > 1),
  };
}

/**
 * A network device stays open as a trunk, though it keeps its remark. A missing VLAN counts as 1.
 */
export function trunkOption(port: AvPort, accessPorts: SelectOption[]): SelectOption {
  return {
    ...toOption(port),
    disabled: isLag(port) || isAmong(accessPorts, port),
    secondaryText: portRemark(port, port.type === "access" && !isDefaultVlan(port.vlanID ?? 1)),
  };
}

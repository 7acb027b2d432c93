/*
 * Carries a router's WAN settings from the stored record to the form, from the form to the write,
 * and back into the record. `toWanValues` adds the form's multi-WAN switch, `newSecondWan`
 * supplies an entry to add, `wanPortsToSend` turns the form's values into changes, and
 * `applyWanChanges` folds such changes into the record. A WAN is matched to its `portConfig` entry
 * and to its earlier self by place in the list alone, so the order has to hold along the whole
 * path.
 */
import type { RouterOption } from "../routerFields";

export type WanPortSettings = {
  interface?: string;
  name?: string;
  speed?: string;
  /** A `requestValue` of `setConnectionTypeOptions`; routers spell them in different cases. */
  connection?: string;
  ip?: string;
  mask?: string;
  gateway?: string;
  dns1?: string;
  dns2?: string;
  useStaticIP?: boolean;
  useStaticDNS?: boolean;
  autoMtu?: boolean;
  mtu?: number | null;
  username?: string;
  password?: string;
  keepAlive?: boolean;
  /** Seconds. */
  redialPeriod?: number | string | null;
  connectOnDemand?: number | null;
  mssClamp?: boolean;
  vlanEnable?: boolean;
  vlanID?: number;
  internalLANIPRangeStart?: string;
  internalLANIPRangeEnd?: string;
  advWanMode?: string;
  nsdConfigAction?: string;
};

export type AdvancedWan = {
  multiWanCapable?: boolean;
  setConnectionTypeOptions?: RouterOption[];
  setSpeedOptions?: RouterOption[];
  setAdvWanMode?: RouterOption[];
  setNsdConfigAction?: RouterOption[];
};

export type RouterWanSettings = {
  wanPorts: WanPortSettings[];
  /** In the order of `wanPorts`. */
  portConfig?: WanPortSettings[];
  multiWanConfig?: object;
  advancedWan?: AdvancedWan;
};

export type WanSettingsValues = RouterWanSettings & { multiWanEnabledUI: boolean };

/** A WAN as it is written. */
export type WanPortChange = Omit<WanPortSettings, "connection" | "ip" | "mask" | "gateway"> & {
  /**
   * The connection type in capitals, "PPPOE" for "PPPoE"; `applyWanChanges` compares in capitals
   * to get the router's own spelling back.
   */
  dnsMode: string;
  staticConnection?: Pick<WanPortSettings, "ip" | "mask" | "gateway">;
};

/**
 * Addresses and DNS servers are taken over from the WAN passed in, but both static flags start
 * off.
 */
export function newSecondWan({ ip, mask, gateway, dns1, dns2 }: WanPortSettings): WanPortSettings {
  return {
    interface: "WAN2",
    name: "WAN 2",
    connection: "DHCP",
    ip,
    mask,
    gateway,
    dns1,
    dns2,
    useStaticIP: false,
    useStaticDNS: false,
    autoMtu: true,
    mtu: 0,
    username: "",
    password: "",
    keepAlive: false,
    redialPeriod: 0,
    connectOnDemand: 0,
    mssClamp: false,
    vlanEnable: false,
    vlanID: 0,
    internalLANIPRangeStart: "",
    internalLANIPRangeEnd: "",
  };
}

export const toWanValues = (settings: RouterWanSettings): WanSettingsValues => ({
  ...settings,
  multiWanEnabledUI: settings.wanPorts.length > 1,
});

export function wanPortsToSend({ wanPorts, portConfig = [], multiWanEnabledUI }: WanSettingsValues): WanPortChange[] {
  // With multi-WAN off only the first WAN goes out, even if the form still holds a second.
  const wans = multiWanEnabledUI ? wanPorts : wanPorts.slice(0, 1);
  // Later keys win. `name` and `speed` from `portConfig` count only when the WAN has no such key
  // itself, and the zeros have to follow `...entry`, or its nulls would replace them. `vlanID` is
  // kept out of `entry` so that the 0 for a disabled VLAN stands.
  return wans.map(({ connection = "", ip, mask, gateway, vlanID, advWanMode, nsdConfigAction, ...entry }, index) => ({
    dnsMode: connection.toUpperCase(),
    staticConnection: { ip, mask, gateway },
    name: portConfig[index]?.name ?? "",
    // A WAN that was just added has none yet.
    speed: portConfig[index]?.speed ?? "",
    vlanID: entry.vlanEnable === false ? 0 : vlanID,
    // A select that was left blank adds nothing.
    advWanMode: advWanMode || undefined,
    nsdConfigAction: nsdConfigAction || undefined,
    ...entry,
    // An emptied number is null in the form.
    ...(entry.mtu === null && { mtu: 0 }),
    ...(entry.redialPeriod === null && { redialPeriod: 0 }),
    ...(entry.connectOnDemand === null && { connectOnDemand: 0 }),
  }));
}

/** Makes the record read as the router will report it. */
export function applyWanChanges(record: RouterWanSettings, changes: WanPortChange[]) {
  const offered = record.advancedWan?.setConnectionTypeOptions ?? [];
  // `speed` is split off because the change of speed belongs to `portConfig`, not to the WAN
  // entry.
  const apply = (wan: WanPortSettings = {}, { dnsMode, staticConnection, name, speed, ...fields }: WanPortChange) => ({
    ...wan,
    ...fields,
    ...staticConnection,
    name,
    connection: offered.find(({ requestValue }) => requestValue.toUpperCase() === dnsMode)?.requestValue ?? dnsMode,
  });
  // The changes set the length of both lists, so a WAN that was not sent drops out of the record.
  record.wanPorts = changes.map((change, place) => apply(record.wanPorts[place], change));
  record.portConfig = changes.map(({ name, speed, staticConnection }, place) => {
    const port = record.portConfig?.[place];
    // A blank speed keeps the known one: "" over a stored "1G" leaves "1G".
    return { ...port, ...staticConnection, name, speed: speed || port?.speed };
  });
}

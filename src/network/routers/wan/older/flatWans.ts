/*
 * Turns a router's list of WANs into one flat record for a form, and builds the change to send for
 * one WAN out of such a record. Both directions number the WANs from 1 by their place in the list,
 * so that order must hold between flattening and sending.
 */
import type { RouterWanSettings, WanPortChange, WanPortSettings } from "../wanSettings";

/** All WANs in one record. Each field's name ends in its WAN's number: "dns11" is `dns1` of WAN 1. */
export type FlatWans = Record<string, unknown>;

export const flatNameOf = (portNumber: number) => (field: keyof WanPortSettings) => `${field}${portNumber}`;

export function flattenWans({ wanPorts, portConfig = [] }: RouterWanSettings): FlatWans {
  const fields = wanPorts.flatMap((wan, position) => {
    // Matched by interface, not by place. Fields of the port's entry win over the WAN's own;
    // without an entry nothing is added.
    const port = portConfig.find((entry) => entry.interface === wan.interface);
    return Object.entries({ ...wan, ...port }).map(([field, value]) => [`${field}${position + 1}`, value]);
  });
  return Object.fromEntries(fields);
}

export function flatWanToSend(values: FlatWans, portNumber: number): WanPortChange {
  const value = <Field extends keyof WanPortSettings>(field: Field) => values[flatNameOf(portNumber)(field)] as WanPortSettings[Field];
  // "Static" becomes "STATIC" and "PPPoE" becomes "PPPOE"; a missing connection becomes "".
  const dnsMode = value("connection")?.toUpperCase() ?? "";
  const common = {
    dnsMode,
    dns1: value("dns1") ?? "",
    dns2: value("dns2") ?? "",
    staticConnection: { ip: value("ip"), mask: value("mask"), gateway: value("gateway") },
    autoMtu: value("autoMtu"),
  };
  const useStaticDNS = value("useStaticDNS");
  if (dnsMode !== "PPPOE") {
    return { ...common, mtu: value("mtu"), name: value("name"), speed: value("speed"), useStaticDNS: dnsMode === "STATIC" || useStaticDNS };
  }
  // A redial period of "45" is sent as 45, and an emptied one as 0, since `parseInt` gives NaN for
  // it.
  return {
    ...common,
    keepAlive: value("keepAlive"),
    username: value("username"),
    password: value("password"),
    redialPeriod: Number.parseInt(String(value("redialPeriod")), 10) || 0,
    useStaticDNS,
    useStaticIP: value("useStaticIP"),
  };
}

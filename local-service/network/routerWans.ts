/*
 * Holds the WANs of each router and gives the port configuration its own view of them. The WAN
 * settings and the port configuration work on the same stored list, so a name or speed changed
 * through one shows in the other.
 */
import type { WanPortSettings } from "~/network/routers/wan/wanSettings";
import { type Device, stateById, type World } from "../world";
import { wanSpeedOptions } from "./portOptions";

export type Wan = WanPortSettings & { status: string; dnsMode: string };

const FACTORY_WAN = {
  speed: "AUTO",
  connection: "DHCP",
  dnsMode: "DHCP",
  mask: "255.255.255.0",
  dns2: "0.0.0.0",
  useStaticIP: false,
  useStaticDNS: false,
  autoMtu: true,
  mtu: 1500,
  username: "",
  password: "",
  keepAlive: false,
  redialPeriod: 30,
  connectOnDemand: 0,
  mssClamp: false,
  vlanEnable: false,
  vlanID: 0,
  internalLANIPRangeStart: "",
  internalLANIPRangeEnd: "",
  advWanMode: "NAT",
  nsdConfigAction: "LOG",
};

export function factoryWan(position: number): Wan {
  const network = position === 0 ? "203.0.113" : "198.51.100";
  return {
    ...FACTORY_WAN,
    interface: `WAN${position + 1}`,
    name: `WAN ${position + 1}`,
    status: position === 0 ? "PRIMARY" : "BACKUP",
    ip: `${network}.24`,
    gateway: `${network}.1`,
    dns1: `${network}.53`,
  };
}

export const wanPortsOf = stateById(() => [factoryWan(0), factoryWan(1)]);

/** The WANs as the port configuration tells of them; only a router has any. */
export function wanPortConfig(world: World, { deviceId, type, macAddress }: Device) {
  if (!type.startsWith("ROUTER")) return [];
  return wanPortsOf(world, deviceId).map(({ interface: port, name, speed }, position) => {
    // Replaces the last two characters of the router's own address: one that ends in 3C gives F0
    // for the first WAN and F1 for the second.
    const mac = `${macAddress.slice(0, -2)}F${position}`;
    return {
      interface: port,
      name,
      mac,
      isUp: true,
      actualSpeed: "1G FULL",
      setSpeed: speed,
      duplex: "FULL",
      setSpeedOptions: wanSpeedOptions,
    };
  });
}

/** The port configuration names them by position. */
export function changeWanPorts(world: World, deviceId: string, sent: { name?: string; setSpeed?: string }[] = []) {
  wanPortsOf(world, deviceId).forEach((wan, position) => {
    // A WAN without an entry, or an entry without one of these fields, keeps what it has.
    const { name = wan.name, setSpeed: speed = wan.speed } = sent[position] ?? {};
    Object.assign(wan, { name, speed });
  });
}

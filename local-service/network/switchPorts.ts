import type { NetworkPort, NetworkPortDevice } from "~/network/ports/NetworkPort";
import { devicesAt } from "../records";
import { type Device, stateById, type World } from "../world";
import { copperLink, fibreLink } from "./portOptions";

export const CASTLINE_PROFILE = "castlinev3";

export type SwitchPort = NetworkPort & {
  interface: string;
  /** What the switch itself sees on the port. */
  seen: NetworkPortDevice[];
  /** What an installer has declared; a rescan forgets it. */
  assigned?: { mac?: string; unmanagedName?: string };
};

const stranger = (deviceName: string, mac: string, manufacturer: string) => ({ id: mac, deviceName, mac, manufacturer });

/** The location's own equipment where it has some of that kind, then one port with two strangers behind an unmanaged switch. */
function seenOnPorts(world: World, { locationId }: Device): NetworkPortDevice[][] {
  const neighbours = locationId ? devicesAt(world, locationId) : [];
  const own = (kind: string) =>
    neighbours
      .filter((device) => device.kind === kind)
      .slice(0, 1)
      .map(({ deviceId, name, macAddress, brand }) => {
        return { id: deviceId, deviceName: name, mac: macAddress, manufacturer: brand, primary: true, inVelmora: true };
      });
  return [
    own("camera"),
    own("access-point"),
    own("hub"),
    [stranger("Office printer", "02:7C:10:44:0A:01", "Inkwell"), stranger("Till", "02:7C:10:44:0A:02", "Counterline")],
    [{ ...stranger("Gate intercom", "02:7C:10:44:0B:01", "Portico"), primary: true }],
  ];
}

function port(name: string, address: string, fields: Partial<SwitchPort>): SwitchPort {
  const link = fields.isSfp || fields.isModule ? fibreLink : copperLink;
  const traffic = fields.isUp && { rx: 48_211_904, tx: 391_530_112, errorsSent: 0, errorsReceived: 2 };
  return { name, interface: address, seen: [], vlan: 1, aggregationGroup: "NONE", ...link, ...traffic, ...fields };
}

const routerPorts = () => [1, 2].map((n) => port(`LAN ${n}`, `LAN${n}`, { isUp: n === 1, actualSpeed: "1G FULL" }));

function sampleProfile({ avProfiles, isCastlineCapable }: Device, number: number) {
  if (avProfiles && number >= 9 && number <= 12) return { name: "dante" };
  return isCastlineCapable && (number === 13 || number === 14) ? { name: CASTLINE_PROFILE } : undefined;
}

/** The LAN ports of a switch or router. A switch model's name holds its number of copper ports. A switch has two SFP ports more; a large one has four, and a module. */
export const switchPortsOf = stateById((deviceId, world) => {
  const device = world.devices.get(deviceId);
  if (device?.type.startsWith("ROUTER")) return routerPorts();
  const count = Number(device?.model.match(/-SW-(\d+)/)?.[1] ?? 0);
  if (!device || !count) return [];
  const seen = seenOnPorts(world, device);
  const hasPoe = device.model.endsWith("-POE");

  const copper = Array.from({ length: count }, (_, index) => {
    const avProfile = sampleProfile(device, index + 1);
    const isUp = index < seen.length;
    return port(`Port ${index + 1}`, `1/0/${index + 1}`, { hasPoe, avProfile, isUp, seen: seen[index] ?? [], actualSpeed: "1G FULL" });
  });
  const sfp = (count >= 24 ? [1, 2, 3, 4] : [1, 2]).map((n) =>
    port(`SFP ${n}`, `1/0/${count + n}`, { isSfp: true, isUp: n === 1, actualSpeed: "10G FULL" }),
  );
  const module = [1, 2].map((n) => port(`Module port ${n}`, `1/1/${n}`, { isModule: true, isUp: n === 1, actualSpeed: "10G FULL" }));
  return [...copper, ...sfp, ...(count >= 24 ? module : [])];
});

export function attachedDevices({ seen, assigned }: SwitchPort): NetworkPortDevice[] {
  if (!assigned) return seen;
  const devices = seen.map((device) => ({ ...device, primary: device.mac === assigned.mac }));
  return assigned.unmanagedName ? [{ deviceName: assigned.unmanagedName, isUnmanagedDevice: true, primary: true }, ...devices] : devices;
}

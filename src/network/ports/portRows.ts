import type { PoePortSettings } from "~/services/slices/poeSettings.slice";
import type { NetworkPort, PortConfig, SwitchAcl } from "./NetworkPort";

export type NetworkType = "LAN" | "WAN";

/** A module's port is numbered with a text: "2/1". */
export type PortNumber = number | string;

export type PortControlRow = NetworkPort & { id: string; number: PortNumber; networkType: NetworkType; hasCastline?: boolean };

export const CASTLINE_ACL = "Shaping-100Mbps";

export const castlineInterfaces = (acls: SwitchAcl[] | undefined) =>
  acls
    ?.find(({ ACLName }) => ACLName === CASTLINE_ACL)
    ?.interfaces?.split(", ")
    .filter(Boolean) ?? [];

export const defaultPortName = (number: PortNumber) => `Port ${number}`;

function portNumber(port: NetworkPort, index: number): PortNumber {
  if (!port.interface) return index + 1;
  const segments = port.interface.split("/");
  return port.isModule ? segments.slice(1, 3).join("/") : Number(segments.at(-1));
}

/** `ports` is the whole LAN or WAN list: a port without an interface is known by its place in it. */
export function toPortRows(ports: NetworkPort[] | undefined, networkType: NetworkType): PortControlRow[] {
  return (ports ?? []).map((port, index) => {
    return { ...port, id: `${networkType}-${port.interface || index}`, number: portNumber(port, index), networkType };
  });
}

/** `acls` is given for a switch that can carry Castline. */
export function groupPortRows(config: PortConfig | undefined, poeValues: PoePortSettings[], acls?: SwitchAcl[]) {
  const lanPorts = toPortRows(config?.lanPorts, "LAN");
  const inCastline = castlineInterfaces(acls);

  // PoE settings belong to a downlink by their place in the list, whatever their number.
  const withPoe = (row: PortControlRow, index: number): PortControlRow => ({
    ...poeValues[index],
    ...row,
    poePower: row.poePower ?? poeValues[index]?.powerConsumption ?? 0,
    ...(acls && row.interface && { hasCastline: inCastline.includes(row.interface) }),
  });

  return {
    downPorts: lanPorts.filter(({ isSfp }) => !isSfp).map(withPoe),
    upPorts: lanPorts.filter(({ isSfp }) => isSfp),
    modulePorts: lanPorts.filter(({ isModule }) => isModule),
    wanPorts: toPortRows(config?.wanPorts, "WAN"),
  };
}

function attachedDeviceLabel({ portDevices, number }: PortControlRow) {
  if (!portDevices?.length) return defaultPortName(number);
  return portDevices.find((device) => device.primary || device.isUnmanagedDevice)?.deviceName || "-";
}

/** The rows, with those of the given numbers named after what is attached to them. */
export function withSyncedLabels(rows: PortControlRow[], numbers: PortNumber[]) {
  return rows.map((row) => (numbers.includes(row.number) ? { ...row, name: attachedDeviceLabel(row) } : row));
}

/** A module is listed by its first port. */
export function listModules(modulePorts: PortControlRow[]) {
  return modulePorts
    .filter((port) => /^[^/]*\/[^/]*\/1$/.test(port.interface ?? ""))
    .sort((a, b) => String(a.number).localeCompare(String(b.number)));
}

/** "10G FULL" is shown as "10G Full". */
export function moduleStatusText(actualSpeed = "") {
  return actualSpeed.toLowerCase().replace(/(^| )\d*[^\d ]/g, (wordStart) => wordStart.toUpperCase());
}

/*
 * Turns one device and its ports into a flat list of nodes with the edges between them, and
 * supplies the colours and icons to draw them with. `buildTopology` makes a tree of three levels:
 * the device, its ports, and the devices on those ports. The levels are tied together by `parent`
 * ids, not by nesting. The tree of the demo data is built once, when the module loads.
 */
import { demoDevice, demoPorts, type TopologyDevice, type TopologyPort } from "./demoData";

export type NodeStatus = "online" | "offline";

export type TopologyNode = {
  id: string;
  label: string;
  kind: "router" | "port" | "device";
  status: NodeStatus;
  /**
   * The id of the node one level up. The root has none.
   */
  parent?: string;
  /** Of a port; it labels the edge that leads there. */
  actualSpeed?: string;
  childCount: number;
};

export type TopologyEdge = { id: string; source: string; target: string; label: string; status: NodeStatus };

/** Top to bottom, or left to right. */
export type Direction = "TB" | "LR";

export const DeviceStatusColor = { ONLINE: "#4cae4f", OFFLINE: "#f44034" } as const;

export const statusColor = (status: string) => (status === "online" ? DeviceStatusColor.ONLINE : DeviceStatusColor.OFFLINE);

/**
 * The number is added only where the name lacks it: "LAN" on port 3 becomes "LAN (Port 3)", while
 * "Port 3" stays as it is.
 */
export const formatPortLabel = (name: string, portId: number) =>
  name.toLowerCase().includes(`port ${portId}`) ? name : `${name} (Port ${portId})`;

export function buildTopology({ deviceId, deviceName }: TopologyDevice, ports: TopologyPort[]) {
  const root: TopologyNode = { id: deviceId, label: deviceName, kind: "router", status: "online", childCount: ports.length };
  const branches = ports.flatMap(({ portId, name, isUp, actualSpeed, portDevices }): TopologyNode[] => {
    const status = isUp ? "online" : "offline";
    const id = String(portId);
    const devices = portDevices.map((device, position): TopologyNode => {
      // The port and the position keep ids unique when one device is listed twice. Device "a",
      // first on port 3, gets "3_a_0".
      return { id: `${id}_${device.id}_${position}`, label: device.deviceName, kind: "device", status, parent: id, childCount: 0 };
    });
    return [
      { id, label: formatPortLabel(name, portId), kind: "port", status, parent: deviceId, actualSpeed, childCount: devices.length },
      ...devices,
    ];
  });
  // The root is not among the branches, so an edge is made for each node that has a parent.
  // Devices carry no speed and get an empty label.
  const edges = branches.map(({ id, parent = "", actualSpeed = "", status }): TopologyEdge => {
    return { id: `${parent}-${id}`, source: parent, target: id, label: actualSpeed, status };
  });
  return { nodes: [root, ...branches], edges };
}

export const demoTopology = buildTopology(demoDevice, demoPorts);

export const ICON_SIZE = 40;

const glyphPaths: Record<string, string | undefined> = {
  router: "M2 8h20v9H2zm3 3v3h3v-3zm5.5 0v3h3v-3zm5.5 0v3h3v-3z",
  port: "M3 4h18v16H3zm3 3v7h3v3h6v-3h3V7z",
  device: "M2 4h20v13h-8v2h3v2H7v-2h3v-2H2zm2 2v9h16V6z",
};

export function makeStatusIconDataUri(kind: string, status: string) {
  // An unknown kind gets the glyph of a device.
  const path = `<path fill="${statusColor(status)}" fill-rule="evenodd" d="${glyphPaths[kind] ?? glyphPaths.device}"/>`;
  const markup = `<svg xmlns="http://www.w3.org/2000/svg" width="${ICON_SIZE}" height="${ICON_SIZE}" viewBox="0 0 24 24">${path}</svg>`;
  return `data:image/svg+xml;base64,${btoa(markup)}`;
}

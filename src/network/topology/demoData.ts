/**
 * Describes a switch, its ports and what is attached to them, with one fixed example to draw. The
 * ports cover the different cases: one device, several devices, a port that is down with a device,
 * and one that is down and empty.
 */
export type TopologyDevice = { deviceId: string; deviceName: string };
export type TopologyPort = {
  portId: number;
  name: string;
  isUp: boolean;
  actualSpeed: string;
  portDevices: { id: string; deviceName: string }[];
};

export const demoDevice: TopologyDevice = { deviceId: "64f1c09a7be2d3105a48e7c1", deviceName: "SN-310-SW-8-POE" };

/**
 * The id comes from the name: "Gate camera" becomes "gate-camera", so equal names give equal ids.
 */
const attached = (...names: string[]) => names.map((deviceName) => ({ id: deviceName.toLowerCase().replaceAll(" ", "-"), deviceName }));

export const demoPorts: TopologyPort[] = [
  { portId: 1, name: "Port 1", isUp: true, actualSpeed: "1G FULL", portDevices: attached("Lobby access point") },
  { portId: 2, name: "Gate", isUp: true, actualSpeed: "100M FULL", portDevices: attached("Gate camera") },
  { portId: 3, name: "Office", isUp: true, actualSpeed: "1G FULL", portDevices: attached("Printer", "Till", "Desk phone") },
  { portId: 4, name: "Port 4", isUp: false, actualSpeed: "", portDevices: attached("Terrace speaker") },
  { portId: 5, name: "Port 5", isUp: false, actualSpeed: "", portDevices: [] },
  { portId: 9, name: "Uplink", isUp: true, actualSpeed: "10G FULL", portDevices: attached("Main router") },
];

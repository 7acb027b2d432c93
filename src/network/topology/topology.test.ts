/*
 * Checks how ports and devices become a topology, and how that becomes the elements of the tree
 * diagram. Both tests share one switch with a port that is down and an uplink that is up.
 */
import { expect, it } from "vitest";
import { buildTopology, DeviceStatusColor } from "./topology";
import { treeElements } from "./treeDiagram";

/**
 * The same device hangs on both ports and twice on the uplink, so its node ids need the port and a
 * running number to stay distinct.
 */
const till = { id: "till", deviceName: "Till" };
const topology = buildTopology({ deviceId: "switch", deviceName: "Switch" }, [
  { portId: 5, name: "Port 5", isUp: false, actualSpeed: "", portDevices: [till] },
  { portId: 25, name: "Uplink", isUp: true, actualSpeed: "1G", portDevices: [till, till] },
]);

it("hangs devices on their ports, in the state of the port", () => {
  expect(topology.nodes.map(({ id, label, status }) => [id, label, status])).toEqual([
    ["switch", "Switch", "online"],
    ["5", "Port 5", "offline"],
    ["5_till_0", "Till", "offline"],
    ["25", "Uplink (Port 25)", "online"],
    ["25_till_0", "Till", "online"],
    ["25_till_1", "Till", "online"],
  ]);
  expect(topology.edges.map(({ label }) => label)).toEqual(["", "", "1G", "", ""]);
});

it("makes a group only of a port with several devices", () => {
  const elements = treeElements(topology).map(({ data }) => data);
  expect(elements.filter(({ parent }) => parent).map(({ id }) => id)).toEqual(["25_till_0", "25_till_1"]);
  // The id of an edge is its two ends joined, here "5" and "5_till_0".
  expect(elements.find(({ id }) => id === "5-5_till_0")?.color).toBe(DeviceStatusColor.OFFLINE);
});

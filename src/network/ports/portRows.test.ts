/*
 * Checks how raw port lists become numbered, grouped and labelled rows, using plain data and no
 * rendering. The fixtures mix ports with and without an interface, because numbers and ids then
 * come from different sources.
 */
import { expect, it } from "vitest";
import type { NetworkPort } from "./NetworkPort";
import { groupPortRows, listModules, moduleStatusText, toPortRows, withSyncedLabels } from "./portRows";

/**
 * Places matter here: the fourth and fifth ports have no interface and are numbered 4 and 5 by
 * their place.
 */
const lanPorts: NetworkPort[] = [
  { interface: "1/0/7" },
  { interface: "1/0/9", isSfp: true },
  { interface: "1/3/1", isModule: true, poePower: 2 },
  { isSfp: true },
  {},
];
const poe = [11, 12].map((number) => ({ number, maxPowerAllocation: "AUTO", powerConsumption: number }));

it("numbers and groups the ports, and pairs PoE settings with downlinks by place", () => {
  const acls = [
    { ACLName: "Other", interfaces: "1/3/1" },
    { ACLName: "Shaping-100Mbps", interfaces: "1/3/10, 1/0/7" },
  ];
  const rows = groupPortRows({ lanPorts, wanPorts: [{}] }, poe, acls);
  // The downlinks are the first, third and fifth ports. The first takes the draw 11, the second
  // keeps its own 2 over the offered 12, and the third finds no setting left and gets 0. "1/3/1"
  // is not in Castline, although "1/3/10" begins with it.
  expect(rows.downPorts.map(({ id, number, poePower, hasCastline }) => [id, number, poePower, hasCastline])).toEqual([
    ["LAN-1/0/7", 7, 11, true],
    ["LAN-1/3/1", "3/1", 2, false],
    ["LAN-4", 5, 0, undefined],
  ]);
  expect(rows).toMatchObject({ upPorts: [{ number: 9 }, { number: 4 }], modulePorts: [{ number: "3/1" }], wanPorts: [{ id: "WAN-0" }] });
});

it.each<[NetworkPort["portDevices"], string]>([
  [undefined, "Port 1"],
  [[], "Port 1"],
  [[{ deviceName: "Till" }], "-"],
  [[{ primary: true }], "-"],
  [[{ deviceName: "Till" }, { deviceName: "Camera", primary: true }], "Camera"],
  [[{ deviceName: "Hub", isUnmanagedDevice: true }], "Hub"],
])("labels a port with %j as %s", (portDevices, label) => {
  // The rows are numbered 1 and 2, and only 1 is synced, so "Other" must survive.
  const rows = toPortRows([{ name: "Old", portDevices }, { name: "Other" }], "LAN");
  expect(withSyncedLabels(rows, [1]).map(({ name }) => name)).toEqual([label, "Other"]);
});

it("lists each module once, in order", () => {
  const ports = ["1/3/1", "1/2/11", "1/2/1", "1/4/1/1"].map((address) => ({ interface: address, isModule: true }));
  // "1/2/11" is not a first port and "1/4/1/1" has a segment too many, so two modules remain,
  // sorted by number.
  expect(listModules(toPortRows(ports, "LAN")).map(({ number }) => number)).toEqual(["2/1", "3/1"]);
});

it.each([
  ["10G FULL", "10G Full"],
  ["100MBPS half", "100Mbps Half"],
  ["NOT CONNECTED", "Not Connected"],
  [undefined, ""],
])("shows the module status %s as %j", (speed, text) => expect(moduleStatusText(speed)).toBe(text));

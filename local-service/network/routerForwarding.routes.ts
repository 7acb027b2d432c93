/*
 * Reads and replaces a router's port forwarding rules, kept per device. The put route takes the
 * full list, checks the rules that changedIn picks out, and then swaps the stored list in one
 * step. Devices of type ROUTER differ from the others: their sample rules use a single internal
 * port, and they get no external addresses.
 */
import { externalEnd, type PortForwardingRule } from "~/network/routers/forwarding/portRules";
import { ok, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { changedIn, checkAddresses, checkList, routerRefusal } from "./routerRefusals";
import { wanPortsOf } from "./routerWans";

const protocol = [
  { displayName: "TCP", requestValue: "TCP" },
  { displayName: "UDP", requestValue: "UDP" },
  { displayName: "Both", requestValue: "BOTH" },
];

export const forwardingOf = stateById((deviceId, world) => {
  const usesSingleInternalPort = world.devices.get(deviceId)?.type === "ROUTER";

  // One port stands for a range of one: [8443] starts and ends at 8443. [5060, 5070] covers both
  // ends outside, but with a single internal port the inside runs from 5060 to 5060. The given
  // fields come last, so they can replace any value above them.
  function rule(
    description: string,
    host: number,
    [start, end = start]: number[],
    fields: Partial<PortForwardingRule>,
  ): PortForwardingRule {
    return {
      description,
      enabled: true,
      internalIP: `192.168.1.${host}`,
      internalPortRangeStart: start,
      internalPortRangeEnd: usesSingleInternalPort ? start : end,
      externalPortRangeStart: start,
      externalPortRangeEnd: end,
      protocol: "TCP",
      source: "User",
      ...fields,
    };
  }

  const rules = [
    rule("Recorder", 50, [8443], usesSingleInternalPort ? {} : { wanPortName: "203.0.113.24" }),
    rule("Intercom", 60, [5060, 5070], { protocol: "UDP", enabled: false }),
    rule("Games console", 70, [3074], { protocol: "BOTH", source: "uPnP" }),
  ];
  return { usesSingleInternalPort, rules };
});

export default function routerForwardingRoutes(routes: Routes, world: World) {
  routes.get("/v1/router/portforwarding", (call) => {
    const { deviceId, type } = reachableDevice(call, world, call.req.query("deviceId"));
    // Each entry is an object with one key, the interface name, holding that port's address.
    const externalIp = type === "ROUTER" ? [] : wanPortsOf(world, deviceId).map((wan) => ({ [String(wan.interface)]: wan.ip }));
    return ok(call, { ...forwardingOf(world, deviceId), externalIp, protocol });
  });

  routes.put("/v1/router/portforwarding", async (call) => {
    const { deviceId, rules } = await call.req.json<{ deviceId: string; rules: PortForwardingRule[] }>();
    const stored = forwardingOf(world, reachableDevice(call, world, deviceId).deviceId);
    checkList("rules", rules);
    // The address and port checks cover only the changed rules, but the whole list is stored, so a
    // rule left out of the request is deleted.
    const changed = changedIn(rules, stored.rules);
    checkAddresses(...changed.map(({ internalIP }) => internalIP));
    const ports = changed.flatMap((rule) => [
      rule.internalPortRangeStart,
      rule.internalPortRangeEnd,
      rule.externalPortRangeStart,
      externalEnd(rule),
    ]);
    // Number.isInteger refuses text such as "80" as well as fractions and missing values, so ports
    // must be sent as numbers.
    if (!ports.every((port) => Number.isInteger(port) && port >= 1 && port <= 65_535))
      throw routerRefusal("A port lies between 1 and 65535.");

    // Rules carry no id, so the internal address and the first external port together identify
    // one.
    const storedSource = ({ internalIP, externalPortRangeStart }: PortForwardingRule) =>
      stored.rules.find((rule) => rule.internalIP === internalIP && rule.externalPortRangeStart === externalPortRangeStart)?.source;
    stored.rules = rules.map((rule) => ({ ...rule, source: rule.source ?? storedSource(rule) ?? "User" }));
    return ok(call);
  });
}

/*
 * Plays the part of a hub that probes hosts, sends its logs, and acts on other devices of its
 * site. Requests first look up the hub through `reachableDevice`, and the target of an action or
 * of saved data through `ownDevice`. Probes change nothing; actions and saved properties are
 * written to the target's record, and accepted actions are also kept in `performedActionsOf`.
 */
import type { HubAction, PersistedProtocolProperty } from "~/services/slices/protocolData.slice";
import { ok, Refusal, type Routes } from "../answers";
import { devicesAt, isConnected, ownDevice, reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";
import { carryOut } from "./protocolData";

const PROBE_MS = 2000;

/** By target device: what hubs have been told to do to it, oldest first. */
export const performedActionsOf = stateById((): HubAction[] => []);

/**
 * This one prefix decides what counts as the site's network. A host in another private range is
 * treated as one on the internet.
 */
const isLocalHost = (host: string) => host.startsWith("192.168.");

/** On the site's network only connected devices answer; on the internet every host does, except those under ".invalid". */
async function answersProbe(world: World, prober: Device, host: string) {
  // A missing host becomes an empty string and fails the pattern. The first character must be a
  // letter, digit, underscore or colon, so a leading dash is refused too.
  if (!/^[\w:][\w.:-]*$/.test(host ?? "")) throw new Refusal(400, "The host is neither a name nor an address.");
  // The request stays open while the agent probes, so this wait is a real one.
  await new Promise((resolve) => setTimeout(resolve, PROBE_MS));
  if (!isLocalHost(host)) return !host.endsWith(".invalid");
  return devicesAt(world, prober.locationId ?? "").some((device) => device.lanAddress === host && isConnected(device));
}

export default function hubToolRoutes(routes: Routes, world: World) {
  routes.post("/v1/devices/pinghost", async (call) => {
    const { deviceId, host } = await call.req.json();
    const outcome = (await answersProbe(world, reachableDevice(call, world, deviceId), host))
      ? { packetsReceived: 4, packetLoss: 0, rttAverage: isLocalHost(host) ? 0.8 : 14.2 }
      : { packetsReceived: 0, packetLoss: 100, rttAverage: 0 };
    return ok(call, { host, packetsSent: 4, ...outcome });
  });

  routes.post("/v1/devices/traceroutehost", async (call) => {
    const { deviceId, host } = await call.req.json();
    const isReached = await answersProbe(world, reachableDevice(call, world, deviceId), host);
    // A local host is one hop away, an internet host comes third after two routers. An undefined
    // last hop marks a host that did not answer and is printed as asterisks.
    const hops = [...(isLocalHost(host) ? [] : ["192.168.1.1", "203.0.113.1"]), isReached ? host : undefined];
    // For an internet host that answers, n runs from 0 to 2 and the times read under 1, 6.7 and
    // 13.4 ms.
    const lines = hops.map((hop, n) => ` ${n + 1}  ${hop ? `${hop}  ${n === 0 ? "<1" : (n * 6.7).toFixed(1)} ms` : "* * *"}`);
    return ok(call, { raw: [`traceroute to ${host}, 30 hops max`, ...lines].join("\n") });
  });

  routes.get("/v1/hub/getlogs", (call) => {
    const hub = reachableDevice(call, world, call.req.query("deviceId"));
    world.send({ to: call.var.user.username, subject: `System logs of ${hub.name}` });
    return ok(call, { deviceId: hub.deviceId });
  });

  routes.post("/v1/hub/performaction", async (call) => {
    const order = await call.req.json<HubAction>();
    reachableDevice(call, world, order.hubDeviceId);
    const target = ownDevice(call, world, order.targetDeviceId);
    carryOut(target, order);
    // `carryOut` throws on an action it refuses, so the list holds accepted actions alone.
    performedActionsOf(world, target.deviceId).push(order);
    return ok(call);
  });

  routes.put("/v1/hub/persistdata", async (call) => {
    const body = await call.req.json<{ hubDeviceId: string; targetDeviceId: string; persistData: PersistedProtocolProperty[] }>();
    reachableDevice(call, world, body.hubDeviceId);
    const target = ownDevice(call, world, body.targetDeviceId);
    const isWhole = Array.isArray(body.persistData) && body.persistData.every(({ protocol, property }) => protocol && property);
    if (!isWhole) throw new Refusal(400, "Each entry needs its protocol and its property.");
    const entries = [...((target.persistData ?? []) as PersistedProtocolProperty[]), ...body.persistData];
    // The key is protocol and property together. A later entry replaces an earlier one with the
    // same key but keeps its place in the list, and entries the request does not mention stay.
    target.persistData = [...new Map(entries.map((entry) => [`${entry.protocol} ${entry.property}`, entry])).values()];
    return ok(call);
  });
}

/*
 * Serves the wireless bridges of a location: listing, adding, changing, removing and testing them.
 * Each location has one array of bridges, which the handlers edit in place. Adding, changing and
 * removing begin with `readWrite`, which settles the location and refuses while its Wi-Fi is busy;
 * what is added or changed must also pass `check` before it is stored. The test routes start from
 * a device instead and find the bridge by its first access point.
 */
import type { BridgeSettings, ConnectionTestResult } from "~/wifi/bridges/wirelessBridges.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { isConnected, reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { familyOf } from "./wifiModels";
import { ownWifiSite, type WifiSite } from "./wifiSites";

type Bridge = BridgeSettings & { id: string; enabled: boolean; lastTest?: ConnectionTestResult };

const TEST_MS = 5000;

export const bridgesOf = stateById((): Bridge[] => []);

const candidates = (site: WifiSite) => site.accessPoints.filter((device) => ["AX", "AX7"].includes(familyOf(device)));
const joins = (bridge: Bridge, mac: string) => bridge.accessPoint1 === mac || bridge.accessPoint2 === mac;

/**
 * The figures follow from the settings alone: a bridge that is off reports only total loss, `5GHZ`
 * gives 620 Mbps, and any other radio 45 Mbps.
 */
function measure({ enabled, radio }: Bridge): ConnectionTestResult {
  if (!enabled) return { metrics: [{ label: "Packet Loss", value: "100 %", rating: "Poor" }] };
  const throughput = radio === "5GHZ" ? { value: "620 Mbps", rating: "Good" } : { value: "45 Mbps", rating: "Poor" };
  return {
    metrics: [
      { label: "Signal Strength", value: "-58 dBm", rating: "Good" },
      { label: "Throughput", ...throughput },
      { label: "Packet Loss", value: "0 %", rating: "Good" },
    ],
  };
}

export const keptBy = "cloud";

export default function wirelessBridgeRoutes(routes: Routes, world: World) {
  // Whatever the body holds besides the three named fields counts as settings. `enable` is the
  // request's word for the stored `enabled`.
  async function readWrite(call: Call) {
    const { locationId, id, enable, ...settings } = await call.req.json();
    const site = ownWifiSite(call, world, locationId);
    site.refuseWhileBusy();
    return { site, bridges: bridgesOf(world, site.locationId), id, enable, settings };
  }

  function check(site: WifiSite, bridge: Bridge) {
    const { id, ssid, radio, accessPoint1, accessPoint2 } = bridge;
    if (!ssid || !radio || accessPoint1 === accessPoint2) throw new Refusal(400, "A bridge needs a name, a radio and two access points.");
    for (const mac of [accessPoint1, accessPoint2]) {
      // A bridge does not stand in its own way: one that joins A and B can move to A and C, as its
      // own id is passed over.
      const isTaken = bridgesOf(world, site.locationId).some((other) => other.id !== id && joins(other, mac));
      if (isTaken || !candidates(site).some(({ macAddress }) => macAddress === mac))
        throw new Refusal(409, "The access point is not available.");
    }
    return bridge;
  }

  function found(bridge?: Bridge) {
    if (!bridge) throw new Refusal(404, "The bridge could not be found.");
    return bridge;
  }

  // Only the first end matches, so asking with the second access point's device ends in a 404.
  function bridgeWiredAt(call: Call, deviceId: string | undefined) {
    const { locationId, macAddress } = reachableDevice(call, world, deviceId);
    return found(bridgesOf(world, locationId ?? "").find(({ accessPoint1 }) => accessPoint1 === macAddress));
  }

  routes.get("/v1/wifi/bridges", (call) => {
    const site = ownWifiSite(call, world, call.req.query("locationId"));
    const bridges = bridgesOf(world, site.locationId);
    const devices = candidates(site);
    // `status` needs both ends to be present and connected; with one away the count is 1 and the
    // bridge shows as down.
    return ok(call, {
      options: devices.map(({ macAddress }) => ({ macAddress, available: !bridges.some((bridge) => joins(bridge, macAddress)) })),
      cloudBridgeTemplates: bridges.map(({ lastTest: _, ...bridge }) => ({
        ...bridge,
        status: bridge.enabled && devices.filter((device) => joins(bridge, device.macAddress) && isConnected(device)).length === 2,
      })),
    });
  });

  routes.post("/v1/wifi/bridges", async (call) => {
    const { site, bridges, enable, settings } = await readWrite(call);
    bridges.push(check(site, { ...settings, id: crypto.randomUUID(), enabled: Boolean(enable) }));
    return ok(call);
  });

  routes.put("/v1/wifi/bridges", async (call) => {
    const { site, bridges, id, enable, settings } = await readWrite(call);
    const stored = found(bridges.find((bridge) => bridge.id === id));
    // The check sees a merged copy, so a refused change leaves the stored bridge as it was.
    // Leaving out `enable` keeps the present state, while false turns the bridge off.
    Object.assign(stored, check(site, { ...stored, ...settings, enabled: enable ?? stored.enabled }));
    return ok(call);
  });

  routes.delete("/v1/wifi/bridges", async (call) => {
    const { bridges, id } = await readWrite(call);
    // `found` throws before the splice; an index of -1 would remove the last bridge.
    bridges.splice(bridges.indexOf(found(bridges.find((bridge) => bridge.id === id))), 1);
    return ok(call);
  });

  routes.get("/v1/wifi/bridges/test", (call) => ok(call, bridgeWiredAt(call, call.req.query("deviceId")).lastTest ?? { metrics: [] }));

  routes.post("/v1/wifi/bridges/test", async (call) => {
    const bridge = bridgeWiredAt(call, (await call.req.json()).deviceId);
    await new Promise((resolve) => setTimeout(resolve, TEST_MS));
    // Measured after the wait, so a change made during those five seconds counts.
    bridge.lastTest = measure(bridge);
    return ok(call, bridge.lastTest);
  });
}

/*
 * Answers the HTTP calls that read and change the networks of an access point that is configured
 * on its own. Each handler resolves the device through reachableDevice, then hands over to that
 * device's state object, which holds the rules for networks. Mode lists, MAC addresses and the
 * clock's time are added to the answers here and aren't stored.
 */
import { type Call, ok, Refusal, type Routes } from "../../answers";
import { reachableDevice } from "../../records";
import type { World } from "../../world";
import { ACCESS_POINT_MODES, accessPointNetworksOf, DEFAULT_NETWORK } from "./accessPointNetworks";
import { networkMac, wirelessMetaData } from "./wirelessRules";

const metaData = wirelessMetaData(ACCESS_POINT_MODES);

/** Some models answer these modes without their blanks and dashes. */
const asRead = (security = "") => (["WPA-PSK MIXED", "WPA MIXED"].includes(security) ? security.replace(/[- ]/g, "") : security);

export default function accessPointNetworkRoutes(routes: Routes, world: World) {
  // A body without a deviceId passes undefined, so the default applies and the query's deviceId is
  // used.
  const accessPoint = (call: Call, deviceId: unknown = call.req.query("deviceId")) =>
    accessPointNetworksOf(world, reachableDevice(call, world, deviceId).deviceId);

  routes.get("/v1/wap/networkstatus", (call) => ok(call, { ...accessPoint(call).status, dateTime: world.clock.isoNow() }));

  routes.get("/v1/wap/networkconfig", (call) => {
    const { deviceId, macAddress } = reachableDevice(call, world, call.req.query("deviceId"));
    const index = call.req.query("networkIndex");
    // Without an index the caller gets the starting values of a new network, which has no MAC
    // address yet.
    if (index === undefined) return ok(call, { ...DEFAULT_NETWORK, metaData });
    // The query gives text while network() compares with ===, hence Number: "1" finds index 1, and
    // "abc" becomes NaN, which equals nothing and ends in a 404.
    const { networkIndex, canDelete, ...settings } = accessPointNetworksOf(world, deviceId).network(Number(index));
    return ok(call, { ...settings, security: asRead(settings.security), mac: networkMac(macAddress, networkIndex), metaData });
  });

  routes.put("/v1/wap/networkconfig", async (call) => {
    const body = await call.req.json();
    accessPoint(call, body.deviceId).update(body);
    return ok(call);
  });

  routes.get("/v1/wap/guestnetworkconfig", (call) => {
    const settings = accessPoint(call).guestNetwork(call.req.query("interface"));
    return ok(call, { ...settings, security: asRead(settings.security), metaData });
  });

  routes.put("/v1/wap/guestnetworkconfig", async (call) => {
    const body = await call.req.json();
    accessPoint(call, body.deviceId).updateGuest(body);
    return ok(call);
  });

  routes.post("/v1/wap/network", async (call) => {
    const body = await call.req.json();
    accessPoint(call, body.deviceId).add(body);
    return ok(call);
  });

  routes.delete("/v1/wap/network", async (call) => {
    const { deviceId, networkIndex, ssid } = await call.req.json();
    accessPoint(call, deviceId).delete(networkIndex, ssid);
    return ok(call);
  });

  routes.get("/v1/wap/systemconfig", (call) => ok(call, accessPoint(call).system));

  routes.put("/v1/wap/systemconfig", async (call) => {
    const { deviceId, steeringEnabled, fastRoamingEnabled } = await call.req.json();
    const { system } = accessPoint(call, deviceId);
    if (typeof steeringEnabled !== "boolean" || typeof fastRoamingEnabled !== "boolean") {
      throw new Refusal(400, "Both steeringEnabled and fastRoamingEnabled are required.");
    }
    // system is the live object of the state, so this assignment is the save, and opMode stays as
    // it was. The check above comes first, so a refused call changes neither flag.
    Object.assign(system, { steeringEnabled, fastRoamingEnabled });
    return ok(call);
  });
}

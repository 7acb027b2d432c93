/*
 * Reads and replaces the list of VLANs that a hub scans, kept by device id and starting with one
 * entry. Reading needs a connected hub and is otherwise refused with 503. Writing stores the new
 * list whole and then restarts the hub.
 */
import type { ScannedVlan } from "~/services/facades/HubActions";
import { isIpv4, isSubnetMask } from "~/ui/validators/validators";
import { ok, Refusal, type Routes } from "../answers";
import { restartDevice } from "../devices/deviceLifecycle";
import { isConnected, ownDevice, reachableDevice } from "../records";
import { stateById, type World } from "../world";

export const vlanSettingsOf = stateById(() => ({ vlans: [{ id: 20, ip: "10.0.20.2", subnetMask: "255.255.255.0" }] as ScannedVlan[] }));

const isVlan = ({ id, ip, subnetMask }: ScannedVlan) =>
  Number.isInteger(id) && id >= 2 && id <= 4094 && isIpv4(ip) && isSubnetMask(subnetMask);

export default function vlanSettingsRoutes(routes: Routes, world: World) {
  routes.get("/v1/hub/vlansettings", (call) => {
    const hub = ownDevice(call, world, call.req.query("deviceId"));
    const err = "The Velmora Pro device is not connected.";
    if (!isConnected(hub)) throw new Refusal(503, err, { body: { err } });
    return ok(call, { deviceId: hub.deviceId, ...vlanSettingsOf(world, hub.deviceId) });
  });

  routes.put("/v1/hub/vlansettings", async (call) => {
    const { deviceId, vlans } = await call.req.json<{ deviceId: string; vlans: ScannedVlan[] }>();
    const hub = reachableDevice(call, world, deviceId);
    // One size comparison catches two faults: invalid entries are filtered out and repeated ids
    // collapse in the set, so ids 20 and 20 give 1 < 2 and are refused. An empty list gives 0 < 0,
    // passes and clears the setting.
    if (vlans.length > 16 || new Set(vlans.filter(isVlan).map(({ id }) => id)).size < vlans.length) {
      throw new Refusal(400, "At most 16 different VLANs can be scanned, each with an address and a mask.");
    }
    vlanSettingsOf(world, deviceId).vlans = vlans;
    restartDevice(world, hub, "VLAN settings changed", call.var.user);
    return ok(call);
  });
}

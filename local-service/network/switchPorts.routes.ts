/*
 * Serves the port configuration of switches and routers, and records what an installer declares to
 * be on a port. A read blends the stored ports with their PoE state and the router's WANs. A write
 * changes the stored ports themselves, so the next read shows it.
 */
import type { NetworkPort, PortConfig } from "~/network/ports/NetworkPort";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import type { Device, World } from "../world";
import { checkLink } from "./portOptions";
import { changeWanPorts, wanPortConfig } from "./routerWans";
import { isUnpowered } from "./switchPoe.routes";
import { attachedDevices, switchPortsOf } from "./switchPorts";
import { avSettingsOf } from "./switchProfiles.routes";

export default function switchPortRoutes(routes: Routes, world: World) {
  const portsOf = (call: Call, deviceId: unknown) => switchPortsOf(world, reachableDevice(call, world, deviceId).deviceId);

  function findPort(call: Call, deviceId: unknown, address: unknown) {
    const port = portsOf(call, deviceId).find((one) => one.interface === address);
    if (!port) throw new Refusal(404, "The port could not be found.");
    return port;
  }

  function portConfig(device: Device) {
    const { deviceId } = device;
    const lanPorts = switchPortsOf(world, deviceId).map((port, index): NetworkPort => {
      // seen and assigned are kept out of the answer; attachedDevices merges them into
      // portDevices.
      const { seen: _seen, assigned: _assigned, ...fields } = port;
      // Worked out on each read and never stored: when PoE for port 1 is disabled, the port shows
      // as down while its stored isUp stays true, so the link returns with the power. PoE numbers
      // its ports from 1, hence index + 1.
      const isUp = port.isUp && port.setSpeed !== "Disabled" && !isUnpowered(world, deviceId, index + 1);
      return { ...fields, isUp, actualSpeed: isUp ? port.actualSpeed : "NOT CONNECTED", portDevices: attachedDevices(port) };
    });
    return { deviceId, lanPorts, wanPorts: wanPortConfig(world, device), dateTime: world.clock.isoNow() };
  }

  routes.get("/v1/networking/portconfig", (call) => ok(call, portConfig(reachableDevice(call, world, call.req.query("deviceId")))));

  routes.get("/v2/networking/portconfig", (call) => {
    const device = reachableDevice(call, world, call.req.query("deviceId"));
    // For a device without avProfiles the date stays undefined.
    return ok(call, { ...portConfig(device), avProfileLastSaved: device.avProfiles && avSettingsOf(world, device.deviceId).lastSaved });
  });

  // Its callers send whole rows or a few fields; what can't be set is passed over.
  routes.put("/v1/networking/portconfig", async (call) => {
    const { deviceId, lanPorts = [], wanPorts } = await call.req.json<PortConfig & { deviceId: string }>();
    const ports = portsOf(call, deviceId);
    // All rows are resolved and checked before the first one is written, so one bad row leaves
    // every LAN port unchanged.
    const changes = lanPorts.map((sent, index) => {
      // A row that names its interface may stand anywhere in the list. One without goes by its
      // place, so such a list must follow the order of the stored ports.
      const port = sent.interface ? findPort(call, deviceId, sent.interface) : ports[index];
      if (!port) throw new Refusal(400, `There is no port ${index + 1}.`);
      const { name = port.name, setSpeed = port.setSpeed, duplex = port.duplex } = sent;
      // The link is checked only if speed or duplex would change, so a plain rename doesn't hang
      // on checkLink.
      if (setSpeed !== port.setSpeed || duplex !== port.duplex) checkLink({ ...port, setSpeed, duplex });
      return { port, fields: { name, setSpeed, duplex } };
    });
    for (const { port, fields } of changes) Object.assign(port, fields);
    // Without wanPorts the default empty list applies, and the WANs keep their names and speeds.
    changeWanPorts(world, deviceId, wanPorts);
    return ok(call);
  });

  routes.post("/v1/networking/assignport", async (call) => {
    const { deviceId, interface: address, mac, isUnmanagedDevice, name } = await call.req.json();
    const port = findPort(call, deviceId, address);
    if (!mac && !isUnmanagedDevice) throw new Refusal(400, "No device was named.");
    // Replaces any earlier declaration as a whole. With a mac, attachedDevices marks the seen
    // device of that address as primary and unmarks the rest; with an unmanaged name it puts an
    // extra device in front.
    port.assigned = isUnmanagedDevice ? { unmanagedName: name } : { mac };
    return ok(call);
  });

  routes.post("/v1/networking/portclear", async (call) => {
    const { deviceId, interfaces } = await call.req.json();
    // Once cleared, the port shows just what the switch sees, with its own primary marks.
    for (const address of interfaces) findPort(call, deviceId, address).assigned = undefined;
    return ok(call);
  });
}

/*
 * Shows and changes the network settings of devices. What a device came with is built from its
 * record, and what it has been told is stored apart, by device id; a read lays the second over the
 * first. The orb routes do the same for the access points at a controller's location, with the
 * access point's own id as the key.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { devicesAt, ownDevice, reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";

/**
 * The mask, gateway and DNS servers are the same for each device; only the two addresses come from
 * the record.
 */
function networkInterface({ macAddress, lanAddress }: Device) {
  const addresses = {
    ipAddress: lanAddress,
    subnetMask: "255.255.248.0",
    defaultGateway: "192.168.1.1",
    dnsServers: ["192.168.1.1", "0.0.0.0"],
  };
  return { name: "eth0", isConfigurable: true, state: "up", dhcpEnabled: true, macAddress, ...addresses };
}

/** What a device has been told, over what it came with. `interfaces` is by MAC address. */
export const networkChangesOf = stateById(() => ({ settings: {}, interfaces: new Map<string, object>() }));

const managedAccessPoints = (world: World, locationId = "") =>
  devicesAt(world, locationId).filter(({ platform }) => platform === "SkylaneNetworksWAP");

export default function deviceNetworkRoutes(routes: Routes, world: World) {
  const asked = (call: Call) => ownDevice(call, world, call.req.query("deviceId"));
  const stamped = (call: Call, body: object) => ok(call, { ...body, dateTime: world.clock.isoNow() });
  // The stored entry is spread last, so its fields win and those it doesn't mention keep their
  // first value.
  const currentInterface = (device: Device) => ({
    ...networkInterface(device),
    ...networkChangesOf(world, device.deviceId).interfaces.get(device.macAddress),
  });

  routes.get("/v2/devices/networksettings", (call) => {
    const device = asked(call);
    const { settings } = networkChangesOf(world, device.deviceId);
    return stamped(call, { deviceName: device.model, webPagePort: 80, ...settings, interfaces: [currentInterface(device)] });
  });

  routes.on("PUT", ["/v2/devices/networksettings", "/v1/quorin/network"], async (call) => {
    const { deviceId, interfaces, ...settings } = await call.req.json();
    const device = reachableDevice(call, world, deviceId);
    // One foreign address refuses the whole request before anything is stored. An empty list
    // passes, which changes the general settings alone.
    if (!Array.isArray(interfaces) || interfaces.some(({ macAddress }) => macAddress !== device.macAddress)) {
      throw new Refusal(400, "The device has no such interface.");
    }
    const changes = networkChangesOf(world, device.deviceId);
    // General settings add up over several requests, whereas an interface entry replaces the
    // earlier one for its address as a whole.
    Object.assign(changes.settings, settings);
    for (const entry of interfaces) changes.interfaces.set(entry.macAddress, entry);
    return ok(call);
  });

  routes.get("/v1/orb/networksettings", (call) =>
    stamped(call, { interfaces: managedAccessPoints(world, asked(call).locationId).map(currentInterface) }),
  );

  routes.put("/v1/orb/networksettings", async (call) => {
    const { deviceId, interfaces = [] } = await call.req.json();
    const accessPoints = managedAccessPoints(world, reachableDevice(call, world, deviceId).locationId);
    // The `id` has to be present but is split off, so it isn't stored with the entry.
    for (const { id, ...entry } of interfaces) {
      const accessPoint = accessPoints.find(({ macAddress }) => macAddress === entry.macAddress);
      if (!id || !accessPoint) throw new Refusal(400, "The controller has no such access point.");
      networkChangesOf(world, accessPoint.deviceId).interfaces.set(entry.macAddress, entry);
    }
    return ok(call);
  });

  routes.get("/v1/oculin/nvrconnection", (call) => ok(call, { nvrConnected: Boolean(asked(call).nvrConnected) }));
}

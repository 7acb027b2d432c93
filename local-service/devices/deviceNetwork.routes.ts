import { type Call, ok, type Routes } from "../answers";
import { devicesAt, ownDevice } from "../records";
import { type Device, stateById, type World } from "../world";

function networkInterface({ macAddress, lanAddress }: Device) {
  const addresses = {
    ipAddress: lanAddress,
    subnetMask: "255.255.248.0",
    defaultGateway: "192.168.1.1",
    dnsServers: ["192.168.1.1", "0.0.0.0"],
  };
  return { name: "eth0", isConfigurable: true, state: "up", dhcpEnabled: true, macAddress, ...addresses };
}

export const wanPortsOf = stateById(() => {
  const port = { dnsMode: "DHCP", subnetMask: "255.255.255.0", dns2: "0.0.0.0" };
  return [
    { ...port, name: "WAN 1", status: "PRIMARY", ipAddress: "203.0.113.24", defaultGateway: "203.0.113.1", dns1: "203.0.113.53" },
    { ...port, name: "WAN 2", status: "BACKUP", ipAddress: "198.51.100.9", defaultGateway: "198.51.100.1", dns1: "198.51.100.53" },
  ];
});

const managedAccessPoints = (world: World, locationId = "") =>
  devicesAt(world, locationId).filter(({ platform }) => platform === "SkylaneNetworksWAP");

export default function deviceNetworkRoutes(routes: Routes, world: World) {
  const asked = (call: Call) => ownDevice(call, world, call.req.query("deviceId"));
  const stamped = (call: Call, body: object) => ok(call, { ...body, dateTime: world.clock.isoNow() });

  routes.get("/v2/devices/networksettings", (call) => {
    const device = asked(call);
    return stamped(call, { deviceName: device.model, webPagePort: 80, interfaces: [networkInterface(device)] });
  });

  routes.get("/v1/router/wansettings", (call) => stamped(call, { wanPorts: wanPortsOf(world, asked(call).deviceId) }));

  routes.get("/v1/orb/networksettings", (call) =>
    stamped(call, { interfaces: managedAccessPoints(world, asked(call).locationId).map(networkInterface) }),
  );
}

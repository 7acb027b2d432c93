/*
 * Answers a batch of JSON-RPC calls about one device from a table of prepared results. The device
 * is resolved once for the whole batch, then each method is looked up by name, so an unknown
 * method spoils only its own entry.
 */
import { ok, type Routes } from "../answers";
import { reachableDevice } from "../records";
import type { Device, World } from "../world";

/**
 * The keys are the method names that callers send. The first result follows the device's record;
 * the others are the same for every device.
 */
const resultsOf = (device: Device): Record<string, unknown> => ({
  device_properties_get: {
    macAddress: device.macAddress,
    manufacturer: device.brand,
    model: device.model,
    ipAddress: device.lanAddress,
    serialNumber: device.serialNumber,
    firmware: device.firmware,
    category: "Entertainment",
    room: { name: device.roomName, roomId: device.roomId },
    firstSeen: device.firstSeenTime,
    lastSeen: device.lastSeenTime,
  },
  device_network_properties_get: {
    ipType: "DHCP",
    deviceGateway: "192.168.1.1",
    subnetMask: "255.255.248.0",
    dnsServer1: "192.168.1.1",
    accessPoint: { name: "Terrace access point" },
    ssid: "Harbour Staff",
  },
  device_summary_get: [
    { key: "Power", value: "On" },
    { key: "Volume", value: 18 },
    { key: "Source", value: "HDMI 1" },
  ],
  display_external_inputs_get: [
    { id: "hdmi1", label: "Cable box", type: "HDMI" },
    { id: "hdmi2", name: "HDMI 2", type: "HDMI" },
  ],
});

export const keptBy = "cloud";

export default function jsonRpcRoutes(routes: Routes, world: World) {
  routes.post("/v1/devices/jsonrpc", async (call) => {
    const { deviceId, methods } = await call.req.json<{ deviceId: string; methods: { id: string; method: string }[] }>();
    const results = resultsOf(reachableDevice(call, world, deviceId));
    // `Object.hasOwn` keeps inherited names such as `toString` from passing as methods. The code
    // -32601 is JSON-RPC's own for an unknown method.
    const answerTo = (method: string) =>
      Object.hasOwn(results, method) ? { result: results[method] } : { error: { code: -32601, message: "Method not found" } };
    return ok(call, { methods: methods.map(({ id, method }) => ({ id, method, ...answerTo(method) })) });
  });
}

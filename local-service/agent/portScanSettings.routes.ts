/*
 * Reads and replaces the list of ports that an agent scans. The list can be reached by the agent's
 * device id or by its location, and both ways lead to the same state, so a change made through one
 * shows in the other. New lists pass through `checked` before they are stored.
 */
import type { ScannedPort } from "~/services/slices/portScanSettings.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { locationHeader } from "../locations/locationHeader.routes";
import { ownDevice, ownLocation } from "../records";
import { stateById, type World } from "../world";

/**
 * This one array is the starting list of all agents as well as the answer for the defaults.
 * Replace an agent's list as a whole; editing it in place would change the defaults for everybody.
 */
const DEFAULT_PORTS: ScannedPort[] = [
  { desc: "SSH", port: 22, protocol: "SSH", default: true },
  { desc: "Telnet", port: 23, protocol: "TELNET", default: true },
  { desc: "Web", port: 80, protocol: "HTTP", default: true },
  { desc: "Secure web", port: 443, protocol: "HTTPS", default: true },
];

/** By agent. A location's list is its agent's. */
export const portScanOf = stateById(() => ({ ports: DEFAULT_PORTS }));

function checked(ports: ScannedPort[]) {
  // Duplicates and invalid numbers both make the set smaller than the list: 22, 22 and 70000 leave
  // one number for three entries. A port sent as text is not an integer and fails too.
  const numbers = new Set(ports.map(({ port }) => port).filter((port) => Number.isInteger(port) && port >= 1 && port <= 65535));
  if (numbers.size < ports.length) throw new Refusal(400, "Ports must be different whole numbers from 1 to 65535.");
  return ports;
}

export default function portScanRoutes(routes: Routes, world: World) {
  routes.get("/v1/hub/portscansettings", (call) => {
    const { deviceId } = ownDevice(call, world, call.req.query("deviceId"));
    return ok(call, { deviceId, ports: call.req.query("selection") === "DEFAULT" ? DEFAULT_PORTS : portScanOf(world, deviceId).ports });
  });

  routes.put("/v1/hub/portscansettings", async (call) => {
    const body = await call.req.json();
    const { deviceId } = ownDevice(call, world, body.deviceId);
    portScanOf(world, deviceId).ports = checked(body.ports);
    return ok(call);
  });

  routes.get("/v1/locations/portscansettings/defaults", (call) => ok(call, { ports: DEFAULT_PORTS }));

  // Hands out the agent's state object itself, so that assigning `ports` on it is what saves the
  // list.
  const ofLocation = (call: Call) => {
    const { locationId } = ownLocation(call, world, call.req.param("locationId") ?? "");
    return portScanOf(world, locationHeader(world, locationId).hubDeviceId);
  };

  routes.get("/v1/locations/:locationId/portscansettings", (call) => ok(call, ofLocation(call)));

  routes.put("/v1/locations/:locationId/portscansettings", async (call) => {
    ofLocation(call).ports = checked((await call.req.json()).ports);
    return ok(call);
  });
}

/*
 * Reads and changes the two LAN ports of an access point. Settings are kept per device, and the
 * reported status is worked out from them on each read. A reset is a flag on the port that a timer
 * on the world's clock takes back, and until then the port reads as not connected.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { checkLink, offer } from "./portOptions";

const RESET_MS = 10_000;

const setSpeedOptions = offer({ Auto: "Auto", "100Mbps": "100 Mbps", "1Gbps": "1 Gbps", Disable: "Disabled" });
const duplexOptions = offer({ Full: "Full", Half: "Half" });

export const accessPointPortsOf = stateById(() =>
  ["LAN1", "LAN2"].map((name) => ({ name, speed: "Auto", duplexMode: "Full", isResetting: false })),
);

type Port = ReturnType<typeof accessPointPortsOf>[number];

/**
 * Gives an object keyed by port name, { LAN1: ..., LAN2: ... }. The put route looks the ports up
 * by the same names in its body.
 */
const byName = (ports: Port[], describe: (port: Port) => object) => Object.fromEntries(ports.map((port) => [port.name, describe(port)]));

/**
 * "Auto" is a setting and not a speed, so the status reports 1Gbps for it. A port fixed at 100Mbps
 * and Half reports just that, and a disabled or resetting one shows no link whatever its settings.
 */
function portStatus({ speed, duplexMode, isResetting }: Port) {
  const traffic = { rx: "18.2 GB", tx: "4.6 GB" };
  if (isResetting || speed === "Disable") return { speed: "Not Connected", duplexMode: "--", ...traffic };
  return { speed: speed === "Auto" ? "1Gbps" : speed, duplexMode, ...traffic };
}

export default function accessPointPortRoutes(routes: Routes, world: World) {
  // The state is looked up with the id that reachableDevice returns, so its check comes before any
  // port is read or changed.
  const portsOf = (call: Call, deviceId: unknown) => accessPointPortsOf(world, reachableDevice(call, world, deviceId).deviceId);

  routes.get("/v1/wap/portconfig", (call) => {
    const ports = portsOf(call, call.req.query("deviceId"));
    return ok(call, {
      etherPortConfs: byName(ports, ({ speed, duplexMode }) => ({ speed, duplexMode })),
      etherPortStatus: byName(ports, portStatus),
      lanPortMetadata: ports.map((_, index) => ({ duplexOptions, hasPoe: true, poeStandard: index === 0 ? "802.3at" : "802.3af" })),
      metadataWap: { setSpeedOptions },
    });
  });

  routes.get("/v1/wap/portstatus", (call) => ok(call, { etherPortStatus: byName(portsOf(call, call.req.query("deviceId")), portStatus) }));

  routes.put("/v1/wap/portconfig", async (call) => {
    const body = await call.req.json();
    const ports = portsOf(call, body.deviceId);
    // All ports are checked before the second loop changes one, so a bad LAN2 leaves LAN1
    // untouched too. Both ports must be sent even if only one changes.
    for (const { name } of ports) {
      if (!body[name]) throw new Refusal(400, `${name} is missing.`);
      checkLink({ setSpeed: body[name].speed, duplex: body[name].duplexMode, setSpeedOptions, duplexOptions });
    }
    for (const port of ports) {
      const { speed, duplexMode, reset } = body[port.name];
      Object.assign(port, { speed, duplexMode });
      if (!reset) continue;
      port.isResetting = true;
      // The callback holds this very port object. Stored ports must therefore be changed in place,
      // as above: a replacement object would keep isResetting true.
      world.clock.after(RESET_MS, () => Object.assign(port, { isResetting: false }));
    }
    return ok(call);
  });
}

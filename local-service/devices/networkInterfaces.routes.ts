/*
 * Simulates a device's network settings and the slow job that changes them. Reading returns the
 * interfaces kept for the device. Posting a new set answers at once with a job id; a timer on the
 * world's clock later tries out the enabled interface, stores the set if it came up and was not a
 * test, and marks the job complete. The jobs sit in the same per-device state, where the job route
 * looks them up.
 */
import type { DeviceInterface } from "~/device-page/settings/interfaces/deviceInterface";
import type { NetworkConfigJob } from "~/device-page/settings/interfaces/interfaces.slice";
import { ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

const JOB_MS = 6000;
const SITE_NETWORK = { ssid: "Harbour Staff", passphrase: "pier-seven" };
const LEASE = { subnetMask: "255.255.248.0", defaultGateway: "192.168.1.1" };

export const interfacesOf = stateById((deviceId, world) => {
  const { macAddress = "", lanAddress } = world.devices.get(deviceId) ?? {};
  const common = { dhcpEnabled: true, dnsStatic: false, canTest: true };
  const interfaces: DeviceInterface[] = [
    { ...common, ...LEASE, type: "ethernet", enabled: true, macAddress, ipAddress: lanAddress, dnsServers: ["192.168.1.1", "9.9.9.9"] },
    {
      ...common,
      type: "wireless",
      enabled: false,
      macAddress: macAddress.replace(/^02/, "06"),
      dnsServers: [],
      apSsid: "",
      apType: "WPA2",
      apKey: "",
    },
  ];
  return { interfaces, jobs: new Map<string, NetworkConfigJob>() };
});

export const hints = () => [
  `The wireless network that a device's interface can join: "${SITE_NETWORK.ssid}", passphrase ${SITE_NETWORK.passphrase}`,
];

/** The addresses with which the interface comes up; all empty when it can't join. */
function tryOut({ type, apSsid, apKey, dhcpEnabled, ipAddress, subnetMask, defaultGateway }: DeviceInterface) {
  // Ethernet joins regardless; wireless needs both the network name and the passphrase to match
  // exactly.
  const joins = type !== "wireless" || (apSsid === SITE_NETWORK.ssid && apKey === SITE_NETWORK.passphrase);
  if (!joins) return { ipAddress: "", subnetMask: "", defaultGateway: "" };
  return dhcpEnabled ? { ipAddress: "192.168.1.77", ...LEASE } : { ipAddress, subnetMask, defaultGateway };
}

export default function networkInterfaceRoutes(routes: Routes, world: World) {
  routes.get("/v1/networking/:deviceId/interfaces", (call) => {
    const { deviceId } = reachableDevice(call, world, call.req.param("deviceId"));
    return ok(call, { interfaces: interfacesOf(world, deviceId).interfaces });
  });

  routes.post("/v1/networking/:deviceId/interfaces", async (call) => {
    const state = interfacesOf(world, reachableDevice(call, world, call.req.param("deviceId")).deviceId);
    const { interfaces = [] } = await call.req.json<{ interfaces?: (DeviceInterface & { test?: boolean })[] }>();
    // None enabled leaves active undefined, and two leave one in others; both are refused before a
    // job exists.
    const [active, ...others] = interfaces.filter(({ enabled }) => enabled);
    if (!active || others.length > 0) throw new Refusal(400, "Exactly one interface must be enabled.");

    const jobId = world.newId("job");
    state.jobs.set(jobId, { state: "running", stateMessage: active.test ? "Testing the configuration" : "Applying the configuration" });
    world.clock.after(JOB_MS, () => {
      const testResult = tryOut(active);
      // An empty ipAddress, as after a failed join, leaves the old set in place, and so does a
      // test. Either way the job ends as complete, so a poller has to tell success from the
      // addresses in testResult.
      if (!active.test && testResult.ipAddress) state.interfaces = interfaces;
      state.jobs.set(jobId, { state: "complete", testResult });
    });
    return ok(call, { jobId });
  });
}

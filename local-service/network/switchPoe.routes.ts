/*
 * Keeps the PoE settings of a switch's ports and serves the calls that read them, set them and
 * cycle the power. A port's consumption is more than a figure to show: allocate sets it,
 * cyclePower holds it at zero for a while, and isUnpowered reads it to tell whether the attached
 * equipment is without power.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { offer } from "./portOptions";

const SAMPLE_WATTS = [6.4, 12.1, 4.2, 0, 8.3];
const POWER_CYCLE_MS = 10_000;

const poeOptions = offer({ AUTO: "Auto", "15W": "15.4 W", "30W": "30 W", DISABLED: "Disabled" });

export const poeSettingsOf = stateById((deviceId, world) => {
  // The port count comes from the model: SN-310-SW-48-POE gives 48. A model without that ending,
  // such as SN-210-SW-16, or an unknown device gives 0 and so an empty list.
  const length = Number(world.devices.get(deviceId)?.model.match(/-(\d+)-POE$/)?.[1] ?? 0);
  return Array.from({ length }, (_, n) => {
    return { number: n + 1, maxPowerAllocation: "AUTO", poePriority: "LOW", powerConsumption: SAMPLE_WATTS[n] ?? 0, poeOptions };
  });
});

type PoePort = ReturnType<typeof poeSettingsOf>[number];

export function allocate(port: PoePort, maxPowerAllocation: string) {
  port.maxPowerAllocation = maxPowerAllocation;
  // Allowing power again brings back the sample figure, 12.1 for port 2. Ports from 6 on have no
  // sample and stay at 0.
  port.powerConsumption = maxPowerAllocation === "DISABLED" ? 0 : (SAMPLE_WATTS[port.number - 1] ?? 0);
}

export function cyclePower(world: World, port: PoePort) {
  port.powerConsumption = 0;
  // The allocation is read when the time is up, not now, so a port that is disabled during the ten
  // seconds stays at 0.
  world.clock.after(POWER_CYCLE_MS, () => allocate(port, port.maxPowerAllocation));
}

/** The equipment on this port lives on PoE and gets none. */
export function isUnpowered(world: World, deviceId: string, number: number) {
  const port = poeSettingsOf(world, deviceId).find((one) => one.number === number);
  // Zero alone proves nothing: port 4 has a sample of 0 and so never counts as unpowered. Ports
  // without PoE or without a sample come out false as well.
  return port?.powerConsumption === 0 && SAMPLE_WATTS[number - 1] > 0;
}

export default function switchPoeRoutes(routes: Routes, world: World) {
  function poePort(call: Call, deviceId: unknown, number: unknown) {
    // The comparison is strict, so a number sent as the string "3" finds no port.
    const port = poeSettingsOf(world, reachableDevice(call, world, deviceId).deviceId).find((one) => one.number === number);
    if (!port) throw new Refusal(400, `Port ${number} has no PoE.`);
    return port;
  }

  routes.put("/v1/switch/poesettings", async (call) => {
    const { deviceId, settings } = await call.req.json();
    for (const { number, maxPowerAllocation } of settings) allocate(poePort(call, deviceId, number), maxPowerAllocation);
    return ok(call);
  });

  routes.put("/v1/switch/poeonoff", async (call) => {
    const { deviceId, ports } = await call.req.json();
    for (const { id, enable } of ports) allocate(poePort(call, deviceId, id), enable ? "AUTO" : "DISABLED");
    return ok(call);
  });

  routes.post("/v1/networking/cycleportpower", async (call) => {
    const { deviceId, ports } = await call.req.json();
    for (const number of ports) cyclePower(world, poePort(call, deviceId, number));
    return ok(call);
  });

  routes.get("/v1/switch/poesettings", (call) =>
    ok(call, { settings: poeSettingsOf(world, reachableDevice(call, world, call.req.query("deviceId")).deviceId) }),
  );
}

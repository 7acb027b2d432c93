/*
 * Holds a UPS configuration per device id and serves it whole or as the voltage range alone. Both
 * pairs of routes work on the same object from upsConfigOf, so a range set through one path shows
 * in the other. A change is checked completely before it is written, so a refused request leaves
 * the held configuration as it was.
 */
import type { UpsConfig } from "~/power/ups/upsConfig.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";
import { outletsOf } from "./outlets";

const PRIORITIES = ["NEVER", "25%", "50%", "75%", "DISABLED"] as const;

/**
 * The options repeat after five outlets: the first gets NEVER, the fifth DISABLED and the sixth
 * NEVER again.
 */
export const upsConfigOf = stateById(
  (deviceId, world): Omit<UpsConfig, "deviceId"> => ({
    outlets: outletsOf(world, deviceId).map(({ config }, index) => ({ number: config.number, disconnectOption: PRIORITIES[index % 5] })),
    voltageRange: "N",
    batteryHealthTest: true,
  }),
);

export function reachableUps(call: Call, world: World, deviceId: unknown): Device {
  const unit = reachableDevice(call, world, deviceId);
  if (!unit.hasUps) throw new Refusal(404, "The device has no UPS.");
  return unit;
}

export default function upsConfigRoutes(routes: Routes, world: World) {
  const configOf = (call: Call, deviceId: unknown) => upsConfigOf(world, reachableUps(call, world, deviceId).deviceId);

  // Repeating the held range passes, which lets a whole configuration be sent back unchanged. A
  // new one must be N, W or G, and a unit that holds U cannot leave it: held N and asked W passes,
  // held U and asked N gives 400.
  function checkRange(held: string | undefined, asked: string | undefined) {
    const isChoice = held !== "U" && ["N", "W", "G"].includes(asked ?? "");
    if (!isChoice && asked !== held) throw new Refusal(400, "The UPS does not offer this voltage range.");
  }

  routes.get("/v1/voltaro/upsconfig", (call) => {
    const deviceId = call.req.query("deviceId");
    return ok(call, { deviceId, ...configOf(call, deviceId) });
  });

  routes.put("/v1/voltaro/upsconfig", async (call) => {
    const body = await call.req.json<UpsConfig>();
    const config = configOf(call, body.deviceId);
    const { outlets, batteryHealthTest, voltageRange } = { ...config, ...body };
    // Outlets are matched by position as well as number, so the same outlets in another order are
    // refused.
    const hasEveryOutlet = config.outlets.every(
      ({ number }, index) => outlets[index]?.number === number && outlets[index].disconnectOption,
    );
    if (!hasEveryOutlet || typeof batteryHealthTest !== "boolean") throw new Refusal(400, "The UPS configuration is incomplete.");
    checkRange(config.voltageRange, voltageRange);
    Object.assign(config, { outlets, batteryHealthTest, voltageRange });
    return ok(call);
  });

  routes.get("/v1/voltaro/upsvoltagerange", (call) => ok(call, { voltageRange: configOf(call, call.req.query("deviceId")).voltageRange }));

  routes.put("/v1/voltaro/upsvoltagerange", async (call) => {
    const { deviceId, voltageRange } = await call.req.json();
    const config = configOf(call, deviceId);
    checkRange(config.voltageRange, voltageRange);
    config.voltageRange = voltageRange;
    return ok(call);
  });
}

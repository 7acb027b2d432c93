/*
 * Serves the safe voltage of a unit and the limits at which its power is judged. The safe voltage
 * lives on the device record itself, while the thresholds are separate state per device id, first
 * derived from the range that fits the unit's voltage. Both updates check the full set of values
 * before they write any of them.
 */
import { fullBands, type NominalVoltageRange, type PowerThresholds, rangeOf } from "~/power/voltage/voltageRanges";
import { ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { type Device, stateById, type World } from "../world";
import { domesticRanges } from "./voltageRanges";

const LIMITS = ["voltageUnder", "voltageOver", "currentUnder", "currentOver", "powerUnder", "powerOver"] as const;
const SWITCHES = ["setSafeVoltage", "setSafeCurrent", "setSafePower", "setPowerType"] as const;

const rangesOf = (unit: Device | undefined) => (unit?.ranges ?? domesticRanges) as NominalVoltageRange[];

export const safeVoltageOf = ({ safeVoltageControl = false, safeVoltageValue = -1 }: Device) => ({ safeVoltageControl, safeVoltageValue });

export const thresholdsOf = stateById((deviceId, world): Omit<PowerThresholds, `${string}Unit`> => {
  const unit = world.devices.get(deviceId);
  const ranges = rangesOf(unit);
  // Falls back step by step, so that fullBands gets a range even for a unit that is missing or has
  // no voltage: first the range of its own value, then the one for 0, then the domestic 120 volt
  // range.
  const range = rangeOf(ranges, Number(unit?.safeVoltageValue)) ?? rangeOf(ranges, 0) ?? domesticRanges[0];
  return { ...fullBands(range), setSafeVoltage: true, setSafeCurrent: false, setSafePower: true, setPowerType: false };
});

export default function voltageRoutes(routes: Routes, world: World) {
  routes.get("/v1/voltaro/safevoltage", (call) => ok(call, safeVoltageOf(reachableDevice(call, world, call.req.query("deviceId")))));

  routes.put("/v1/voltaro/safevoltage", async (call) => {
    const { deviceId, safeVoltageControl, safeVoltageValue } = await call.req.json();
    const unit = reachableDevice(call, world, deviceId);
    if (typeof safeVoltageControl !== "boolean" || !Number.isInteger(safeVoltageValue))
      throw new Refusal(400, "The setting is incomplete.");
    // Only an international unit that turns the control on must name a voltage within its ranges.
    // With the control off, or on a domestic unit, any integer passes.
    if (unit.international && safeVoltageControl && !rangeOf(rangesOf(unit), safeVoltageValue)) {
      throw new Refusal(400, "The unit does not run on this voltage.");
    }
    // Any accepted setting also answers the question for the input voltage, even one that turns
    // the control off.
    Object.assign(unit, { safeVoltageControl, safeVoltageValue, needsInputVoltage: false });
    return ok(call);
  });

  routes.get("/v1/voltaro/powerthresholds", (call) =>
    ok(call, thresholdsOf(world, reachableDevice(call, world, call.req.query("deviceId")).deviceId)),
  );

  routes.put("/v1/voltaro/powerthresholds", async (call) => {
    const { deviceId, ...fields } = await call.req.json();
    const thresholds = thresholdsOf(world, reachableDevice(call, world, deviceId).deviceId);
    const body = { ...thresholds, ...fields };
    const isWhole = LIMITS.every((name) => typeof body[name] === "number") && SWITCHES.every((name) => typeof body[name] === "boolean");
    if (!isWhole) throw new Refusal(400, "The thresholds are incomplete.");
    // Copies just the ten checked names, so other fields in the body never reach the held
    // thresholds.
    Object.assign(thresholds, Object.fromEntries([...LIMITS, ...SWITCHES].map((name) => [name, body[name]])));
    return ok(call);
  });
}

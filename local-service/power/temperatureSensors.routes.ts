/*
 * Serves a unit's two temperature sensors and the alarms that watch them, and works out which
 * alarms the present readings meet. Sensors and alarms are separate states per device, each with
 * its own uuid. The alarm list always fills MAX_ACTIONS slots, free ones included, so the state
 * array lines up with it by position. A save merges, checks and refills that list and then
 * recounts the unit's met alarms. The outlet actions are stored and validated here but not carried
 * out.
 */
import {
  type ActionPhase,
  type AlarmActionConfig,
  durationText,
  isConfigured,
  MAX_ACTIONS,
  OUTLET_ACTION_MARKER,
  type TemperatureAlarm,
} from "~/power/temperature/temperatureActions";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { outletsOf } from "./outlets";

export const temperatureSensorsOf = stateById((deviceId) => ({
  uuid: `${deviceId}-sensors`,
  displayUnits: "F",
  sensor1: 274,
  sensor2: 215,
  nameSensor1: "Rack top",
  nameSensor2: "Room",
  sensor1Connected: true,
  sensor2Connected: true,
}));

/**
 * Without numbers the result is an action of type "none" with no outlets. switching("off", 3, 4)
 * gives two entries, both to be turned off.
 */
function switching(outletAction: string, ...numbers: number[]): AlarmActionConfig {
  const outlets = numbers.map((number) => ({ number, outletAction }));
  return { actionType: outlets.length ? OUTLET_ACTION_MARKER : "none", outlets, button: "", name: "" };
}

type WholeAlarm = TemperatureAlarm & Record<`${ActionPhase}ActionConfig`, AlarmActionConfig>;

/**
 * Each call builds new objects, so slots never share an action config. The given fields come last
 * and override the defaults, while `enabled` follows from the type unless it is given too.
 */
const slot = (fields: Partial<WholeAlarm> = {}): WholeAlarm => ({
  sensor: 1,
  name: "",
  type: "unconfigured",
  threshold: 0,
  activeThresholdTime: 15,
  inactiveThresholdTime: 15,
  activeActionConfig: switching("none"),
  inactiveActionConfig: switching("none"),
  activeAction: "",
  inactiveAction: "",
  enabled: isConfigured({ type: fields.type ?? "unconfigured" }),
  ...fields,
});

/**
 * Keeps the alarms in order and fills the remaining places with free slots. Anything beyond
 * MAX_ACTIONS would be cut off, which is why a save refuses longer lists first.
 */
const allSlots = (alarms: WholeAlarm[]) => Array.from({ length: MAX_ACTIONS }, (_, index) => alarms[index] ?? slot());

/** A free slot lies between the two samples. */
export const temperatureActionsOf = stateById((deviceId) => ({
  uuid: `${deviceId}-actions`,
  alarms: allSlots([
    slot({
      name: "Rack too hot",
      type: "over_threshold",
      threshold: 385,
      activeThresholdTime: 60,
      activeActionConfig: switching("off", 3, 4),
      inactiveActionConfig: switching("on", 3, 4),
      activeAction: "too-hot",
      inactiveAction: "too-hot-return",
    }),
    slot(),
    slot({
      sensor: 2,
      name: "Frost warning",
      type: "under_threshold",
      threshold: 40,
      activeAction: "frost",
      inactiveAction: "frost-return",
    }),
  ]),
}));

function actionStates(world: World, deviceId: string) {
  const sensors = temperatureSensorsOf(world, deviceId);
  return temperatureActionsOf(world, deviceId).alarms.map(({ enabled, type, sensor, threshold = 0 }) => {
    // Any sensor number other than 1 is read as the second sensor.
    const [reading, isConnected] = sensor === 1 ? [sensors.sensor1, sensors.sensor1Connected] : [sensors.sensor2, sensors.sensor2Connected];
    // Readings and thresholds are compared as raw numbers, whatever the display unit, and an equal
    // value does not count. With the samples, 274 > 385 and 215 < 40 are both false, so neither
    // alarm is met.
    return enabled && isConnected && (type === "over_threshold" ? reading > threshold : type === "under_threshold" && reading < threshold);
  });
}

/**
 * The order of the keys becomes the order of the options in the answer.
 */
const named = (options: Record<string, string>) =>
  Object.entries(options).map(([requestValue, displayName]) => ({ displayName, requestValue }));

const OPTIONS = {
  criteriaOptions: named({ over_threshold: "Temperature is above", under_threshold: "Temperature is below" }),
  durationOptions: [15, 30, 60, 120, 300, 600].map((seconds) => ({ displayName: durationText(seconds), requestValue: seconds })),
  actionOptions: named({ none: "Alert Only", on: "Turn On", off: "Turn Off", reset: "Reset" }),
};

/**
 * A name of 1 to 32 characters is required, so unnamed free slots fail. A caller sends just the
 * alarms in use, and they are then stored from the first slot on.
 */
function isWhole(alarm: WholeAlarm, outletCount: number) {
  // An action of type "none" passes whatever its outlets hold. Otherwise at least one outlet is
  // needed, each with a number the unit has and a known action.
  const isRunnable = ({ actionType, outlets }: AlarmActionConfig) =>
    actionType === "none" ||
    (actionType === OUTLET_ACTION_MARKER &&
      outlets.length > 0 &&
      outlets.every(({ number, outletAction }) => number >= 1 && number <= outletCount && ["on", "off", "reset"].includes(outletAction)));
  return (
    /^.{1,32}$/.test(alarm.name ?? "") &&
    Number.isInteger(alarm.sensor) &&
    [alarm.threshold, alarm.activeThresholdTime, alarm.inactiveThresholdTime].every(Number.isFinite) &&
    [alarm.activeActionConfig, alarm.inactiveActionConfig].every(isRunnable)
  );
}

export default function temperatureSensorRoutes(routes: Routes, world: World) {
  const askedUnit = (call: Call) => reachableDevice(call, world, call.req.query("deviceId"));

  routes.get("/v1/voltaro/tempsensor", (call) => ok(call, temperatureSensorsOf(world, askedUnit(call).deviceId)));

  routes.put("/v1/voltaro/tempsensor", async (call) => {
    const { deviceId, ...fields } = await call.req.json();
    const sensors = temperatureSensorsOf(world, reachableDevice(call, world, deviceId).deviceId);
    // The sent fields are laid over the stored ones, so a caller may send just one of the three
    // settings and still pass the check.
    const { nameSensor1, nameSensor2, displayUnits } = { ...sensors, ...fields };
    const hasNames = [nameSensor1, nameSensor2].every((name) => typeof name === "string" && name.length <= 32);
    if (!hasNames || !["C", "F"].includes(displayUnits)) throw new Refusal(400, "The sensor settings are incomplete.");
    // Only these three are stored; readings or connection flags in the request are dropped.
    Object.assign(sensors, { nameSensor1, nameSensor2, displayUnits });
    return ok(call);
  });

  routes.get("/v1/voltaro/temperatureactions", (call) => {
    const { deviceId, model: deviceModel, name: deviceName } = askedUnit(call);
    return ok(call, { ...temperatureActionsOf(world, deviceId), deviceId, deviceModel, deviceName, dateTime: world.clock.isoNow() });
  });

  routes.put("/v1/voltaro/temperatureactions", async (call) => {
    const { deviceId, uuid, ...sent } = await call.req.json<{
      deviceId: string;
      uuid: string;
      alarms: (WholeAlarm & { displayUnit?: string })[];
    }>();
    const unit = reachableDevice(call, world, deviceId);
    const record = temperatureActionsOf(world, deviceId);
    // A sent alarm is matched to a stored one by its activeAction id, not by its position.
    const heldAs = (id: string) => record.alarms.find(({ activeAction }) => activeAction === id);
    // Merging comes before the check, so known alarms may be sent in part: "frost" with a
    // threshold of 50 keeps its name and sensor.
    const alarms = sent.alarms?.map((alarm) => ({ ...heldAs(alarm.activeAction), ...alarm }));
    // This is the uuid of the alarm record, whereas the sensor state below asks for that of the
    // sensors.
    if (uuid !== record.uuid) throw new Refusal(404, "The temperature actions could not be found.");
    if (
      !Array.isArray(alarms) ||
      alarms.length > MAX_ACTIONS ||
      !alarms.every((alarm) => isWhole(alarm, outletsOf(world, deviceId).length))
    ) {
      throw new Refusal(400, "The temperature actions are incomplete.");
    }
    // The display unit is left out of what is stored. An alarm still without an inactiveAction is
    // treated as new and gets a fresh pair of ids; the others keep theirs.
    record.alarms = allSlots(
      alarms.map(({ displayUnit: _shownIn, ...alarm }) =>
        alarm.inactiveAction ? alarm : { ...alarm, activeAction: world.newId("action"), inactiveAction: world.newId("action") },
      ),
    );
    // This must follow the assignment above, because actionStates reads the stored alarms and
    // would otherwise count the old ones.
    unit.triggeredAlarmCount = actionStates(world, deviceId).filter(Boolean).length;
    return ok(call);
  });

  routes.get("/v1/voltaro/temperatureoptions", (call) => ok(call, OPTIONS));

  routes.get("/v1/voltaro/temperaturesensorstate", (call) => {
    const { deviceId } = askedUnit(call);
    if (call.req.query("uuid") !== temperatureSensorsOf(world, deviceId).uuid) throw new Refusal(404, "The sensors could not be found.");
    // The array has one boolean per slot, with false for free ones, in the order of the alarms.
    return ok(call, { stateArray: actionStates(world, deviceId) });
  });
}

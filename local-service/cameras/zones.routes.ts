/*
 * Reads and changes a camera's detection zones, video masks and event schedules. The rules are
 * built from small to large: points make outlines and lines, which go into the rules of a whole
 * record. Each writing route checks the body before it touches the camera. Zone records are merged
 * with what is sent, while the masks and the items of a schedule are replaced.
 */
import { MASK_SLOTS, type MaskRectangle, REFERENCE } from "~/cameras/masks/videoMasks";
import { DIRECTIONS, HIGHEST_LEVEL, INTRUSION_AREAS, LINE_AREAS, SENSITIVITY_RANGE, ZONE_SCALE } from "~/cameras/zones/zoneRecords";
import { WEEKDAYS } from "~/services/format/weekdays";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { ACTIVITY_GRID } from "./factoryDetection";
import { between, checkAll, checkSome, isSwitch, isTimeOfDay, listOf, oneOf, type Rule, ruleForEach, shaped } from "./fieldRules";

const isPoint = shaped(ruleForEach(["x", "y"], between(0, ZONE_SCALE)));
/**
 * An area has four to six corners or none at all; an outline of three points is refused.
 */
const isOutline = listOf(isPoint, (length) => length === 0 || (length >= 4 && length <= 6));
const isLine = shaped({ startPoint: isPoint, endPoint: isPoint, direction: oneOf(DIRECTIONS) });
const isDetection = shaped({ sensitivity: between(SENSITIVITY_RANGE.min, SENSITIVITY_RANGE.max), switch: isSwitch });
const isGridRow = listOf(between(0, HIGHEST_LEVEL), (length) => length === ACTIVITY_GRID.columns);

const SD_RULES = ruleForEach(["triggerSdCardSnapshot", "triggerSdRecording"], isSwitch);
const ZONE_RULES = {
  ...SD_RULES,
  ...ruleForEach(["humanDetection", "vehicleDetection", "nonMotorVehicleDetection"], isDetection),
  ...ruleForEach(["lightAlarm", "audioAlarm", "ptzSmartTracking", "saveSourcePicture", "saveTargetPicture"], isSwitch),
};

/**
 * Each name is both the camera's field and, in lower case, the end of the path: activityZones is
 * served at /v1/oculin/activityzones.
 */
const RECORDS = [
  ["activityZones", { ...SD_RULES, enabled: isSwitch, sensitivities: listOf(isGridRow, (length) => length === ACTIVITY_GRID.rows) }],
  ["intrusionZone", { ...ZONE_RULES, ...ruleForEach(INTRUSION_AREAS, isOutline), intrusionDetectionEnabled: isSwitch }],
  ["lineCrossing", { ...ZONE_RULES, ...ruleForEach(LINE_AREAS, isLine), lineCrossingDetectionEnabled: isSwitch }],
] as const;

/**
 * The room left for the size depends on the corner, so the rule is built anew for each rectangle:
 * in a width of 640, X = 600 leaves at most 40. The empty object only lets the corner be read;
 * shaped still judges the value as it was sent.
 */
const isInPicture: Rule = (rectangle) => {
  const { X = 0, Y = 0 } = (rectangle ?? {}) as Partial<MaskRectangle>;
  const { width, height } = REFERENCE;
  return shaped({ X: between(0, width), Y: between(0, height), width: between(0, width - X), height: between(0, height - Y) })(rectangle);
};
const MASK_RULES = ruleForEach(MASK_SLOTS, shaped({ rectangle: isInPicture, switch: isSwitch }));

/**
 * An item may last until the day is over, so 24:00 is let through as an end, while a start gets no
 * such exception.
 */
const isScheduleItem = shaped({ day: oneOf(WEEKDAYS), start: isTimeOfDay, end: (end) => end === "24:00" || isTimeOfDay(end) });

export default function zoneRoutes(routes: Routes, world: World) {
  for (const [record, rules] of RECORDS) {
    const path = `/v1/oculin/${record.toLowerCase()}`;
    routes.get(path, (call) => ok(call, askedCamera(call, world).camera[record]));
    routes.put(path, async (call) => {
      const { camera, body } = await toldCamera(call, world);
      Object.assign(camera[record], checkSome(body, rules));
      return ok(call);
    });
  }

  routes.get("/v1/oculin/videomask", (call) => ok(call, askedCamera(call, world).camera.videoMask));

  routes.put("/v1/oculin/videomask", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    camera.videoMask = checkAll(body, MASK_RULES);
    return ok(call);
  });

  routes.get("/v1/oculin/eventschedule", (call) => {
    const items = askedCamera(call, world).camera.schedules[call.req.query("type") ?? ""];
    if (!items) throw new Refusal(400, "The camera has no schedule of this type.");
    return ok(call, { items });
  });

  routes.put("/v1/oculin/eventschedule", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    // Only types that the camera has already are accepted, so a request cannot add a schedule of a
    // new type.
    const { type, items } = checkAll(body, { type: oneOf(Object.keys(camera.schedules)), items: listOf(isScheduleItem) });
    camera.schedules[type] = items;
    return ok(call);
  });
}

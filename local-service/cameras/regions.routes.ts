/*
 * Keeps the areas of interest of a device's streams and the detections switched on in them. The
 * plural routes read or replace the whole list of a stream, the singular ones handle one area with
 * its name and switches. Areas and detections are stored side by side and joined by the area's id,
 * so replacing the list leaves the detections in place.
 */
import { DETECTIONS, defaultRegionName, REGION_IDS, type RegionDetections, type RegionOfInterest } from "~/cameras/areas/regions";
import { ok, Refusal, type Routes } from "../answers";
import { stateById, type World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { checkAll, checkSome, isSwitch, isText, listOf, oneOf, type Rule, ruleForEach, shaped } from "./fieldRules";

const streamOf = stateById(() => ({
  regions: [] as RegionOfInterest[],
  /** By the area's id. */
  detections: {} as Record<number, Partial<RegionDetections> | undefined>,
}));

/** The areas of interest of one stream of a camera, recorder or bridge. */
export function regionsOf(world: World, deviceId: string, streamIndex: unknown) {
  // The index comes as text from a query and as a number from a body, and both give the same key.
  // A missing one becomes the text "undefined" and is refused.
  if (!/^\d+$/.test(String(streamIndex))) throw new Refusal(400, `The device has no stream ${streamIndex}.`);
  return streamOf(world, `${deviceId}/${streamIndex}`);
}

/**
 * Zero is out of range, and at most four decimals are allowed: 0.1234 passes, 0.12345 does not.
 */
const isFraction: Rule = (value) => typeof value === "number" && value >= 0.001 && value <= 1 && value === Number(value.toFixed(4));
/**
 * Up to six points. An outline without points passes the length check.
 */
const isOutline = listOf(shaped({ x: isFraction, y: isFraction }), (length) => length <= 6);
const isRegionId = oneOf(REGION_IDS);
const isRegion: Rule = (region) => isRegionId((region as RegionOfInterest).id) && isOutline((region as RegionOfInterest).points);

const DETECTION_RULES = { regionName: isText, packageDetection: isSwitch, ...ruleForEach(DETECTIONS, isSwitch) };

export default function regionRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/regionsofinterest", (call) => {
    const { regions } = regionsOf(world, askedCamera(call, world).device.deviceId, call.req.query("streamIndex"));
    return ok(call, { regionsOfInterest: regions });
  });

  routes.put("/v1/oculin/regionsofinterest", async (call) => {
    const { device, body } = await toldCamera(call, world);
    const { streamIndex, regionsOfInterest } = checkAll(body, { streamIndex: Number.isInteger, regionsOfInterest: listOf(isRegion) });
    regionsOf(world, device.deviceId, streamIndex).regions = regionsOfInterest;
    return ok(call);
  });

  routes.get("/v1/oculin/regionofinterest", (call) => {
    const { regions, detections } = regionsOf(world, askedCamera(call, world).device.deviceId, call.req.query("streamIndex"));
    // A missing id becomes NaN, which is no known area.
    const id = Number(call.req.query("regionId"));
    if (!isRegionId(id)) throw new Refusal(400, "The stream has no such area.");
    const regionName = regions.find((region) => region.id === id)?.name ?? defaultRegionName(id);
    const nothing = Object.fromEntries(DETECTIONS.map((field) => [field, false]));
    // The order matters: all detections start as false, animals as true, and the stored switches
    // override both. An area that was never set up still gets a full answer.
    return ok(call, { regionName, ...nothing, animalDetectionEnabled: true, ...detections[id] });
  });

  routes.put("/v1/oculin/regionofinterest", async (call) => {
    const { device, body } = await toldCamera(call, world);
    // `regionId` is renamed to `id`, the name used in the stored areas and in the rules below.
    const { streamIndex, regionId: id, points, ...settings } = body;
    checkSome(
      { streamIndex, id, points, ...settings },
      { streamIndex: Number.isInteger, id: isRegionId, points: isOutline, ...DETECTION_RULES },
    );
    // The name belongs to the area and `packageDetection` is accepted but not kept, so what
    // remains are the detections to store.
    const { regionName, packageDetection: _, ...switches } = settings;

    const stream = regionsOf(world, device.deviceId, streamIndex);
    const before = stream.regions.find((region) => region.id === id);
    // Without a new name the area keeps its old one.
    const region = { ...before, id, name: regionName ?? before?.name, points };
    // Takes out the earlier version, if there was one, and sorts, so an id occurs once and the
    // list stays in order.
    stream.regions = [...stream.regions.filter((other) => other !== before), region].sort((a, b) => a.id - b.id);
    // Merges, so switches that were not sent keep their stored value.
    stream.detections[id] = { ...stream.detections[id], ...switches };
    return ok(call);
  });
}

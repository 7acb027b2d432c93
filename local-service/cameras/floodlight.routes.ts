/*
 * Serves the light settings of a floodlight and the Wi-Fi settings of a wireless model. Reads
 * answer for any connected camera, but a write is refused when the kind lacks the feature, before
 * its fields are checked.
 */
import { BRIGHTNESS_RANGE, LIGHT_SCHEDULE_OPTIONS, SECURITY_MODES, TEMPERATURE_RANGE } from "~/cameras/floodlight/floodlightOptions";
import { ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { between, checkAll, checkSome, isText, isTimeOfDay, oneOf } from "./fieldRules";

const LIGHT_RULES = {
  mode: oneOf(LIGHT_SCHEDULE_OPTIONS),
  scheduleStart: isTimeOfDay,
  scheduleEnd: isTimeOfDay,
  brightness: between(BRIGHTNESS_RANGE.min, BRIGHTNESS_RANGE.max),
  temperature: between(TEMPERATURE_RANGE.min, TEMPERATURE_RANGE.max),
};

/**
 * mode and pairwise have one accepted value each, yet must be sent, since the route uses checkAll.
 */
const WIFI_RULES = {
  mode: oneOf(["managed"]),
  pairwise: oneOf(["CCMP+TKIP"]),
  ssidName: isText,
  securityMode: oneOf(SECURITY_MODES),
  ssidPassword: isText,
};

export default function floodlightRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/floodlight", (call) => ok(call, askedCamera(call, world).camera.floodlight));

  routes.put("/v1/oculin/floodlight", async (call) => {
    const { camera, kind, body } = await toldCamera(call, world);
    if (!kind.isFloodlight) throw new Refusal(400, "The camera has no floodlight.");
    // "in" binds tighter than "!==", so this compares two booleans: both times or neither pass,
    // one alone does not. The end may be earlier than the start, as in the factory schedule from
    // 19:00 to 06:00.
    if ("scheduleStart" in body !== "scheduleEnd" in body) throw new Refusal(400, "A schedule needs both of its times.");
    Object.assign(camera.floodlight, checkSome(body, LIGHT_RULES));
    return ok(call);
  });

  routes.get("/v1/oculin/wificlient", (call) => ok(call, askedCamera(call, world).camera.wifi));

  routes.put("/v1/oculin/wificlient", async (call) => {
    const { camera, kind, body } = await toldCamera(call, world);
    if (!kind.isWireless) throw new Refusal(400, "The camera has no Wi-Fi.");
    const { ssidName, securityMode, ssidPassword } = checkAll(body, WIFI_RULES);
    // Only these three are kept, so a read does not return mode or pairwise.
    camera.wifi = { ssidName, securityMode, ssidPassword };
    return ok(call);
  });
}

/*
 * Serves the light alarm, the sound alarm with its test, and the tracking of a camera that can
 * follow people. Each call finds the camera through askedCamera or toldCamera, and each write
 * checks its body before it touches the shared camera state. What is accepted depends partly on
 * the camera: its kind and its own list of light modes.
 */
import {
  dayLightChoices,
  durationChoices,
  frequencyChoices,
  LIGHT_OFF,
  nightLightChoices,
  PHRASES,
  repeatChoices,
  whiteNightLightChoices,
} from "~/cameras/alarms/alarmOptions";
import { ok, type Routes } from "../answers";
import type { World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { between, checkAll, checkSome, isSwitch, oneOf } from "./fieldRules";

/**
 * Shared by the stored alarm, which may change one field alone, and by the test, which needs all
 * three.
 */
const SOUND_RULES = { voice: oneOf(PHRASES), repeat: oneOf(repeatChoices), volume: between(0, 100) };

/**
 * The limits are inclusive and only whole numbers pass: a returnToHome of 3 is accepted, 2 and 3.5
 * are not.
 */
const TRACKING_RULES = {
  smartTrackingMode: oneOf(["auto", "manual"]),
  returnToHome: between(3, 100),
  motionlessDuration: between(5, 100),
  manualControlRTH: between(3, 100),
};

/** How a camera answers an intruder: with light, with sound, and by following them. */
export default function deterrenceRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/lightalarm", (call) => ok(call, askedCamera(call, world).camera.lightAlarm));

  routes.put("/v1/oculin/lightalarm", async (call) => {
    const { camera, kind, body } = await toldCamera(call, world);
    // Only a floodlight may have its day or night light set to off.
    const off = kind.isFloodlight ? [LIGHT_OFF] : [];
    // The light modes are those the camera itself offers, which differ between PTZ and other
    // models, so these rules cannot be a constant.
    checkSome(body, {
      lightMode: oneOf(camera.lightAlarm.lightModeAvailableValues),
      duration: oneOf(durationChoices),
      frequency: oneOf(frequencyChoices),
      daylightMode: oneOf([...dayLightChoices, ...off]),
      nightlightMode: oneOf([...nightLightChoices, ...whiteNightLightChoices, ...off]),
    });
    Object.assign(camera.lightAlarm, body);
    return ok(call);
  });

  routes.get("/v1/oculin/audioalarm", (call) => ok(call, askedCamera(call, world).camera.audioAlarm));

  routes.put("/v1/oculin/audioalarm", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    Object.assign(camera.audioAlarm, checkSome(body, SOUND_RULES));
    return ok(call);
  });

  routes.post("/v1/oculin/audioalarmtest", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    // The test is kept apart from audioAlarm, so trying a sound does not change the saved one.
    camera.audioAlarmTest = checkAll(body, SOUND_RULES);
    return ok(call);
  });

  routes.delete("/v1/oculin/audioalarmtest", async (call) => {
    // toldCamera reads the deviceId from the body, so this delete needs a JSON body too.
    (await toldCamera(call, world)).camera.audioAlarmTest = undefined;
    return ok(call);
  });

  routes.get("/v1/oculin/ptzlock", (call) => {
    const { ptzLock, smartTrackingHomePositionTime } = askedCamera(call, world).camera;
    return ok(call, { ptzLock, smartTrackingHomePositionTime });
  });

  routes.put("/v1/oculin/ptzlock", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    camera.ptzLock = checkAll(body, { ptzLock: isSwitch }).ptzLock;
    return ok(call);
  });

  routes.put("/v1/oculin/smarttrackinghome", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    // The switch is not stored as such: turning it on stores the present time, turning it off
    // clears it.
    camera.smartTrackingHomePositionTime = checkAll(body, { enabled: isSwitch }).enabled ? world.clock.isoNow() : undefined;
    return ok(call);
  });

  routes.get("/v1/oculin/smarttracking", (call) => ok(call, askedCamera(call, world).camera.smartTracking));

  routes.put("/v1/oculin/smarttracking", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    // The record starts empty and gains a field only when one is first written.
    Object.assign(camera.smartTracking, checkSome(body, TRACKING_RULES));
    return ok(call);
  });
}

/*
 * Reads, changes and resets the picture settings in camera.image. A write is checked against rules
 * built from the present settings, then handed to applyImageChanges, which updates the record in
 * place. A new mains frequency also restarts the device.
 */
import { applyImageChanges, type ImageSettings } from "~/cameras/image/ImageSettings";
import { imageOptions, PLAIN_OVEREXPOSURE_MODES, SHUTTER_MODES } from "~/cameras/image/imageOptions";
import { ok, Refusal, type Routes } from "../answers";
import { restartDevice } from "../devices/deviceLifecycle";
import type { World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { factoryImageSettings } from "./factorySettings";
import { between, checkSome, isSwitch, isTimeOfDay, oneOf, type Rule } from "./fieldRules";

/**
 * Gives one rule to many fields; the field names are checked against ImageSettings.
 */
const each = (rule: Rule, ...fields: (keyof ImageSettings)[]) => Object.fromEntries(fields.map((field) => [field, rule]));

/**
 * Later entries win, so the general rules from imageOptions come first. With an empty
 * illuminationMode the overexposure rule is replaced by the plain one. The shutter fields are
 * positions in the camera's list: the seven factory values allow 0 to 6.
 */
function rulesFor({ illuminationMode, shutterValuesSupported = [] }: ImageSettings) {
  return {
    ...Object.fromEntries(Object.entries(imageOptions).map(([field, options]) => [field, oneOf(options)])),
    ...(!illuminationMode && { imageOverExposureMode: oneOf(PLAIN_OVEREXPOSURE_MODES) }),
    ...each(isSwitch, "mirror", "flip", "smartIR", "wideDynamicRange"),
    ...each(between(0, 100), "brightness", "contrast", "hue", "saturation"),
    ...each(between(0, 100), "whiteLightStrength", "smartIRV2Level", "whiteBalanceRed", "whiteBalanceBlue"),
    ...each(between(0, 255), "sharpness", "noiseReduction"),
    ...each(between(0, shutterValuesSupported.length - 1), "shutterValue", "shutterUpLimit"),
    ...each(isTimeOfDay, "hlcStartTime", "hlcEndTime", "whiteLightOnTime", "whiteLightOffTime"),
    ...each(isTimeOfDay, "dayNightModeTimingDayTime", "dayNightModeTimingNightTime"),
    dayNightModeAutoDelay: between(2, 120),
    shutterMode: oneOf(SHUTTER_MODES),
  };
}

export default function imageSettingsRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/imagesettings", (call) => ok(call, askedCamera(call, world).camera.image));

  routes.put("/v1/oculin/imagesettings", async (call) => {
    const { device, camera, body } = await toldCamera(call, world);
    // An empty body passes here and is refused by checkSome.
    if (Object.keys(body).length > 1) throw new Refusal(400, "The camera takes one setting at a time.");
    // Taken before the change, since afterwards the old value is gone. Sending the present
    // frequency again therefore causes no restart.
    const { frequency } = camera.image;
    applyImageChanges(camera.image, checkSome(body, rulesFor(camera.image)));
    if (camera.image.frequency !== frequency) restartDevice(world, device, "Frequency changed", call.var.user);
    return ok(call);
  });

  routes.post("/v1/oculin/imagesettingsdefault", async (call) => {
    const { camera, kind } = await toldCamera(call, world);
    // The frequency survives the reset, so no restart is needed here.
    camera.image = { ...factoryImageSettings(kind), frequency: camera.image.frequency };
    return ok(call);
  });
}

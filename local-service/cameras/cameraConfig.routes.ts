/*
 * Reads and changes the settings that the service holds for a camera itself: sound and video
 * quality, the mounting of a fisheye and the support credentials. The reads go through ownDevice,
 * while the writes go through toldCamera, which also needs the camera to be connected. The
 * settings and credentials live in the record from cameraOf, but the installation method lives on
 * the device record.
 */
import { INSTALLATION_METHODS } from "~/cameras/hub/installationMethods";
import { ok, Refusal, type Routes } from "../answers";
import { restartDevice } from "../devices/deviceLifecycle";
import { ownDevice } from "../records";
import type { World } from "../world";
import { cameraOf, toldCamera } from "./cameraState";
import { between, checkAll, checkSome, isSwitch, isText, oneOf } from "./fieldRules";

const CONFIG_RULES = {
  microphoneEnabled: isSwitch,
  microphoneSensitivity: between(0, 100),
  speakerVolume: between(0, 100),
  videoQuality: isText,
};

/** What the service itself keeps of a camera, and so answers while the camera is away. */
export default function cameraConfigRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/cameraconfig", (call) =>
    ok(call, cameraOf(world, ownDevice(call, world, call.req.query("deviceId")).deviceId).config),
  );

  routes.put("/v1/oculin/cameraconfig", async (call) => {
    const { camera, body } = await toldCamera(call, world);
    // checkSome throws before anything is assigned, so a refused body leaves the config as it was.
    // Fields without a rule, such as microphoneSupported, are refused and so stay read-only.
    Object.assign(camera.config, checkSome(body, CONFIG_RULES));
    return ok(call);
  });

  routes.get("/v1/oculin/installationmethod", (call) =>
    ok(call, { installationMethod: ownDevice(call, world, call.req.query("deviceId")).fisheyeInstallationMethod }),
  );

  routes.put("/v1/oculin/installationmethod", async (call) => {
    const { device, kind, body } = await toldCamera(call, world);
    // Tested before the body, so any other model gets this answer whatever value it sends.
    if (!kind.isFisheye) throw new Refusal(400, "Only a fisheye camera has an installation method.");
    device.fisheyeInstallationMethod = checkAll(body, { installationMethod: oneOf(INSTALLATION_METHODS) }).installationMethod;
    restartDevice(world, device, "Installation method changed", call.var.user);
    return ok(call);
  });

  routes.get("/v1/oculin/exposecredentials", (call) => {
    const { deviceId, locationId } = ownDevice(call, world, call.req.query("deviceId"));
    // Owning the device is not enough here: the caller must also name the location where it
    // stands.
    if (call.req.query("locationId") !== locationId) throw new Refusal(404, "The device is not at this location.");
    return ok(call, cameraOf(world, deviceId).credentials);
  });

  routes.post("/v1/oculin/activationusersrecreate", async (call) => {
    const { device, camera, body } = await toldCamera(call, world);
    const { supportAdminUsername, systemConnectUsername, supportOnvifUsername } = camera.credentials;
    // The rules are built per call because the accepted values come from this device and its
    // credentials. Either field may be left out, but not both.
    checkSome(body, {
      locationId: (locationId) => locationId === device.locationId,
      username: oneOf([supportAdminUsername, systemConnectUsername, supportOnvifUsername]),
    });
    return ok(call);
  });
}

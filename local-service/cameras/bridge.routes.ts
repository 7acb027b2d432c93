/*
 * Links the cameras at a bridge's location to the bridge's four slots and keeps its detection
 * switches. `bridgeOf` holds only camera ids; `camerasOf` joins them with the cameras at the
 * location on each request, and the linked and unlinked lists are two filters of that result. One
 * POST route both fills and clears a slot.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { isConnected } from "../records";
import { type Device, stateById, type World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";
import { between, checkAll, isSwitch, isText } from "./fieldRules";
import { cameraFacts, camerasAt } from "./recorderState";

const FIRST_DRIVER_ID = 101;

/** `slots` hold the ids of cameras. */
export const bridgeOf = stateById((deviceId, world) => {
  const bridge = world.devices.get(deviceId);
  if (bridge?.kind !== "camera-bridge") throw new Refusal(400, "The device is no camera bridge.");
  // The first two cameras start in slots 0 and 2. With fewer cameras those slots stay undefined,
  // like 1 and 3.
  const [first, second] = camerasAt(world, bridge.locationId);
  return {
    slots: [first?.deviceId, undefined, second?.deviceId, undefined] as (string | undefined)[],
    detection: { personDetection: true, vehicleDetection: false },
  };
});

export default function bridgeRoutes(routes: Routes, world: World) {
  function camerasOf({ deviceId, locationId }: Device) {
    const { slots } = bridgeOf(world, deviceId);
    // The driver id follows the camera's place in the list, so the third camera has 103. An
    // unlinked camera has an undefined `index`; since 0 is a valid slot, callers must compare with
    // undefined and not test for truth.
    return camerasAt(world, locationId).map((camera, place) => ({
      ...cameraFacts(camera),
      driverName: `${camera.name} driver`,
      driverId: FIRST_DRIVER_ID + place,
      status: isConnected(camera) ? "operating" : "unreachable",
      index: slots.includes(camera.deviceId) ? slots.indexOf(camera.deviceId) : undefined,
    }));
  }

  const asked = (call: Call) => askedCamera(call, world).device;

  routes.get("/v1/oculinbridge/linkedcameras", (call) => {
    const bridge = asked(call);
    const cameras = camerasOf(bridge).filter(({ index }) => index !== undefined);
    // `camerasOf` lists cameras in the order of the location, so they are sorted by slot here.
    cameras.sort((a, b) => Number(a.index) - Number(b.index));
    return ok(call, { cameras, isPackageDetectionEnabled: bridge.platform === "R70" });
  });

  routes.get("/v1/oculinbridge/unlinkedcameras", (call) =>
    ok(call, { cameras: camerasOf(asked(call)).filter(({ index }) => index === undefined) }),
  );

  routes.post("/v1/oculinbridge/linkedcamera", async (call) => {
    const { device, body } = await toldCamera(call, world);
    checkAll(body, {
      index: between(0, 3),
      linkedCameraName: isText,
      linkedCameraDriverId: Number.isInteger,
      linkedCameraDeviceId: isText,
    });
    // Both ids must belong to the same camera, and it must be unlinked. A camera therefore cannot
    // stand in two slots, and must be cleared from its slot before it moves to another.
    const camera = camerasOf(device).find(
      ({ deviceId, driverId, index }) =>
        deviceId === body.linkedCameraDeviceId && driverId === body.linkedCameraDriverId && index === undefined,
    );
    if (body.linkedCameraName && !camera) throw new Refusal(404, "The camera is not available.");
    // Without a camera name the slot is cleared, whatever the other fields say. Linking to an
    // occupied slot replaces its camera, which then shows up as unlinked.
    bridgeOf(world, device.deviceId).slots[body.index] = body.linkedCameraName ? camera?.deviceId : undefined;
    return ok(call);
  });

  routes.get("/v1/oculinbridge/detectionconfig", (call) => ok(call, bridgeOf(world, asked(call).deviceId).detection));

  routes.put("/v1/oculinbridge/detectionconfig", async (call) => {
    const { device, body } = await toldCamera(call, world);
    // Both switches must be sent, as the stored object is replaced and not merged.
    bridgeOf(world, device.deviceId).detection = checkAll(body, { personDetection: isSwitch, vehicleDetection: isSwitch });
    return ok(call);
  });
}

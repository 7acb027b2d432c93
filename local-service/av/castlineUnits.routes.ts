import { type Call, ok, Refusal, type Routes } from "../answers";
import { ownDevice } from "../records";
import { stateById, type World } from "../world";

/** By controller: the device ids of its units, each at the place of its unit id less one. A deleted unit keeps its place. */
const unitsOf = stateById((controllerId, world) =>
  [...world.devices.values()]
    .filter((device) => device.class === "PROXY" && device.parentHubDeviceId === controllerId)
    .map(({ deviceId }) => deviceId),
);

const settingsOf = stateById(() => ({ led_brightness: 50 }));

export default function castlineUnitRoutes(routes: Routes, world: World) {
  /** A unit is named by its own device id, or by its controller's and its unit id. */
  function findUnit(call: Call, { deviceId, unitId }: Record<string, unknown>) {
    const named = ownDevice(call, world, deviceId);
    const unit = named.class === "PROXY" ? named : world.devices.get(unitsOf(world, named.deviceId)[Number(unitId) - 1]);
    if (!unit) throw new Refusal(404, "The unit could not be found.");
    return unit;
  }

  routes.get("/v1/castline/unit", (call) => {
    const {
      deviceId,
      parentHubDeviceId: controllerDeviceId = "",
      name,
      type,
      model,
      macAddress,
      firmware,
    } = findUnit(call, call.req.query());
    const id = unitsOf(world, controllerDeviceId).indexOf(deviceId) + 1;
    const endpoints = type.endsWith("TRANSMITTER") ? { rx: [], tx: [id] } : { rx: [id], tx: [] };
    return ok(call, {
      id,
      deviceId,
      controllerDeviceId,
      settings: { name, ...settingsOf(world, deviceId) },
      status: { model, mac: macAddress, version: firmware },
      associations: { audio: endpoints, ...(type.startsWith("VIDEO") && { video: endpoints }) },
    });
  });

  routes.put("/v1/castline/unit", async (call) => {
    const body = await call.req.json();
    Object.assign(settingsOf(world, findUnit(call, body).deviceId), body.settings);
    return ok(call);
  });

  routes.delete("/v1/castline/unit", async (call) => {
    const unit = findUnit(call, call.req.query());
    if (findUnit(call, await call.req.json()) !== unit) throw new Refusal(400, "Query and body name different units.");
    world.devices.delete(unit.deviceId);
    return ok(call);
  });
}

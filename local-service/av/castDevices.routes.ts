/*
 * Answers the reads and writes of a cast device's name and services. Each request resolves its
 * device with `reachableDevice` and then works on the state that `castDeviceOf` holds under that
 * device's id.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

export const castDeviceOf = stateById(() => ({
  deviceName: "Marina Bar",
  services: { airplay: true, bluetooth: false, googleCast: true, spotify: true },
}));

export default function castDeviceRoutes(routes: Routes, world: World) {
  // Reads leave the second argument out and so use the query; writes pass the id from their body.
  const cast = (call: Call, deviceId = call.req.query("deviceId")) => castDeviceOf(world, reachableDevice(call, world, deviceId).deviceId);

  routes.get("/v1/quorin/details", (call) => ok(call, { data: { deviceName: cast(call).deviceName } }));
  routes.get("/v1/quorin/services", (call) => ok(call, { data: cast(call).services }));

  routes.post("/v1/quorin/details", async (call) => {
    const { deviceId, deviceName, hostname } = await call.req.json();
    if (!deviceName || !hostname) throw new Refusal(400, "The device needs a name.");
    cast(call, deviceId).deviceName = deviceName;
    return ok(call);
  });

  routes.post("/v1/quorin/services", async (call) => {
    const { deviceId, airplay, bluetooth, googleCast, spotify } = await call.req.json();
    const services = { airplay, bluetooth, googleCast, spotify };
    // A service left out is undefined and refused too, so a write must name all four, and can then
    // replace the whole record.
    if (Object.values(services).some((isOn) => typeof isOn !== "boolean")) throw new Refusal(400, "Every service must be on or off.");
    cast(call, deviceId).services = services;
    return ok(call);
  });
}

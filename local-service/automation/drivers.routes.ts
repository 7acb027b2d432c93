/*
 * Simulates a single installable driver per device, with a form that clients follow live.
 * Installing gives the driver an id and factory data; reading opens an event stream that first
 * sends the schemas and the present data; each write replaces the data and sends it to all open
 * streams. Uninstalling ends those streams. `driverOf` holds this state, and `installed` refuses
 * the calls that need a driver while there is none.
 */
import { streamSSE } from "hono/streaming";
import { ok, Refusal, type Routes } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import { stateById, type World } from "../world";

const DRIVER_FILE = "projector.driver";

const text = { type: "string" };
const number = { type: "number" };
const record = (properties: object) => ({ type: "object", properties });

/**
 * Its property names are the same as the keys of `factoryData` and the scopes of `UI_SCHEMA`, so
 * renaming one means changing all three.
 */
const SCHEMA = record({
  name: record({ label: text, value: text }),
  input: record({ label: text, value: text, options: { enum: ["HDMI 1", "HDMI 2", "HDBaseT"] } }),
  brightness: record({ label: text, min: number, max: number, step: number, value: number }),
  signal: record({ label: text, value: text }),
  selfTest: record({ text, action: { type: "object" } }),
  output: text,
  grid: record({ itemsPerRow: number }),
});

const UI_SCHEMA = {
  type: "Layout",
  children: [
    {
      type: "Grid",
      scope: "#/grid",
      children: [
        { type: "TextField", scope: "#/name" },
        { type: "Select", scope: "#/input" },
        { type: "Slider", scope: "#/brightness" },
        { type: "Signal", scope: "#/signal" },
        { type: "Button", scope: "#/selfTest" },
        { type: "LuaOutput", scope: "#/output" },
      ],
    },
  ],
};

/**
 * A function, so that each device and each new installation gets objects of its own.
 */
const factoryData = () => ({
  name: { label: "Display Name", value: "Projector" },
  input: { label: "Input", value: "HDMI 1" },
  brightness: { label: "Brightness", min: 0, max: 100, step: 5, value: 70 },
  signal: { label: "Wi-Fi", value: "fair" },
  selfTest: { text: "Run Self Test" },
  output: "Driver started",
  grid: { itemsPerRow: 6 },
});

export const driverOf = stateById(() => ({
  driverId: undefined as string | undefined,
  data: factoryData(),
  /** The open streams. */
  listeners: new Set<(event: string, data: string) => unknown>(),
  /** The way to end each of them. */
  hangUps: new Set<() => void>(),
}));

export const keptBy = "cloud";

export default function driverRoutes(routes: Routes, world: World) {
  function installed(deviceId: string) {
    const driver = driverOf(world, deviceId);
    if (!driver.driverId) throw new Refusal(409, "The device has no driver.");
    return driver;
  }

  routes.get("/v1/drivers/details", (call) => {
    const { deviceId, connectionState } = ownDevice(call, world, call.req.query("deviceId"));
    const { driverId } = driverOf(world, deviceId);
    return ok(call, { results: { enabled: Boolean(driverId), driverId, primaryConnectionState: connectionState } });
  });

  routes.get("/v1/drivers/search", (call) => {
    ownDevice(call, world, call.req.query("deviceId"));
    const fileName = call.req.query("fileName")?.toLowerCase();
    return ok(call, { results: { available: fileName === DRIVER_FILE || fileName === "projector" } });
  });

  routes.post("/v1/drivers/install", async (call) => {
    const body = await call.req.json();
    const { deviceId } = reachableDevice(call, world, body.deviceId);
    // "Projector" in small letters is a beginning of the file name and passes; a missing name
    // becomes "undefined" and is refused.
    if (!DRIVER_FILE.startsWith(String(body.fileName).toLowerCase())) throw new Refusal(404, "There is no such driver.");
    // Only the id and the data are replaced; the listeners stay, so streams opened before a second
    // installation go on.
    Object.assign(driverOf(world, deviceId), { driverId: crypto.randomUUID(), data: factoryData() });
    return ok(call);
  });

  routes.post("/v1/drivers/uninstall", async (call) => {
    const body = await call.req.json();
    const driver = installed(reachableDevice(call, world, body.deviceId).deviceId);
    // An id from an earlier installation no longer matches, so a client that still holds it cannot
    // remove the new driver.
    if (driver.driverId !== body.driverId) throw new Refusal(404, "That driver is not installed.");
    driver.driverId = undefined;
    for (const hangUp of driver.hangUps) hangUp();
    return ok(call);
  });

  routes.get("/v1/drivers/read/sse", (call) => {
    const driver = installed(reachableDevice(call, world, call.req.query("deviceId")).deviceId);
    return streamSSE(call, async (stream) => {
      const send = (event: string, data: string) => stream.writeSSE({ event, data });
      // Holds the handler open, as the stream closes once the callback returns. Uninstalling and a
      // client's leaving both end it through the same `hangUp`.
      const ended = new Promise<void>((end) => {
        const hangUp = () => {
          driver.hangUps.delete(hangUp);
          end();
        };
        driver.hangUps.add(hangUp);
        stream.onAbort(hangUp);
      });
      // No await stands between adding the listener and sending the first events, so no write can
      // come before them.
      driver.listeners.add(send);
      for (const [event, value] of Object.entries({ schema: SCHEMA, uiSchema: UI_SCHEMA, update: driver.data }))
        send(event, JSON.stringify(value));
      await ended;
      // Otherwise later writes would go on being sent to a closed stream.
      driver.listeners.delete(send);
    });
  });

  routes.put("/v1/drivers/write", async (call) => {
    const body = await call.req.json();
    const driver = installed(reachableDevice(call, world, body.deviceId).deviceId);
    if (typeof body.update !== "string") throw new Refusal(400, "The update must be JSON text.");
    const { data, action } = JSON.parse(body.update);
    // The data is replaced whole, not merged, so the client must send every field. For the self
    // test, the clock's time is written into `output`.
    driver.data =
      action === "#/selfTest/action" ? { ...data, output: `Self test passed at ${new Date(world.clock.now()).toISOString()}` } : data;
    for (const send of driver.listeners) send("update", JSON.stringify(driver.data));
    return ok(call);
  });
}

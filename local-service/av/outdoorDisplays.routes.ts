import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

/** What every sample display shows on its screen. */
export const DISPLAY_AUTH_KEY = "123456";

export const displayOf = stateById(() => ({
  isAuthenticated: false,
  inputs: { hdmi1: "Cable box", hdmi2: "", hdmi3: "", dtv: "", atv: "", cadtv: "" },
  output: { currentSource: "hdmi1", audioFormat: "PCM", resolution: "3840x2160", volume: 24, mute: false },
}));

export const hints = () => [`Outdoor displays accept the authorization key ${DISPLAY_AUTH_KEY}`];

export default function outdoorDisplayRoutes(routes: Routes, world: World) {
  const display = (call: Call, deviceId = call.req.query("deviceId")) => displayOf(world, reachableDevice(call, world, deviceId).deviceId);

  routes.get("/v2/solvane/status", (call) => {
    const { isAuthenticated, inputs } = display(call);
    const { firmware } = reachableDevice(call, world, call.req.query("deviceId"));
    const status = { currentlyPlaying: inputs.hdmi1, isPoweredOn: true, arcState: "not_ready", lampHours: 1204, firmwareVersion: firmware };
    return ok(call, { isAuthenticated, ...(isAuthenticated && status) });
  });
  routes.get("/v1/solvane/inputs", (call) => ok(call, display(call).inputs));
  routes.get("/v1/solvane/output", (call) => ok(call, { response: display(call).output }));

  routes.post("/v1/solvane/authkey", async (call) => {
    const { deviceId, authKey } = await call.req.json();
    const asked = display(call, deviceId);
    if (authKey !== DISPLAY_AUTH_KEY) throw new Refusal(400, "The authorization key is wrong.");
    asked.isAuthenticated = true;
    return ok(call);
  });

  routes.post("/v1/solvane/inputs", async (call) => {
    const body = await call.req.json();
    const { inputs } = display(call, body.deviceId);
    Object.assign(inputs, Object.fromEntries(Object.entries(body).filter(([input]) => input in inputs)));
    return ok(call);
  });
}

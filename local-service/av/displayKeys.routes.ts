import { ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import type { World } from "../world";
import { displayOf } from "./outdoorDisplays.routes";

/** What every sample display shows on its screen. */
export const DISPLAY_AUTH_KEY = "123456";

export const hints = () => [`Outdoor displays accept the authorization key ${DISPLAY_AUTH_KEY}`];

/** The service speaks to the display with the key, from its next request on. */
export const keptBy = "cloud";

export default function displayKeyRoutes(routes: Routes, world: World) {
  routes.post("/v1/solvane/authkey", async (call) => {
    const { deviceId, authKey } = await call.req.json();
    const display = displayOf(world, reachableDevice(call, world, deviceId).deviceId);
    if (authKey !== DISPLAY_AUTH_KEY) throw new Refusal(400, "The authorization key is wrong.");
    display.isAuthenticated = true;
    return ok(call);
  });
}

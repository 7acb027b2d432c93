/*
 * Sends the caller word that a device's logs are ready, and keeps for each device whether Wi-Fi
 * sharing is installed, which decides the actions offered and accepted.
 */
import { ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

const wifiSharingOf = stateById(() => ({ isInstalled: false }));
const actionsFor = ({ isInstalled }: { isInstalled: boolean }) => (isInstalled ? ["configure", "uninstall"] : ["install"]);

// The cloud installs what a controller lends to its guests, and keeps account of it.
export const keptBy = "cloud";

export default function controllerToolRoutes(routes: Routes, world: World) {
  routes.get("/v1/keystead/snapshot", (call) => {
    const { name } = reachableDevice(call, world, call.req.query("deviceId"));
    world.send({ to: call.var.user.username, subject: `The logs of ${name} are ready` });
    return ok(call);
  });

  routes.get("/v1/keystead/qrwifi", (call) => {
    const { deviceId } = reachableDevice(call, world, call.req.query("deviceId"));
    return ok(call, { actions: actionsFor(wifiSharingOf(world, deviceId)) });
  });

  routes.post("/v1/keystead/qrwifi", async (call) => {
    const { deviceId, action } = await call.req.json();
    const sharing = wifiSharingOf(world, reachableDevice(call, world, deviceId).deviceId);
    // The list that GET shows is also the gate here, so "uninstall" is refused on a device where
    // nothing is installed.
    if (!actionsFor(sharing).includes(action)) throw new Refusal(400, "That action is not available.");
    // Both "install" and "configure" end with true; only "uninstall" gives false.
    sharing.isInstalled = action !== "uninstall";
    return ok(call);
  });
}

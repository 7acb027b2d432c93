/*
 * Answers a download address for a still SVG picture that shows the world's time at the request. A
 * count per device decides whether the caller gets the real address or one with a suffix added.
 */
import { ok, type Routes } from "../answers";
import { offerDownload } from "../outside/downloads";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";

/** The service names a picture before the camera has delivered it: a device's first addresses lead nowhere. */
const LATE_PICTURES = 2;

const requestsOf = stateById(() => ({ count: 0 }));

const stillPicture = (time: string) => `<svg xmlns="http://www.w3.org/2000/svg" width="640" height="360">
  <path d="M0 0h640v240H0z" fill="#96c4e8"/><path d="M0 240h640v120H0z" fill="#28608c"/><text x="16" y="28">${time}</text>
</svg>`;

export const keptBy = "cloud";

export default function storedSnapshotRoutes(routes: Routes, world: World) {
  routes.get("/v1/devices/snapshot", (call) => {
    const { deviceId } = reachableDevice(call, world, call.req.query("deviceId"));
    const url = offerDownload(call, world, { type: "image/svg+xml", content: stillPicture(world.clock.isoNow()) });
    // The count rises before it is compared, so requests 1 and 2 get the late address and request
    // 3 the first working one.
    return ok(call, { url: ++requestsOf(world, deviceId).count > LATE_PICTURES ? url : `${url}-late` });
  });
}

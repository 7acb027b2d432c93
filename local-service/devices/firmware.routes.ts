/*
 * Shows which firmware a device runs and can get, and starts or cancels an update. The client
 * sends back the `url` of one of the two packages it was shown, from which the version is derived
 * again here. The job itself runs in `firmwareJobs`, which may still refuse it.
 */
import { ok, Refusal, type Routes } from "../answers";
import { ownDevice } from "../records";
import type { Device, World } from "../world";
import { availableVersion, cancelFirmwareJob, packageUrl, queueFirmwareJob } from "./firmwareJobs";

const RELEASE_NOTES = `
<p>Recommended for all installations.</p>
<h3>Improvements</h3>
<ul><li>Reconnects faster after a power loss.</li><li>Keeps its <b>time zone</b> through a factory reset.</li></ul>
<h3>Fixes</h3>
<ul><li>A static address is no longer lost when the DNS server changes.</li></ul>
<p>The result will appear among the
<a href="https://app.development.velmora.invalid/#/customers/<customerId>/<locationId>/device/<deviceId>/activities">activities</a>.</p>`;

/** A device that the service does not manage itself has no packages. */
const hasPackages = (device: Device) => device.class === "VELMORA";

function firmwareDetails(device: Device) {
  // False without packages and undefined without an update; both lead to the empty upgrade below.
  const version = hasPackages(device) && availableVersion(device);
  const release = { releaseDate: "2025-02-11T15:00:00Z", releaseNotes: RELEASE_NOTES, fileSize: 18_350_080 };
  return {
    current: { version: device.firmware, url: hasPackages(device) ? packageUrl(device, device.firmware) : "" },
    upgrade: version ? { version, url: packageUrl(device, version), ...release } : { version: "", url: "" },
  };
}

export const hints = () => ["A firmware update to try: <page>#/customers/harbour/boathouse/device/outdated-pdu/update-firmware"];

export const keptBy = "cloud";

export default function firmwareRoutes(routes: Routes, world: World) {
  routes.get("/v1/firmware", (call) => ok(call, firmwareDetails(ownDevice(call, world, call.req.query("deviceId")))));

  routes.post("/v1/devices/firmwareupdate", async (call) => {
    const { deviceId, url } = await call.req.json();
    const device = ownDevice(call, world, deviceId);
    // Either package may be chosen, so the running version can be installed again. The check for
    // an empty `url` is needed because a missing package has an empty one too, which would
    // otherwise match.
    const asked = Object.values(firmwareDetails(device)).find((firmware) => url && firmware.url === url);
    if (!asked) throw new Refusal(400, "That firmware is not meant for this device.");
    queueFirmwareJob(world, device, asked.version);
    return ok(call);
  });

  routes.delete("/v1/devices/firmwareupdate", async (call) => {
    // The body is read only when the query names no device.
    const deviceId = call.req.query("deviceId") ?? (await call.req.json()).deviceId;
    // Throws 409 once the installation has begun, as only a waiting job can be called off.
    cancelFirmwareJob(world, ownDevice(call, world, deviceId));
    return ok(call);
  });
}

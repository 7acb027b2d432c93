/*
 * Runs system updates for a controller and the secondaries that follow it. `systemOf` settles who
 * belongs together; the update route then checks the request, takes a backup if asked, queues the
 * firmware jobs and writes the progress to the asked controller's `keysteadDetails`. The checks
 * come before the first change, so a request they refuse leaves neither a backup nor a job.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { availableVersion, cancelFirmwareJob, hasFirmwareJob, packageUrl, queueFirmwareJob } from "../devices/firmwareJobs";
import { isConnected } from "../records";
import type { World } from "../world";
import { controllerAt } from "./automationSites";
import { backupsOf, registered } from "./projectBackups";

export const hints = () => [
  "A system update to try: <page>#/customers/quarrington/quarrington-hall/device/quarrington-main/update-keystead",
];

export const keptBy = "cloud";

export default function osUpdateRoutes(routes: Routes, world: World) {
  /** A controller with those that follow it: the ones of its brand that run no project of their own. */
  function systemOf(call: Call, deviceId: unknown) {
    const { controller, site } = controllerAt(call, world, deviceId);
    const secondaries = site.controllers.filter((one) => one !== controller && one.type === controller.type && !one.hasProject);
    return { controller, site, secondaries };
  }

  routes.get("/v1/keystead/updatedevices", (call) => {
    const { controller, site, secondaries } = systemOf(call, call.req.query("deviceId"));
    // Ids run from 12, the asked controller first: with two secondaries they are 12, 13 and 14. 12
    // is also the id that `directorDeviceIdOf` gives to a controller with a project. Only the
    // asked controller is listed under the loopback address.
    const updateDevices = [controller, ...secondaries].map((device, n) => ({
      id: n + 12,
      name: device.name,
      aggregateOnline: isConnected(device),
      roomName: site.roomOf(device)?.name ?? "",
      bindings: [
        {
          address: device === controller ? "127.0.0.1" : device.lanAddress,
          uuid: `keystead:${device.model}-${device.macAddress.replaceAll(":", "")}`,
          ssdpType: "keystead:controller",
        },
      ],
    }));
    return ok(call, { updateDevices });
  });

  routes.get("/v1/keystead/updaterestrictions", (call) => {
    const { controller } = controllerAt(call, world, call.req.query("deviceId"), { mayBeOffline: true });
    if (!call.req.query("version")) throw new Refusal(400, "A version is required.");
    return ok(call, { restrictions: controller.updateRestrictions ?? [] });
  });

  routes.post("/v1/keystead/update", async (call) => {
    const { deviceId, backupProject, osVersion, url, updateSecondaries } = await call.req.json();
    const { controller, secondaries } = systemOf(call, deviceId);
    registered(controller);
    const isOffered = osVersion === availableVersion(controller) && url === packageUrl(controller, osVersion);
    // With `updateSecondaries`, a version that is not offered passes, since the asked controller
    // may be current while the others are not.
    if (!isOffered && !updateSecondaries) throw new Refusal(400, "That version is not meant for this controller.");
    if (hasFirmwareJob(controller)) throw new Refusal(409, "The system is already being updated.");
    if (backupProject) backupsOf(world, controller.deviceId).takeManual();

    // The primary's record reports the update even when only the others need it.
    const outdated = secondaries.filter((one) => one.hasFirmwareUpdate && isConnected(one) && !hasFirmwareJob(one));
    // Each report replaces the whole record. At first `update` holds the version alone; when the
    // job's callback runs, it gains COMPLETE and the time of that moment.
    const report = (result: object) => {
      controller.keysteadDetails = { update: { version: osVersion, ...result }, backup: backupProject ? { status: "COMPLETE" } : {} };
    };
    queueFirmwareJob(world, controller, undefined, () => report({ status: "COMPLETE", dateTime: world.clock.isoNow() }));
    // These jobs get no callback, so a secondary's job does not touch the asked controller's
    // record.
    for (const device of outdated) queueFirmwareJob(world, device);
    for (const device of [controller, ...outdated]) device.updateType = "KT_OS";
    report({});
    return ok(call);
  });

  routes.delete("/v1/keystead/update", async (call) => {
    const { controller, secondaries } = systemOf(call, call.req.query("deviceId") ?? (await call.req.json()).deviceId);
    const waiting = secondaries.filter((one) => one.firmwareUpdateStatus === "WAITING");
    // The asked controller is passed on whatever its status, a secondary only while it is WAITING,
    // so one that has gone further is left alone.
    for (const device of [controller, ...waiting]) cancelFirmwareJob(world, device);
    return ok(call);
  });
}

/*
 * Puts together the details of a controller and serves its small maintenance calls. `generalOf`
 * joins the device record with the controller's backups and its site. Reading the details needs
 * only a device of the caller, whereas refreshing navigators and checking in go through
 * `controllerAt` and so need a listening controller at a location.
 */
import { ok, type Routes } from "../answers";
import { recordActivity } from "../devices/activities";
import { ownDevice } from "../records";
import type { Device, World } from "../world";
import { automationSiteOf, controllerAt, directorOf } from "./automationSites";
import { backupsOf, registered } from "./projectBackups";

const zigbeeDevices = [
  { status: "Online", signal: "1", id: 31, name: "Porch dimmer", room: "Porch", address: "000FFF0000A1B2C3" },
  { status: "Online", signal: 3, id: 32, name: "Hall keypad", room: "Hall", address: "000FFF0000A1B2D4" },
  { status: "Offline", signal: "", id: 33, name: "Garage sensor", room: "Garage", address: "000FFF0000A1B2E5" },
  { status: "Online", signal: "2", id: 34, name: "Kitchen dimmer", room: "Kitchen", address: "000FFF0000A1B2F6" },
];

const zWaveDevices = [{ status: "Online", id: 41, name: "Front door lock", room: "Hall", address: "Node 2" }];

/**
 * Cuts the ISO text at fixed places, leaving out the "T" and the seconds; no zone is converted, so
 * the input must already be UTC.
 */
const timeText = (time?: string) => (time ? `${time.slice(0, 10)} ${time.slice(11, 16)} UTC` : "n/a");

export const keptBy = "cloud";

export default function controllerInfoRoutes(routes: Routes, world: World) {
  function generalOf(controller: Device) {
    const { deviceId, locationId, hasProject } = controller;
    const { backups, schedule, nextTime } = backupsOf(world, deviceId);
    // Both are needed: without registration, a `nextTime` alone still shows as Disabled.
    const isScheduled = controller.registered && nextTime;
    // Only a controller without a project beside a primary is secondary; with no location or no
    // primary it counts as primary. The first backup is shown as the last one taken, so the list
    // must hold the newest first. Model KS-5 with 00:0F:FF:00:00:01 gives the host name
    // "ks-5-000fff000001".
    return {
      role: !hasProject && locationId && automationSiteOf(world, locationId).primary ? "secondary" : "primary",
      hostName: `${controller.model}-${controller.macAddress.replaceAll(":", "")}`.toLowerCase(),
      osVersion: controller.firmware,
      directorState: directorOf(controller),
      backupStatus: isScheduled ? "Enabled" : "Disabled",
      backupSchedule: isScheduled ? `${schedule.days.join(", ")} at ${schedule.hour}:00` : "n/a",
      lastBackupStatus: backups.length ? "success" : "n/a",
      lastBackupTime: timeText(backups.at(0)?.createdAt),
      nextBackupTime: isScheduled ? timeText(nextTime) : "n/a",
    };
  }

  routes.get("/v1/keystead/info", (call) => {
    const controller = ownDevice(call, world, call.req.query("deviceId"));
    return ok(call, { general: generalOf(controller), ...(controller.hasProject ? { zigbeeDevices, zWaveDevices } : {}) });
  });

  routes.get("/v1/keystead/refreshnavigators", (call) => {
    recordActivity(world, controllerAt(call, world, call.req.query("deviceId")).controller, "Navigators refreshed", call.var.user);
    return ok(call);
  });

  routes.get("/v1/keystead/checkin", (call) => {
    const { controller, site } = controllerAt(call, world, call.req.query("deviceId"));
    registered(controller);
    // Where the account has no registered controller, the stamp goes to a throwaway object and the
    // call still succeeds.
    Object.assign(site.account?.registeredController ?? {}, { lastCheckin: world.clock.isoNow() });
    return ok(call);
  });

  routes.get("/v1/fennic/quenlo", (call) => {
    const { deviceId } = ownDevice(call, world, call.req.query("deviceId"));
    return ok(call, { url: `https://quenlo.fennic.invalid/systems/${encodeURIComponent(deviceId)}` });
  });
}

/*
 * Reports what a site's controllers are and how they stand, without writing to them. Apart from
 * the list, the handlers resolve their devices through `controllerAt`, so a device that is no
 * controller of a location is refused before anything is read. The answers are derived from the
 * device records at the time of the call.
 */
import type { AutomationControllerListItem } from "~/services/slices/automationControllers.slice";
import { type Call, ok, type Routes } from "../answers";
import { ownLocation } from "../records";
import type { Device, World } from "../world";
import { automationSiteOf, controllerAt, directorOf, isRegisteredController, projectTypeOf } from "./automationSites";

/**
 * Firmware 3.4.3 becomes "3.4.3.700112-res".
 */
const osVersionOf = ({ firmware }: Device) => `${firmware}.700112-res`;

/** The number under which a project lists its own controller; 0 without a project. */
export const directorDeviceIdOf = ({ hasProject }: Device) => (hasProject ? 12 : 0);

export const keptBy = "cloud";

export default function automationControllerRoutes(routes: Routes, world: World) {
  const asked = (call: Call) => controllerAt(call, world, call.req.query("deviceId")).controller;

  routes.get("/v1/automation/controllers", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    const items = automationSiteOf(world, locationId).controllers.map(
      (controller): AutomationControllerListItem => ({
        deviceId: controller.deviceId,
        name: controller.name,
        hasProject: Boolean(controller.hasProject),
        registered: isRegisteredController(controller),
        projectType: projectTypeOf(controller),
        roomId: String(controller.roomId ?? ""),
        directorStatus: directorOf(controller),
        isZoneConfig: Boolean(controller.isZoneConfig),
      }),
    );
    return ok(call, { items });
  });

  routes.get("/v1/keystead/status", (call) => {
    const controller = asked(call);
    // A `reportedDirector` on the record goes before the derived state, which the list above uses
    // alone, so the two answers may differ.
    return ok(call, { statusInfo: { director: controller.reportedDirector ?? directorOf(controller) } });
  });

  routes.get("/v1/keystead/directorinfo", (call) => {
    const { controller, site } = controllerAt(call, world, call.req.query("deviceId"));
    // A controller without a project points to the primary's address, or to its own where the site
    // has no primary. The version is its own in either case.
    const directorInfo = {
      directorDeviceId: directorDeviceIdOf(controller),
      osVersion: osVersionOf(controller),
      directorIP: (controller.hasProject ? controller : (site.primary ?? controller)).lanAddress,
    };
    return ok(call, { directorInfo });
  });

  routes.get("/v1/keystead/registrationinfo", (call) =>
    ok(call, { registrationInfo: { ClientSideCertExists: isRegisteredController(asked(call)) } }),
  );

  routes.get("/v1/keystead/items", (call) => {
    const { hasProject, hasProjectRemains } = asked(call);
    // Remains of a project count like a project, so a controller without one may still list an
    // item.
    return ok(call, { items: hasProject || hasProjectRemains ? [{ id: 2 }] : [] });
  });

  routes.get("/v1/drivers/osversions", (call) => {
    // Offline controllers are answered too. One refused id fails the whole request, and a missing
    // `deviceIds` still leads to one lookup, with an empty id.
    const driversOSVersions = (call.req.query("deviceIds") ?? "").split(",").map((deviceId) => ({
      deviceId,
      osVersion: osVersionOf(controllerAt(call, world, deviceId, { mayBeOffline: true }).controller),
    }));
    return ok(call, { driversOSVersions });
  });
}

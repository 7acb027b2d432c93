import type { AutomationControllerListItem } from "~/services/slices/automationControllersV1.slice";
import { ok, type Routes } from "../answers";
import { devicesAt, isAutomationController, ownLocation, reachableDevice } from "../records";
import type { Device, World } from "../world";
import { partnerAccountsOf } from "./partnerAccounts.routes";

const controllersAt = (world: World, locationId = "") => devicesAt(world, locationId).filter(isAutomationController);

/** The first controller at a site holds its project, unless it is fresh from the box (`hasProject` false). */
const holdsProject = (world: World, device: Device) =>
  controllersAt(world, device.locationId).find(({ hasProject }) => hasProject !== false) === device;

/** As the site's account has it, unless the device's own `registered` says otherwise. */
export function isRegisteredController(world: World, device: Device): boolean {
  const account = partnerAccountsOf(world, device.companyId).find(({ locationId }) => locationId === device.locationId);
  return Boolean(device.registered ?? (account?.registeredController && holdsProject(world, device)));
}

const directorOf = (controller: Device) => String(controller.director ?? "running");

export default function automationControllerRoutes(routes: Routes, world: World) {
  routes.get("/v1/automation/controllers", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    const items = controllersAt(world, locationId).map(
      (controller): AutomationControllerListItem => ({
        deviceId: controller.deviceId,
        name: controller.name,
        hasProject: holdsProject(world, controller),
        registered: isRegisteredController(world, controller),
        projectType: controller.type === "ORRIN" ? "ORRIN" : "KT",
        roomId: String(controller.roomId ?? ""),
        directorStatus: directorOf(controller),
      }),
    );
    return ok(call, { items });
  });

  routes.get("/v1/keystead/status", (call) => ok(call, { director: directorOf(reachableDevice(call, world, call.req.query("deviceId"))) }));
}

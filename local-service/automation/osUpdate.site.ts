/*
 * Seeds one customer with a hall whose two controllers both have an operating system update
 * pending. The main controller gets a project and is then registered; the annex controller gets
 * neither. The lifecycle functions do that work, so the account behind the registration is opened
 * just as it is for a live request.
 */
import { seeder } from "../seed/customerBook";
import type { World } from "../world";
import { automationSiteOf } from "./automationSites";
import { createProject, register } from "./projectLifecycle";

/** A registered system that an OS update waits for: "quarrington-main", and "quarrington-second", which has no room yet. */
export default function addOutdatedSystem(world: World) {
  const add = seeder(world);
  const hall = add.location(
    add.customer("quarrington", { firstName: "Odile", lastName: "Quarrington" }),
    "quarrington-hall",
    "Quarrington Hall",
    { releaseTier: "prod" },
  );
  const outdated = { hasFirmwareUpdate: true, updateType: "KT_OS" };
  // Keys that are present with the value undefined still overwrite when spread or assigned over
  // defaults, which leaving them out would not do.
  const inNoRoom = { roomId: undefined, roomName: undefined };
  add.device(hall, "controller", "quarrington-main", { ...outdated, name: "Hall controller" });
  add.device(hall, "controller", "quarrington-second", { ...outdated, ...inNoRoom, name: "Annex controller", model: "KS-1" });

  const site = automationSiteOf(world, hall.locationId);
  // The project has to come first, since register refuses with 409 a controller that has none.
  createProject(site, site.controllers[0]);
  register(site, site.controllers[0]);
}

/*
 * Seeds a location with a registered automation project, two rooms and a mesh of groups and bulbs.
 * The controller is added first, then the project is created and registered on it, then come the
 * rooms, whose ids the groups name, and at last the mesh.
 */
import { automationSiteOf } from "../automation/automationSites";
import { createProject, register } from "../automation/projectLifecycle";
import { seeder } from "../seed/customerBook";
import type { World } from "../world";
import { meshOf } from "./mesh";

/** winterbourne: orangery, with three groups (one empty), three ungrouped bulbs and two that a scan will find. */
export default function addSmartBulbs(world: World) {
  const add = seeder(world);
  const orangery = add.location(add.customer("winterbourne", { businessName: "Winterbourne Gardens" }), "orangery", "Orangery");
  // hasSmartBulbSupport also makes the controller show up as a mesh to scan with.
  add.device(orangery, "controller", "orangery-main", {
    name: "Main mesh",
    firmware: "4.2.1",
    hasSyncAgent: true,
    hasSmartBulbSupport: true,
  });

  const site = automationSiteOf(world, "orangery");
  createProject(site, site.controllers[0]);
  register(site, site.controllers[0]);
  site.addRoom({ id: "dining-room", name: "Dining Room" });
  site.addRoom({ id: "gallery", name: "Gallery" });

  const mesh = meshOf(site);
  const amber = { rgb: "#ffb347", name: "Amber", presets: [{ name: "Evening" }] };
  // Chandelier has one bulb online of two, so its record says "1 of 2 not responding".
  mesh.groups.push(
    { id: 401, name: "Chandelier", type: "COLOR_AND_CCT", roomId: "dining-room", brightness: 60, color: amber },
    { id: 402, name: "Picture lights", type: "CCT", roomId: "gallery", brightness: 0, color: { rgb: "#ffe4c4", kelvin: 3000 } },
    { id: 403, name: "Alcove", type: "CCT", roomId: "gallery" },
  );
  // Ids stay below the starting lastId of 500, clear of new groups. Link quality 0 reads as
  // Critical, 1 as Limited and more as Healthy. Bulb 107 stands before 108, so a scan admits it
  // first.
  mesh.bulbs.push(
    { id: 101, name: "Chandelier north", type: "COLOR_AND_CCT", linkQuality: 5, isOnMesh: true, groupId: 401 },
    { id: 102, name: "Chandelier south", type: "COLOR_AND_CCT", linkQuality: 0, isOnMesh: true, groupId: 401 },
    { id: 103, name: "Portrait", type: "CCT", linkQuality: 4, isOnMesh: true, groupId: 402 },
    { id: 104, name: "Fountain", type: "COLOR_AND_CCT", linkQuality: 2, isOnMesh: true },
    { id: 105, name: "Reading lamp", type: "CCT", linkQuality: 1, isOnMesh: true },
    { id: 106, name: "Cellar", type: "CCT", linkQuality: 0, isOnMesh: true },
    { id: 107, name: "Bulb 107", type: "CCT", linkQuality: 4, isOnMesh: false },
    { id: 108, name: "Bulb 108", type: "COLOR_AND_CCT", linkQuality: 3, isOnMesh: false },
  );
}

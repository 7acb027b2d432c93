import { seeder } from "../seed/customerBook";
import type { World } from "../world";

/** Controllers without routines. wystow: old-mill (too old an operating system), gatehouse (the agent was uninstalled). */
export default function addRoutinelessSites(world: World) {
  const add = seeder(world);
  const wystow = add.customer("wystow", { businessName: "Wystow Lettings" });
  const project = { hasProject: true, registered: true };
  add.device(add.location(wystow, "old-mill", "Old Mill"), "controller", "old-mill-main", { ...project, firmware: "2.10.6" });
  add.device(add.location(wystow, "gatehouse", "Gatehouse"), "controller", "gatehouse-main", { ...project, hasRoutinesAgent: false });
}

import { seeder } from "../seed/customerBook";
import type { World } from "../world";

/** tate/tate-house: its controller is registered to an account that no location is mapped to, so that staff can force the link. */
export default function addUnmappedSite(world: World) {
  const add = seeder(world);
  const house = add.location(add.customer("tate", { firstName: "Erin", lastName: "Tate" }), "tate-house", "Tate House");
  add.device(house, "controller", "tate-house-main", { hasProject: true, registered: true, accountName: "tate-residence" });
}

import { automationSiteOf } from "../automation/automationSites";
import { createProject, inviteCustomer, register } from "../automation/projectLifecycle";
import { locationActivityOf } from "../locations/locationHeader.routes";
import { seeder } from "../seed/customerBook";
import type { Device, World } from "../world";
import { endUsersOf, sampleEndUser } from "./endUsers.routes";

/**
 * The customer "wrenfield", with a user in every state:
 *
 *   wren-house   a Keystead project and a camera, both ready to be handed over
 *   wren-barn    an Orrin project that is ready; its camera has been handed over
 *   wren-lodge   a Keystead project whose invitation is pending
 */
export default function addAccessSites(world: World) {
  const add = seeder(world);
  const customer = add.customer("wrenfield", { businessName: "Wrenfield Farm", firstName: "Tess", lastName: "Wren" });

  function addRegistered(locationId: string, name: string, controller: Partial<Device> = {}) {
    const location = add.location(customer, locationId, name);
    add.device(location, "controller", `${locationId}-main`, { name: `${name} controller`, ...controller });
    const site = automationSiteOf(world, locationId);
    createProject(site, site.controllers[0]);
    register(site, site.controllers[0]);
    return { location, site };
  }

  const house = addRegistered("wren-house", "Farmhouse");
  add.device(house.location, "camera", "wren-house-camera", { name: "Drive camera" });

  const barn = addRegistered("wren-barn", "Barn", { brand: "Orrin", model: "OR-1", type: "ORRIN" });
  add.device(barn.location, "camera", "wren-barn-camera", { name: "Stable camera" });
  locationActivityOf(world, "wren-barn").surveillance = { isHandoffComplete: true, handoffStartDate: world.clock.isoNow(), duration: "" };

  inviteCustomer(addRegistered("wren-lodge", "Lodge").site, "tenant@customers.example");

  endUsersOf(world, customer.customerId).push(
    sampleEndUser("tess", true),
    sampleEndUser("groom", false, ["wren-barn", "wren-house"]),
    sampleEndUser("nanny", false, ["wren-house"], "VALIDATING"),
    sampleEndUser("gardener", true, ["wren-lodge"], "EXPIRED"),
    sampleEndUser("lodger", false, ["wren-lodge"], "DISABLED"),
    sampleEndUser("miller", false, ["sold-mill"]),
  );
}

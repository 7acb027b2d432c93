/*
 * Seeds one customer with two locations that give no snapshots, each for a different reason. The
 * snapshot route reads both facts: the handoff from the location's activity, the ban from the
 * location itself.
 */
import { locationActivityOf } from "../locations/locationHeader.routes";
import { seeder } from "../seed/customerBook";
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { World } from "../world";

/** The customer "lookout": at lookout-house the cameras have been handed off, at lookout-yard nobody may view pictures. */
export default function addSurveillanceSites(world: World) {
  const add = seeder(world);
  const customer = add.customer("lookout", { businessName: "Lookout Point Estate" });

  const house = add.location(customer, "lookout-house", "House");
  add.device(house, "deterrence-camera", "handed-off-camera", { name: "Porch camera" });
  add.device(house, "recorder", "handed-off-recorder", { name: "House recorder" });
  // Replaces the whole surveillance state, so all three fields are given. The empty duration
  // matches what a timed grant leaves when it ends.
  locationActivityOf(world, house.locationId).surveillance = {
    isHandoffComplete: true,
    handoffStartDate: world.clock.isoNow(),
    duration: "",
  };

  const yard = add.location(customer, "lookout-yard", "Yard", { canGrabSnapshots: false });
  add.device(yard, "floodlight-camera", "private-camera", { name: "Yard floodlight" });
  // This recorder lists its widgets itself, to mark its disk management as supporting RAID.
  add.device(yard, "recorder", "raid-recorder", {
    name: "Yard recorder",
    model: "OC-820-NVR-64",
    widgets: [
      detailsTab(detailsCard("/v1/oculin/status")),
      configureTab({ type: "DISK_MANAGEMENT", title: "Disk Management", raidSupported: true }),
      ...activitiesAndNotes,
    ],
  });
}

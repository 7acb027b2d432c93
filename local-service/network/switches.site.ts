import { seeder } from "../seed/customerBook";
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, portConfigurationLink } from "../widgetNodes";
import type { World } from "../world";

/**
 * The customer "playhouse", with these switches at its location "auditorium".
 *
 *   stage-switch     of the current platform, with 48 ports
 *   castline-switch  an older one with PoE, which carries Castline
 *   foyer-switch     an older one without PoE
 */
export default function addSwitchSites(world: World) {
  const add = seeder(world);
  const playhouse = add.customer("playhouse", { businessName: "Tidewater Playhouse", firstName: "Odile", lastName: "Marsh" });
  const auditorium = add.location(playhouse, "auditorium", "Auditorium");

  add.device(auditorium, "switch", "stage-switch", { name: "Stage switch", model: "SN-310-SW-48-POE" });
  add.device(auditorium, "older-switch", "castline-switch", { name: "Video switch", model: "SN-210-SW-16-POE", isCastlineCapable: true });
  add.device(auditorium, "older-switch", "foyer-switch", {
    name: "Foyer switch",
    model: "SN-210-SW-16",
    poeBudget: undefined,
    widgets: [
      detailsTab(detailsCard("/v1/switch/status"), { type: "SWITCH_PORT_CONTROLS", sources: ["/v1/networking/portconfig"] }),
      configureTab(portConfigurationLink),
      ...activitiesAndNotes,
    ],
  });
}

/*
 * Seeds one customer with two locations, a house with streaming amplifiers and a hall with
 * networked ones. Each location is created first and handed to the function that fills it. In the
 * hall the order matters further: the controller comes before the amplifiers that name it as
 * parent, and the zones are adjusted only after both amplifiers exist.
 */
import { castlineSystemOf } from "../av/CastlineSystem";
import { seeder } from "../seed/customerBook";
import type { Location, World } from "../world";

function addStreamingAmplifiers(world: World, house: Location) {
  const { device } = seeder(world);
  device(house, "streaming-amplifier", "lounge-amp", { type: "ORRIN", roomId: "lounge", roomName: "Lounge" });
  const zoneRoomIds = ["kitchen", "", ""];
  device(house, "streaming-amplifier", "zone-amp", {
    type: "ORRIN",
    name: "House amplifier",
    roomId: "kitchen",
    roomName: "Kitchen",
    zoneRoomIds,
  });
}

function addNetworkedAmplifiers(world: World, hall: Location) {
  const { device } = seeder(world);
  const parentHubDeviceId = "hall-controller";
  device(hall, "castline", parentHubDeviceId, { firmware: "4.3.0" });
  // Both amplifiers share these counts. `dorvikRxCount` differs and agrees with the length of
  // `zoneconfig`: 2 for two zone types, 0 for none.
  const large = { model: "JD-CASTLINE-AMP-12", dorvikChannels: 12, dorvikSubChannels: 6, dorvikLocalInputs: 6, parentHubDeviceId };
  device(hall, "amplifier", "hall-amp", { ...large, name: "Hall amplifier", dorvikRxCount: 2, zoneconfig: ["2p1", "5p1sub"] });
  device(hall, "amplifier", "spare-amp", { ...large, name: "Spare amplifier", dorvikRxCount: 0, zoneconfig: [] });

  const system = castlineSystemOf(world, parentHubDeviceId);
  // The groups are told apart only by their order, so a zone added ahead of these would shift both
  // names.
  const [foyer, cinema] = system.all("group_rx");
  foyer.settings.name = "Foyer";
  cinema.settings.name = "Cinema";
  // Without its center speaker the "5p1sub" zone becomes the 4.1 zone.
  system.endpoint("audio_rx", cinema.associations.audio_rx).settings.center_present = false;
}

/**
 * The customer "larkfield".
 *
 *   larkfield-house   streaming amplifiers: "lounge-amp" (one output, a speaker set), "zone-amp" (three zones, two without a room)
 *   larkfield-hall    "hall-controller" with two amplifiers of 12 channels: "hall-amp" (a 2.1 and a 4.1 zone), "spare-amp" (none)
 */
export default function addAmplifierSites(world: World) {
  const add = seeder(world);
  const larkfield = add.customer("larkfield", { businessName: "Larkfield Estate", firstName: "Ines", lastName: "Varga" });
  addStreamingAmplifiers(world, add.location(larkfield, "larkfield-house", "House"));
  addNetworkedAmplifiers(world, add.location(larkfield, "larkfield-hall", "Hall"));
}

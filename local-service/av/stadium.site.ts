import { seeder } from "../seed/customerBook";
import type { Device, Location, World } from "../world";
import { castlineSystemOf } from "./CastlineSystem";
import { addWall } from "./walls";

/** Adds a controller, and answers the way to add units to it. */
function addController(world: World, location: Location, fields: Partial<Device>) {
  const { device } = seeder(world);
  const parentHubDeviceId = `${location.locationId}-controller`;
  device(location, "castline", parentHubDeviceId, { firmware: "4.3.0", ...fields });
  return (kind: string, id: string, name: string, unitFields: Partial<Device> = {}) =>
    device(location, kind, `${location.locationId}-${id}`, { name, parentHubDeviceId, ...unitFields });
}

function addSportsBar(world: World, location: Location) {
  const addUnit = addController(world, location, {});
  addUnit("video-transmitter", "cable", "Cable box");
  addUnit("video-transmitter", "signage", "Signage player", { model: "JD-CASTLINE-512-TR" });
  addUnit("audio-transmitter", "music", "Music streamer");
  for (const n of [1, 2, 3, 4]) addUnit("video-receiver", `wall-${n}`, `Wall ${n}`);
  addUnit("video-receiver", "bar", "Bar TV", { model: "JD-CASTLINE-512-RX" });
  addUnit("video-receiver", "booth", "Booth TV");
  addUnit("video-receiver", "patio", "Patio TV", { connectionState: "STATE4", unitState: "unconnected" });
  addUnit("amplifier", "amplifier", "Bar amplifier");

  const system = castlineSystemOf(world, "sports-bar-controller");
  const cable = system.all("group_tx")[0].id;
  const displays = system.all("group_rx").filter(({ associations }) => associations.video_rx);
  for (const { associations } of displays) associations.paired_tx = cable;

  const wall = displays.slice(0, 4);
  addWall(system, { settings: { name: "Main wall" }, associations: { group_rx: wall.map(({ id }) => id), paired_tx: cable } });
  for (const { associations } of wall) system.endpoint("video_rx", associations.video_rx).settings.vidwall.moninfo = [1210, 1230, 680, 700];
}

function addConcourse(world: World, location: Location) {
  const addUnit = addController(world, location, { castlineVersion: "mixed" });
  for (let n = 1; n <= 12; n++) addUnit("video-transmitter", `feed-${n}`, `Feed ${n}`);
  for (let n = 1; n <= 88; n++) addUnit("video-receiver", `screen-${n}`, `Screen ${n}`);
}

/**
 * The customer "stadium", with two AV-over-IP systems at firmware 4.3.0. A device is "<location>-<name>", as "sports-bar-controller".
 *
 *   sports-bar   of the generation with diagnostic modes; a 2 x 2 wall with bezel correction, an unconnected unit, an amplifier
 *   concourse    a mixed system of 100 units, without walls
 *
 * The controller at Pier 7 is the one with older firmware.
 */
export default function addAvSites(world: World) {
  const add = seeder(world);
  const stadium = add.customer("stadium", { businessName: "Tidewater Stadium", firstName: "Omar", lastName: "Reyes" });
  addSportsBar(world, add.location(stadium, "sports-bar", "Sports Bar"));
  addConcourse(world, add.location(stadium, "concourse", "Concourse"));
}

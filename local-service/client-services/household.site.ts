/*
 * Fills a world with one customer and what belongs to it: locations, devices, commands, wireless
 * profiles and a schedule. The records go straight into the world's state, without the checks that
 * the routes make. The order matters, since later steps use what earlier ones returned or stored.
 * Two calls do more than store: storeSchedule can plan a job on the world's clock, and setPaused
 * writes activity entries.
 */
import { CommandStatus, type CommandStep } from "~/client-services/commands/ClientCommand";
import { defaultSchedule } from "~/client-services/network-controls/schedules/WirelessSchedule";
import { zoneWithId } from "../locations/timeZones.routes";
import { seeder } from "../seed/customerBook";
import type { World } from "../world";
import { commandsOf } from "./commands";
import { profilesOf, setPaused, storeSchedule } from "./wirelessProfiles";

const DAY_MS = 86_400_000;

/**
 * The customer "underhill", a family with three commands and two wireless profiles, one of them paused.
 *
 *   underhill-home   a router, an access point, a switch and two power units: "underhill-<kind>"
 *   underhill-cabin  one power unit
 */
export default function addHouseholdSite(world: World) {
  const add = seeder(world);
  const customerId = "underhill";
  const locationId = "underhill-home";
  const customer = add.customer(customerId, { firstName: "Vera", lastName: "Underhill", hasCommandsEnabled: true });
  const home = add.location(customer, locationId, "Home");
  for (const kind of ["router", "switch", "pdu", "ups"]) add.device(home, kind, `underhill-${kind}`);
  add.device(home, "access-point", "underhill-access-point", { name: "Landing access point" });
  add.device(add.location(customer, "underhill-cabin", "Cabin"), "pdu", "underhill-cabin-pdu", { name: "Cabin power" });

  // The device id follows the pattern of the ids added above, so `kind` has to be one of those
  // kinds. `items` is spread last and can add outlets or ports or replace the delay.
  const step = (kind: string, action: string, items?: Partial<CommandStep>): CommandStep => {
    return { deviceId: `underhill-${kind}`, action, delay: 10, continueOnFail: true, ...items };
  };
  // Counts back from the world's clock and not the machine's, so "three days ago" is 3 *
  // 86,400,000 = 259,200,000 ms before the service's own time.
  const daysAgo = (days: number) => new Date(world.clock.now() - days * DAY_MS).toISOString();
  // Spread first into each command below, so that a command can replace a shared value, as
  // "fix-wifi" does with its status.
  const command = { locationId, delayAfterRun: 60, status: CommandStatus.Available };
  commandsOf(world).push(
    {
      ...command,
      commandId: "fix-music",
      name: "Fix the music",
      icon: "speakers",
      lastRun: daysAgo(3),
      steps: [step("pdu", "resetOutlets", { outlets: [4] })],
    },
    {
      ...command,
      commandId: "fix-wifi",
      name: "Fix the Wi-Fi",
      icon: "wifi",
      status: CommandStatus.AvailableWithErrors,
      lastRun: daysAgo(12),
      steps: [step("switch", "resetPortsr70", { ports: [2] }), step("router", "reboot")],
    },
    {
      ...command,
      commandId: "pump-off",
      name: "Pond pump off",
      icon: "outlet",
      steps: [step("pdu", "switchOutletsOff", { outlets: [3] })],
    },
  );

  const tablet = { name: "Kitchen tablet", macAddress: "02:C1:00:00:00:01", manufacturer: "Quillon", os: "QuillOS 14" };
  const laptop = { name: "laptop-7f3a", macAddress: "02:C1:00:00:00:02", manufacturer: "Norvik", os: "" };
  const absentConsole = { name: "Game console", macAddress: "02:C1:00:00:00:40", manufacturer: "Pixelforge", os: "Arcade 5" };
  const mia = { customerId, wirelessProfileId: "mia", name: "Mia", status: "RESUMED", devices: [tablet, absentConsole] };
  // The status is left out here because setPaused writes it below, into this same object, which
  // the map then holds.
  const theo = { customerId, wirelessProfileId: "theo", name: "Theodore James", devices: [laptop] };
  profilesOf(world).set("mia", mia).set("theo", theo);
  // The schedule takes the zone of the home location, so its times are read by the clocks there.
  storeSchedule(world, {
    ...defaultSchedule,
    wirelessScheduleId: "mia-bedtime",
    wirelessProfileId: "mia",
    scheduleName: "Bedtime",
    timezone: zoneWithId(home.timeZoneId)?.name ?? "",
  });

  // Comes after both locations were added, as it writes one entry for each location the customer
  // has at that moment.
  setPaused(world, theo, true, "Vera Underhill");
}

/*
 * Adds one customer with a single workshop whose devices show states that need attention. Each
 * device is added first and its outlets, configuration or battery packs are then changed through
 * the same per-device state that the routes serve. One change is left to the world's clock and
 * happens later.
 */
import { seeder } from "../seed/customerBook";
import type { World } from "../world";
import { batteryPacksOf } from "./batteryPacks.routes";
import { outletsOf, switchTo } from "./outlets";
import { upsConfigOf } from "./upsConfig.routes";
import { domesticRanges, internationalRanges } from "./voltageRanges";

const UPDATE_MS = 30 * 60_000;

/** A faceplate with two units, one of them being updated; a UPS that misses a pack; a unit whose input voltage was never chosen. */
export default function addPotteryWorkshop(world: World) {
  const add = seeder(world);
  const workshop = add.location(add.customer("kiln", { businessName: "Old Kiln Pottery" }), "kiln-workshop", "Workshop");

  const domestic = { international: false, ranges: domesticRanges, safeVoltageValue: 120 };
  add.device(workshop, "ups", "kiln-ups", { name: "Office UPS", ...domestic, hasBatteryCountMismatch: true });
  // Leaves the first six outlets as they are and changes those from the seventh on.
  for (const outlet of outletsOf(world, "kiln-ups").slice(6)) {
    Object.assign(outlet, { watts: 40, config: { ...outlet.config, outletMethod: "ENABLED" } });
    switchTo(outlet, true);
  }
  // While U is held, checkRange refuses a change to any other range.
  upsConfigOf(world, "kiln-ups").voltageRange = "U";
  batteryPacksOf(world, "kiln-ups").push({ id: 2, name: "Upper pack", model: "VT-EBP-2", dateAdded: world.clock.isoNow() });

  add.device(workshop, "pdu", "kiln-updating", { name: "Showroom power", firmwareUpdateStatus: "IN-PROGRESS" });
  // The update ends after 30 minutes on the world's clock. The empty object takes the assignment
  // if the device is gone by then.
  world.clock.after(UPDATE_MS, () => Object.assign(world.devices.get("kiln-updating") ?? {}, { firmwareUpdateStatus: "COMPLETE" }));
  add.device(workshop, "faceplate", "kiln-faceplate", { name: "Showroom faceplate", isIntegrated: false });

  // An accepted PUT to the safe voltage route replaces the -2 and clears needsInputVoltage.
  const unset = { international: true, ranges: internationalRanges, safeVoltageValue: -2, needsInputVoltage: true };
  add.device(workshop, "pdu", "kiln-international", { name: "Kiln power", model: "VT-800-I-6", ...unset });
  const outlets = outletsOf(world, "kiln-international");
  // Indexes count from 0, so this is the third outlet, and the one switched off below is the
  // sixth.
  Object.assign(outlets[2], { isOn: false, isOcpTriggered: true });
  switchTo(outlets[5], false);
}

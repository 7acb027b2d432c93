/*
 * Serves a UPS's battery packs and lets a caller rename, re-date or remove one. The list is held
 * per device in the world's state and changed in place, so a later read sees the result. Both
 * writes go through findPack, which refuses an unknown unit or pack before anything is changed.
 * They may also alter the unit's own record, which keeps counters and a mismatch flag beside the
 * list.
 */
import type { BatteryPack } from "~/power/ups/batteries/batteryPacks.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { reachableUps } from "./upsConfig.routes";

const DAY_MS = 86_400_000;

/** The internal batteries and one old extension pack. */
export const batteryPacksOf = stateById((_deviceId, world): BatteryPack[] => {
  const daysAgo = (days: number) => new Date(world.clock.now() - days * DAY_MS).toISOString();
  return [
    { id: 0, name: "Internal batteries", model: "VT-RB-1100", dateAdded: daysAgo(400), batteryRunTime: 47, powerFailCount: 3 },
    { id: 1, name: "Lower pack", model: "VT-EBP-2", dateAdded: daysAgo(1110), batteryRunTime: 47, powerFailCount: 3 },
  ];
});

export default function batteryPackRoutes(routes: Routes, world: World) {
  function findPack(call: Call, deviceId: unknown, id: unknown) {
    const unit = reachableUps(call, world, deviceId);
    const packs = batteryPacksOf(world, unit.deviceId);
    // The comparison is strict, so an id sent as the string "1" finds nothing and ends in the 404.
    const pack = packs.find((one) => one.id === id);
    if (!pack) throw new Refusal(404, "The battery pack could not be found.");
    return { unit, packs, pack };
  }

  routes.get("/v1/voltaro/batterypacks", (call) => {
    const { deviceId, hasUps } = reachableDevice(call, world, call.req.query("deviceId"));
    // Null tells a unit without a UPS apart from a UPS whose list is empty.
    return ok(call, { batteryPacks: hasUps ? batteryPacksOf(world, deviceId) : null });
  });

  routes.put("/v1/voltaro/batterypacks", async (call) => {
    const { deviceId, id, name, dateAdded } = await call.req.json();
    const { unit, pack } = findPack(call, deviceId, id);
    if (Number.isNaN(Date.parse(dateAdded))) throw new Refusal(400, "The install date is missing.");
    // A new date on pack 0 means new internal batteries, so the counters of pack and unit start
    // again at zero. A plain rename must send the stored date unchanged to keep them.
    if (id === 0 && dateAdded !== pack.dateAdded) {
      Object.assign(pack, { batteryRunTime: 0, powerFailCount: 0 });
      Object.assign(unit, { batteryTimeHours: 0, powerFailCount: 0, totalDcTimeMinutes: 0 });
    }
    // A missing or null name keeps the old one.
    Object.assign(pack, { name: name ?? pack.name, dateAdded });
    return ok(call);
  });

  routes.delete("/v1/voltaro/batterypacks", async (call) => {
    const { deviceId, id } = await call.req.json();
    const { unit, packs, pack } = findPack(call, deviceId, id);
    // Pack 0 can never be removed. Another pack goes only while the mismatch flag is set, and
    // clearing the flag below allows one removal for each mismatch.
    if (id === 0 || !unit.hasBatteryCountMismatch) throw new Refusal(409, "A battery that is still connected cannot be removed.");
    packs.splice(packs.indexOf(pack), 1);
    unit.hasBatteryCountMismatch = false;
    return ok(call);
  });
}

/*
 * Keeps the drivers that were submitted for approval and lets staff list, decide on and add them.
 * A driver enters the per-world list without a release, which marks it as waiting, and a decision
 * sets the release once. Listing selects by that same field, so a decided driver moves from the
 * waiting list to that of its release.
 */
import type { PendingDriver } from "~/ops/drivers/drivers.slice";
import { ok, Refusal, type Routes } from "../answers";
import { demandTexts } from "../users/newUsers";
import { type World, worldState } from "../world";
import { requireStaff } from "./staff";

/** `release` is absent until the driver has been decided on. */
type Driver = PendingDriver & { release?: "prod" | "del" };

export const driversOf = worldState((): Driver[] => [
  { id: "driver-1", name: "Aurelia Pool Heater", fileName: "aurelia_pool_heater.ktz", version: "12", minOSVersion: "3.3.0" },
  { id: "driver-2", name: "Aurelia Spa Pump", fileName: "aurelia_spa_pump.ktz", version: "4", minOSVersion: "3.3.0" },
  { id: "driver-3", name: "Tollgate Garage Door", fileName: "tollgate_garage.ktz", version: "107", minOSVersion: "3.1.2" },
]);

/**
 * With this sample the name becomes "Blinds", the version "2" and the minimum OS version the
 * default "3.0.0".
 */
export const hints = () => ["A driver to submit: any file that holds <name>Blinds</name><version>2</version>"];

/**
 * atob throws on text that is not Base64; the catch turns that into a 400 for the caller.
 */
function decode(base64: string) {
  try {
    return atob(base64);
  } catch {
    throw new Refusal(400, "The file is not in Base64.");
  }
}

export default function driverRoutes(routes: Routes, world: World) {
  routes.get("/v1/repository/drivers", (call) => {
    requireStaff(call, "canApproveKTDriver");
    // Without a release in the query, both sides are undefined for waiting drivers, so the call
    // lists exactly those. With "prod" it lists the approved ones.
    return ok(call, { results: driversOf(world).filter((driver) => driver.release === call.req.query("release")) });
  });

  routes.put("/v1/repository/drivers", async (call) => {
    requireStaff(call, "canApproveKTDriver");
    const { driverId, release } = await call.req.json();
    if (!["prod", "del"].includes(release)) throw new Refusal(400, "There is no such release.");
    // The release in this callback is the driver's own and shadows the requested one. A driver
    // that has been decided on is not found again, so a decision is final.
    const driver = driversOf(world).find(({ id, release }) => id === driverId && !release);
    if (!driver) throw new Refusal(404, "No such driver is waiting for a decision.");
    driver.release = release;
    return ok(call);
  });

  routes.post("/v1/repository/drivers", async (call) => {
    requireStaff(call, "canSubmitKTDriver");
    const body = await call.req.json();
    demandTexts(body, ["driver", "data"]);
    const content = decode(body.data);
    // Takes the text of the first match for each tag. An absent or empty tag gives undefined,
    // which selects the default for the minimum OS version and leads to the refusal below for the
    // other two.
    const [name, version, minOSVersion = "3.0.0"] = ["name", "version", "minimum_os_version"].map(
      (tag) => content.match(`<${tag}>([^<]+)</${tag}>`)?.[1],
    );
    if (!name || !version) throw new Refusal(400, "The file is not a readable driver.");
    // Stored without a release, so the driver shows up among those waiting for a decision.
    driversOf(world).push({ id: world.newId("driver"), name, version, minOSVersion, fileName: body.driver });
    return ok(call, { driver: { name, version } });
  });
}

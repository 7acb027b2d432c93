/*
 * Serves the administrative Wi-Fi settings: the optimisation schedule and country of a site, and
 * the country, mesh, compatibility, reset and set-up of an ORB group. Site routes go through
 * `idleSite`, which refuses while other work runs; most ORB routes go through `groupOf`, which
 * finds the controller's group and the options kept for its location. Several ORB changes are
 * stored at once and followed by a delayed reboot. A set-up is checked at once but changes the
 * group only when its timer ends.
 */
import type { OptimizationSchedule } from "~/wifi/admin/optimizationSchedule";
import type { ControllerSetupRequest } from "~/wifi/group-settings/groupSettings.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { reachableDevice } from "../records";
import { stateById, type World } from "../world";
import { controlledSite } from "./orbController.routes";
import type { OrbGroup } from "./orbGroup";
import { ownWifiSite } from "./wifiSites";

const SETUP_MS = 240_000;
/** The rest of a save still reaches the controller. */
const REBOOT_DELAY_MS = 10_000;
/**
 * The keys are the codes that clients send and the group stores; the names are for display.
 */
const COUNTRIES = { US: "United States", CA: "Canada", GB: "United Kingdom" };

/**
 * A function, so that each location gets its own `mesh` object. With a shared one, the set-up's
 * change to `mesh.enabled` would show up at every location.
 */
const factoryOptions = () => ({ mesh: { enabled: false, radio: "5GHz/6GHz" }, sonosCompatibility: true });

/**
 * The schedule is kept apart from the factory options, so a factory reset of the ORB group leaves
 * it alone.
 */
export const adminSettingsOf = stateById(() => ({ ...factoryOptions(), schedule: undefined as OptimizationSchedule | undefined }));

/**
 * Tests own keys only, so an inherited name such as "toString" doesn't pass as a country. It
 * returns the code, which lets callers check and assign in one step: on a refusal nothing is
 * assigned.
 */
function knownCountry(code: unknown) {
  if (!Object.hasOwn(COUNTRIES, String(code))) throw new Refusal(400, "The country is not supported.");
  return String(code);
}

/**
 * Takes the group out of factory state, makes the requested device its controller and replaces its
 * networks with a single primary one. The access points are read when the timer ends, so the
 * network covers those in the group at that moment.
 */
function completeSetup(orb: OrbGroup, { deviceId, settings }: ControllerSetupRequest) {
  const { username, password, country, ssid, encryption, passphrase } = settings;
  Object.assign(orb, { isFactory: false, masterId: deviceId, login: { username, password }, countryCode: country });
  const bands = { wlanBind24G: true, wlanBind5G: true, mac: orb.entries.map(({ mac }) => mac) };
  orb.networks = [
    {
      id: "1",
      name: ssid,
      encryption,
      "x-passphrase": passphrase,
      isPrimary: true,
      isGuest: false,
      enabled: true,
      broadcast: true,
      vlan: "1",
      ...bands,
    },
  ];
}

export default function wifiAdminRoutes(routes: Routes, world: World) {
  // The new state is visible before the reboot starts; just the restart itself waits for the
  // delay.
  const rebootSoon = (orb: OrbGroup) => world.clock.after(REBOOT_DELAY_MS, () => orb.reboot());

  async function groupOf(call: Call) {
    const { orb, locationId } = await controlledSite(call, world);
    return { orb, admin: adminSettingsOf(world, locationId) };
  }

  // Checks access to the site before it checks for running work. Its callers parse the body again
  // for their other fields.
  async function idleSite(call: Call) {
    const site = ownWifiSite(call, world, (await call.req.json()).locationId);
    site.refuseWhileBusy();
    return site;
  }

  routes.get("/v1/wifi/optimizationschedule", (call) => {
    const { locationId } = ownWifiSite(call, world, call.req.query("locationId"));
    // A location without a schedule answers as a disabled one, so clients needn't handle a missing
    // body.
    return ok(call, adminSettingsOf(world, locationId).schedule ?? { enabled: false });
  });

  routes.put("/v1/wifi/optimizationschedule", async (call) => {
    const { locationId } = await idleSite(call);
    const { enabled, monthDays, runInfo } = await call.req.json();
    // Holds for a disabled schedule too: the time and days are demanded even when `enabled` is
    // false. An empty list of times is refused like a missing one.
    if (typeof enabled !== "boolean" || !runInfo?.times?.length || !runInfo.days)
      throw new Refusal(400, "A schedule needs a time and days.");
    adminSettingsOf(world, locationId).schedule = { enabled, monthDays, runInfo };
    return ok(call);
  });

  routes.delete("/v1/wifi/optimizationschedule", async (call) => {
    adminSettingsOf(world, (await idleSite(call)).locationId).schedule = undefined;
    return ok(call);
  });

  routes.put("/v1/wifi/country", async (call) => {
    const site = await idleSite(call);
    if (!site.isCountryUnlocked) throw new Refusal(400, "The country of this location is locked.");
    site.countryCode = knownCountry((await call.req.json()).countryCode);
    return ok(call);
  });

  routes.get("/v1/orb/countries", (call) => {
    // Called for its refusal alone; the list of countries is the same for every device.
    reachableDevice(call, world, call.req.query("deviceId"));
    // `Name` holds the code and `FullName` the readable name, as in "CA" and "Canada".
    return ok(call, { OrbCountryInfo: Object.entries(COUNTRIES).map(([Name, FullName]) => ({ Name, FullName })) });
  });

  routes.put("/v1/orb/country", async (call) => {
    const { orb } = await groupOf(call);
    // This is the group's own country; the location's country is a separate value with its own
    // route.
    orb.countryCode = knownCountry((await call.req.json()).countryCode);
    rebootSoon(orb);
    return ok(call);
  });

  routes.post("/v1/orb/dedicatedcontroller", async (call) => {
    const { orb } = await groupOf(call);
    orb.hasDedicatedMaster = true;
    rebootSoon(orb);
    return ok(call);
  });

  routes.get("/v1/orb/mesh", async (call) => ok(call, (await groupOf(call)).admin.mesh));

  routes.post("/v1/orb/mesh", async (call) => {
    const { orb, admin } = await groupOf(call);
    const { radio } = await call.req.json();
    if (!["2.4GHz", "5GHz/6GHz"].includes(radio)) throw new Refusal(400, "A mesh needs a radio.");
    // Replaces the whole object, so choosing a radio also turns mesh on.
    admin.mesh = { enabled: true, radio };
    rebootSoon(orb);
    return ok(call);
  });

  routes.post("/v1/orb/meshpassphrase", async (call) => {
    if (!(await groupOf(call)).admin.mesh.enabled) throw new Refusal(400, "Mesh is not enabled.");
    return ok(call);
  });

  routes.get("/v1/orb/compatibility", async (call) => ok(call, { sonosCompatibility: (await groupOf(call)).admin.sonosCompatibility }));

  routes.put("/v1/orb/compatibility", async (call) => {
    const { admin } = await groupOf(call);
    const { sonosCompatibility } = await call.req.json();
    // Checks the type rather than truthiness, because false is a valid choice.
    if (typeof sonosCompatibility !== "boolean") throw new Refusal(400, "The setting is required.");
    admin.sonosCompatibility = sonosCompatibility;
    return ok(call);
  });

  routes.post("/v1/orb/factorydefault", async (call) => {
    const { orb, admin } = await groupOf(call);
    const preferred = { masterMac: "", secondMasterMac: "" };
    Object.assign(orb, { isFactory: true, masterId: undefined, hasDedicatedMaster: false, networks: [], preferred, countryCode: "US" });
    // The new options carry a fresh `mesh` object with mesh turned off; the schedule isn't among
    // them and stays.
    Object.assign(admin, factoryOptions());
    rebootSoon(orb);
    return ok(call);
  });

  // With a controller that has `stallsSetup` the set-up never finishes.
  routes.post("/v1/orb/setup", async (call) => {
    const { orb, admin } = await groupOf(call);
    const request = await call.req.json<ControllerSetupRequest>();
    // A request without settings falls back to an empty object, so it ends in the 400 below and
    // not in a TypeError.
    const { username, password, ssid, encryption, passphrase, country, mesh = false } = request.settings ?? {};
    if (!orb.isFactory) throw new Refusal(409, "The controller has already been set up.");
    if (![username, password, ssid, encryption, passphrase].every(Boolean)) throw new Refusal(400, "A login and a network are required.");
    knownCountry(country);
    // Answers as usual but starts no timer, so the group stays in factory state and a client that
    // polls it sees no end.
    if (reachableDevice(call, world, request.deviceId).stallsSetup) return ok(call);
    // Until the 240 seconds are over, `isFactory` stays true and the networks stay as they were.
    world.clock.after(SETUP_MS, () => {
      completeSetup(orb, request);
      admin.mesh.enabled = mesh;
    });
    return ok(call);
  });
}

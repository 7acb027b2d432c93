/*
 * Manages the firmware versions that staff publish and works out which devices should be offered
 * an update. The versions live in a per-world list that starts with one entry per managed device
 * kind, and the catalog groups them by brand and type. Each added or replaced version passes
 * through checked before it is stored. Every change to the list must be followed by offerUpdates,
 * since devices hold their own copy of the offer.
 */
import type { FirmwareDeviceType, FirmwareVersionRecord } from "~/ops/firmware/firmwareCatalog.slice";
import { newestFirst } from "~/ops/firmware/firmwareRules";
import { ok, Refusal, type Routes } from "../answers";
import { deviceKinds } from "../deviceKinds";
import { demandTexts } from "../users/newUsers";
import { type World, worldState } from "../world";
import { requireStaff } from "./staff";

/**
 * Fits forms such as "2024-11-05 15:00:00.000Z". The optional group lets an empty date through as
 * well.
 */
const ADDED_DATE = /^(\d{4}-\d\d-\d\d \d\d:\d\d:\d\d\.\d{3}Z)?$/;
/**
 * Fits forms such as "2024-11-05T15:00:00+02:00", with a numeric offset and no milliseconds, or an
 * empty date.
 */
const UPDATED_DATE = /^(\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d[+-]\d\d:\d\d)?$/;

const managedKinds = () => [...deviceKinds.values()].filter((kind) => kind.class === "VELMORA");
/**
 * The tests run in order and look for parts of the type, so a type that fits both patterns counts
 * as Networking.
 */
const categoryOf = (type: string) =>
  /SWITCH|ROUTER|HUB|WAP|ACCESS/.test(type) ? "Networking" : /CAM|NVR|DVR/.test(type) ? "Surveillance" : "Equipment";

/** At first, the version that each sample kind runs. */
const versionsOf = worldState((): FirmwareVersionRecord[] =>
  managedKinds().map(({ brand, type, model, firmware }, index) => ({
    _id: `firmware-${index + 1}`,
    brandName: brand,
    category: categoryOf(type),
    type,
    firmwareVersion: firmware,
    models: [model],
    url: `https://firmware.example/${encodeURIComponent(model)}/${firmware}.bin`,
    filename: `${firmware}.bin`,
    filesize: 18_350_080,
    releaseDate: "2024-11-05T15:00:00Z",
    releaseNotes: "Recommended for all installations.",
    releaseTiers: ["Production"],
    supported: true,
  })),
);

/**
 * Brands and types come from the managed kinds alone, so a stored version whose brand and type
 * match none of them does not appear in the catalog.
 */
function catalogOf(world: World): FirmwareDeviceType[] {
  // The joined key makes kinds of the same brand and type fall together into one entry.
  const types = new Map(managedKinds().map(({ brand, type }) => [`${brand} ${type}`, { brandName: brand, type }]));
  return [...types.values()].map(({ brandName, type }) => ({
    brandName,
    type,
    category: categoryOf(type),
    models: [...new Set(managedKinds().flatMap((kind) => (kind.brand === brandName && kind.type === type ? kind.model : [])))],
    firmwares: versionsOf(world).filter((version) => version.brandName === brandName && version.type === type),
  }));
}

/** The newest supported version above its own becomes each device's update. */
function offerUpdates(world: World) {
  // filter returns a new array, so sorting it leaves the stored order alone. With the newest
  // first, the first match for a model is its newest version.
  const supported = versionsOf(world)
    .filter((version) => version.supported)
    .sort((a, b) => newestFirst(a.firmwareVersion, b.firmwareVersion));
  for (const device of world.devices.values()) {
    const newest = supported.find(({ models }) => models?.includes(device.model))?.firmwareVersion;
    // A negative result means that newest comes before the device's own firmware, so an equal or
    // older version is not offered.
    const offeredFirmware = newest && newestFirst(newest, device.firmware) < 0 ? newest : undefined;
    // Devices without a new offer are skipped only if they had none before. The others go on, so
    // that an offer whose version was withdrawn is cleared.
    if (device.class !== "VELMORA" || (!offeredFirmware && !device.offeredFirmware)) continue;
    Object.assign(device, {
      offeredFirmware,
      hasFirmwareUpdate: Boolean(offeredFirmware),
      updateType: offeredFirmware ? "FIRMWARE" : "NONE",
    });
  }
}

export default function firmwareCatalogRoutes(routes: Routes, world: World) {
  // Refuses an incomplete or conflicting version and returns a copy with the file name and date
  // filled in. It stores nothing, so a refusal leaves the list untouched.
  function checked(version: FirmwareVersionRecord, datePattern: RegExp) {
    demandTexts(version, ["brandName", "category", "type", "firmwareVersion", "url"]);
    const { models, releaseTiers, supported, releaseDate } = version;
    if (!Array.isArray(models) || models.length === 0) throw new Refusal(400, "At least one model is required.");
    if (!Array.isArray(releaseTiers) || typeof supported !== "boolean") throw new Refusal(400, "releaseTiers and supported are required.");
    // A missing date becomes the text "undefined" and fails the pattern, so the field must be
    // sent, even if empty.
    if (!datePattern.test(String(releaseDate))) throw new Refusal(400, "The release date is not in the expected form.");
    // Two entries clash when they share the version number and at least one model. Comparing _id
    // keeps an edited entry from clashing with its own stored form.
    const isTwin = (other: FirmwareVersionRecord) =>
      other._id !== version._id &&
      other.firmwareVersion === version.firmwareVersion &&
      other.models?.some((model) => models.includes(model));
    if (versionsOf(world).some(isTwin)) throw new Refusal(409, "This version exists already for one of the models.");
    // Without a file name, the last part of the url is used: a path ending in /hub/2.1.0.bin gives
    // 2.1.0.bin.
    const filename = version.filename || version.url?.split("/").pop();
    // Stores dates in UTC, whichever form came in: "2024-11-05T15:00:00+02:00" becomes
    // "2024-11-05T13:00:00.000Z". An empty date stays empty.
    return { ...version, filename, releaseDate: releaseDate && new Date(releaseDate.replace(" ", "T")).toISOString() };
  }

  routes.get("/v1/ops/firmware", (call) => {
    requireStaff(call);
    return ok(call, { catalog: catalogOf(world) });
  });

  routes.post("/v1/ops/firmware", async (call) => {
    requireStaff(call);
    // The new _id comes after the spread, so it overrides an _id sent in the body.
    versionsOf(world).push(checked({ ...(await call.req.json()), _id: world.newId("firmware") }, ADDED_DATE));
    offerUpdates(world);
    return ok(call);
  });

  routes.put("/v1/ops/firmware", async (call) => {
    requireStaff(call);
    const version = await call.req.json<FirmwareVersionRecord>();
    const index = versionsOf(world).findIndex(({ _id }) => _id === version._id);
    if (index < 0) throw new Refusal(404, "The version could not be found.");
    // The entry is replaced as a whole, not merged, so a field left out of the call is lost.
    versionsOf(world)[index] = checked(version, UPDATED_DATE);
    offerUpdates(world);
    return ok(call);
  });

  // An entry stays for the models that are not named.
  routes.delete("/v1/ops/firmware", async (call) => {
    requireStaff(call);
    const { firmwareVersion, models = [] } = await call.req.json<Partial<FirmwareVersionRecord>>();
    const versions = versionsOf(world);
    // Without models nothing matches, and the call ends in a 404 instead of removing the version
    // for all models.
    const named = versions.filter((one) => one.firmwareVersion === firmwareVersion && one.models?.some((model) => models.includes(model)));
    if (named.length === 0) throw new Refusal(404, "The version could not be found.");
    for (const version of named) {
      version.models = version.models?.filter((model) => !models.includes(model));
      // An entry goes once its last model is gone. The loop runs over named, a separate array, so
      // removing from versions does not make it skip entries.
      if (!version.models?.length) versions.splice(versions.indexOf(version), 1);
    }
    offerUpdates(world);
    return ok(call);
  });
}

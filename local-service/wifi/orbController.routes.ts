/*
 * Answers requests to the controller of a site's ORB access points. Most handlers reach the group
 * through `controlledSite`, which reads the device id from the request and refuses a device that
 * does not speak for the group; the list of access points goes by location instead, and the
 * metadata by model. Reads and writes work directly on the shared `OrbGroup`, with no staging.
 * Handlers that write read the JSON body a second time after `controlledSite`, so the body must be
 * readable more than once.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { isConnected, reachableDevice } from "../records";
import type { World } from "../world";
import type { OrbGroup } from "./orbGroup";
import { orbModelMetadata } from "./wifiModels";
import { ownWifiSite, type WifiSite, wifiSiteOf } from "./wifiSites";

/**
 * Both optimization routes go by this list: the read gives one flag for each mode, and the write
 * looks for the same flags.
 */
const OPTIMIZATION_MODES = ["compatibility", "interoperability", "performance"] as const;

/**
 * Channel, width and power may arrive as numbers, but the stored radio holds them as text, so
 * `changeAccessPoint` converts them.
 */
type RadioChange = { radioType: string; channel: number; channelization: string | number; txPower: number | "*"; vapEnabled: boolean };
type AccessPointChange = {
  mac: string;
  name: string;
  enableLED: boolean;
  bandSetting?: "Dual" | "Tri";
  poeMode?: string;
  radios: RadioChange[];
};

/** The site whose controller a request names in its query or body. Until the first set-up any member answers. */
export async function controlledSite(call: Call, world: World): Promise<WifiSite> {
  // A GET has its device id in the query, the writes in their body.
  const deviceId = call.req.method === "GET" ? call.req.query("deviceId") : (await call.req.json()).deviceId;
  const device = reachableDevice(call, world, deviceId);
  const site = wifiSiteOf(world, device.locationId ?? "");
  // Before the set-up there is no controller to compare with, so any member will do. Afterwards
  // just the one device that `controller` picks is accepted, and other members are refused.
  const answers = site.orb.isFactory ? site.orb.members.includes(device) : site.orb.controller === device;
  if (!answers) throw new Refusal(400, "The device is not a controller.");
  return site;
}

/**
 * Compares without regard to case, because the entries show MAC addresses in lower case while the
 * device records may not. Anything that is not a member's address ends in a 404, so callers need
 * no check of their own.
 */
function memberAt(group: OrbGroup, mac: unknown) {
  const member = group.members.find(({ macAddress }) => macAddress.toLowerCase() === String(mac).toLowerCase());
  if (!member) throw new Refusal(404, "The access point could not be found.");
  return member;
}

function changeAccessPoint(group: OrbGroup, { mac, name, radios, enableLED, bandSetting, poeMode }: AccessPointChange) {
  const device = memberAt(group, mac);
  // `settingsOf` hands out the stored object itself, so the assignments below take effect without
  // writing it back.
  const settings = group.settingsOf(device);
  device.name = name;
  // `bandSetting` and `poeMode` are left as they are when absent, while `enableLED` is set from
  // whatever was sent.
  Object.assign(settings, { enableLED }, bandSetting && { bandSetting }, poeMode && { poeMode });
  // Goes through the stored radios, not the sent ones. A radio that the change doesn't mention
  // stays as it is, and a sent type that the device lacks is ignored.
  for (const radio of settings.radio ?? []) {
    const change = radios.find(({ radioType }) => radioType === radio.radioType);
    if (!change) continue;
    // Channel 0 is a choice but not a channel in use. With a used channel of 36, sending 0 stores
    // "0" as selected and leaves "36" as used; sending 44 sets both to "44". The `??` matters
    // here, as `||` would lose the 0.
    Object.assign(radio, {
      channelSelected: String(change.channel ?? radio.channelSelected),
      channelUsed: change.channel ? String(change.channel) : radio.channelUsed,
      channelizationSetting: String(change.channelization ?? radio.channelizationSetting),
      txPower: String(change.txPower ?? radio.txPower),
      vapEnabled: change.vapEnabled ?? radio.vapEnabled,
    });
  }
}

export default function orbControllerRoutes(routes: Routes, world: World) {
  const groupOf = async (call: Call) => (await controlledSite(call, world)).orb;

  routes.get("/v1/orb/waps", (call) => {
    const { controller, entries, hasDedicatedMaster } = ownWifiSite(call, world, call.req.query("locationId")).orb;
    // Applies just when there is a controller. A group that isn't set up, or a site with no
    // members, gets past this with an empty `orbWapList`.
    if (controller && !isConnected(controller)) throw new Refusal(503, "The controller is not connected.");
    return ok(call, { orbWapList: controller ? entries : [], velmoraWapList: entries, hasDedicatedMaster });
  });

  routes.get("/v1/orb/metadata", (call) => {
    const { model, firmware } = call.req.query();
    if (!model || !firmware) throw new Refusal(400, "A model and a firmware version are required.");
    return ok(call, orbModelMetadata(model));
  });

  routes.get("/v1/orb/status", async (call) => {
    const group = await groupOf(call);
    return ok(call, { orbWapsList: group.isFactory ? [] : group.entries });
  });

  routes.get("/v1/orb/radios", async (call) => {
    const group = await groupOf(call);
    const currentSettingsOrb = group.entries.map(({ id, mac, model, role }) => {
      // The entry's lower-case address leads back to the device, which holds the name and the LAN
      // address that the entry lacks.
      const device = memberAt(group, mac);
      return { id, mac, model, role, ip: device.lanAddress, devname: device.name, ...group.settingsOf(device) };
    });
    return ok(call, { currentSettingsOrb });
  });

  routes.put("/v1/orb/accesspoints", async (call) => {
    const group = await groupOf(call);
    const { aps } = await call.req.json<{ aps?: AccessPointChange[] }>();
    // Checks the whole list before the first change, so a bad item can't leave half of them
    // applied. An unknown address throws its 404 from within `memberAt`; a missing list gives the
    // 400, and an empty one passes and changes nothing.
    if (!aps?.every(({ mac, name, radios }) => memberAt(group, mac) && name && radios?.length)) {
      throw new Refusal(400, "Every access point needs a name and its radios.");
    }
    for (const change of aps) changeAccessPoint(group, change);
    return ok(call);
  });

  routes.get("/v1/orb/masterpriority", async (call) => ok(call, (await groupOf(call)).preferred));

  routes.put("/v1/orb/masterpriority", async (call) => {
    const group = await groupOf(call);
    const { masterMac, secondMasterMac } = await call.req.json();
    // An empty text stands for no preference and is allowed. Both addresses are looked up before
    // either is stored.
    for (const mac of [masterMac, secondMasterMac]) if (mac !== "") memberAt(group, mac);
    group.preferred = { masterMac, secondMasterMac };
    return ok(call);
  });

  routes.get("/v1/orb/credentials", async (call) => ok(call, (await groupOf(call)).login));

  routes.put("/v1/orb/credentials", async (call) => {
    const group = await groupOf(call);
    // An omitted name or password keeps its present value, so one can be changed without the
    // other. An empty text is not replaced by the default and is refused below.
    const { oldPassword, username = group.login.username, newPassword = group.login.password } = await call.req.json();
    // A wrong old password is answered through `ok` with a status text, not as a refusal, so
    // clients must read `status` to learn the outcome.
    if (oldPassword !== group.login.password) return ok(call, { status: "The current password is not correct." });
    if (!username || !newPassword) throw new Refusal(400, "The user name and the password can't be empty.");
    group.login = { username, password: newPassword };
    return ok(call, { status: "Success" });
  });

  // The time zone belongs to the location and not to the group, hence the whole site is fetched
  // here.
  routes.get("/v1/orb/timezone", async (call) => {
    const { locationId } = await controlledSite(call, world);
    return ok(call, { timeZoneId: world.locations.get(locationId)?.timeZoneId });
  });

  routes.get("/v1/orb/channeloptimization", async (call) => {
    const { optimizationMode, countryCode } = await groupOf(call);
    return ok(call, { ...Object.fromEntries(OPTIMIZATION_MODES.map((mode) => [mode, mode === optimizationMode])), countryCode });
  });

  routes.put("/v1/orb/channeloptimization", async (call) => {
    const group = await groupOf(call);
    const body = await call.req.json();
    // Counts strict true values alone, so a text such as "true" doesn't choose a mode. None or two
    // chosen are both refused.
    const chosen = OPTIMIZATION_MODES.filter((mode) => body[mode] === true);
    if (chosen.length !== 1) throw new Refusal(400, "Exactly one mode must be chosen.");
    group.optimizationMode = chosen[0];
    // The new mode is stored first, and then all members go offline for the default minute of
    // `reboot`. The answer doesn't wait for their return.
    group.reboot();
    return ok(call);
  });
}

/*
 * Fills the sample world with one customer whose locations each show a different state of
 * site-level Wi-Fi. Each location's function adds access points first, then takes the site's state
 * and changes it in place, because imports and ORB groups work on the devices already there.
 * Imports are completed directly, without the timed work that a request would start. The order of
 * access points and networks matters, as several steps pick them by position.
 */
import { toSchedule, toScheduleValues } from "~/wifi/admin/optimizationSchedule";
import type { OrbSsid } from "~/wifi/networks/SsidTemplate";
import { seeder } from "../seed/customerBook";
import type { Device, Location, World } from "../world";
import type { NetworkSettings } from "./networkSettings";
import { adminSettingsOf } from "./wifiAdmin.routes";
import { latestSettings, type SiteNetwork, wifiSiteOf } from "./wifiSites";
import { bridgesOf } from "./wirelessBridges.routes";

type Seeder = ReturnType<typeof seeder>;

// Screens tell Brevik's series by the letters LA, LK and LX in `model`: no other model may have them.
const MODELS = {
  AX: { wifiFamily: "AX", brand: "Tarnel", model: "TN-620-AP", hasWiFi6: true },
  AX7: { wifiFamily: "AX7", brand: "Tarnel", model: "TN-R80-AP", hasWiFi6: true },
  QVA: { wifiFamily: "QVA", brand: "Tarnel", model: "TN-510-AP" },
  LA: { wifiFamily: "LA", brand: "Brevik", model: "BRV-LA-1510" },
  LKLX: { wifiFamily: "LKLX", brand: "Brevik", model: "BRV-LK-3100" },
};

const inRoom = (roomName: string) => ({ roomName, roomId: roomName.toLowerCase() });

/**
 * Builds id, name and room from the key: "Lobby" in "hotel" gives the id "hotel-lobby" and the
 * name "Lobby AP". Devices are added in the order of the keys. `fields` is spread last, so it can
 * override the name and the room.
 */
function addAccessPoints(add: Seeder, location: Location, kind: string, accessPoints: Record<string, Partial<Device>>) {
  for (const [place, fields] of Object.entries(accessPoints)) {
    add.device(location, kind, `${location.locationId}-${place.toLowerCase()}`, { name: `${place} AP`, ...inRoom(place), ...fields });
  }
}

function addHotel(world: World, add: Seeder, location: Location) {
  const { AX, AX7, QVA, LA, LKLX } = MODELS;
  // Differs from the Ballroom's model in being an outdoor one, so that the family appears in both
  // forms.
  const garden = { ...AX7, model: "TN-R80-APO", outdoors: true };
  addAccessPoints(add, location, "access-point", { Lobby: AX, Bar: AX, Ballroom: AX7, Garden: garden, Office: QVA, Spa: LA, Cellar: LKLX });
  add.device(location, "router", "hotel-hub");
  add.device(location, "discovered-phone", "hotel-phone", { name: "Reception phone", ...inRoom("Lobby") });
  add.device(location, "discovered-phone", "hotel-absent-phone", { name: "Night porter's phone", ...add.offline });

  const site = wifiSiteOf(world, location.locationId);
  // Must come after the access points are added, as the import creates the networks that the lines
  // below rename and copy.
  site.completeImport();
  const names: Record<string, string> = { AX: "Staff", AX7: "Events", QVA: "Office", LA: "Spa", LKLX: "Cellar" };
  // This and the later writes through `latestSettings` count on it handing out the stored object;
  // changes to a copy would be lost.
  for (const network of site.networks) latestSettings(network).name = `Seaview ${names[network.deviceFamily]}`;
  // Counts on the import leaving the networks in the order AX, AX7, QVA, LA, LKLX. Another order
  // would give the settings below to the wrong families.
  const [staff, events, office, spa, cellar] = site.networks;
  Object.assign(latestSettings(events), { encryption: "WPA3-SAE", bands: ["band24", "band5", "band6"], mlo: true });
  site.sharedNetworkId = staff.cloudSsidTemplateId;

  // Copies a network under a new id with its own settings object, so later top-level changes to
  // the model don't reach the copy. Nested values such as `bands` are still shared unless
  // `settings` replaces them.
  function addLike(model: SiteNetwork, cloudSsidTemplateId: string, isGuest: boolean, settings: Partial<NetworkSettings>) {
    const network: SiteNetwork = { ...model, cloudSsidTemplateId, isGuest, current: { ...latestSettings(model), ...settings } };
    site.networks.push(network);
    return network;
  }
  addLike(staff, "hotel-sensors", false, { name: "Seaview Sensors", bands: ["band24"], enabled: false });
  const dhcp = { gatewayIp: "10.20.0.1", subnetMask: "255.255.254.0", startingIp: "10.20.0.50", endingIp: "10.20.1.200" };
  addLike(office, "hotel-conference", true, { name: "Conference 2024", dhcp }).isPendingDelete = true;
  const guests = addLike(staff, "hotel-guests", true, { name: "Seaview Visitors", dhcp, isolated: true, vlanId: 30 });
  // The new name goes into a separate object, so `current` keeps "Seaview Visitors" and the
  // network shows as having pending changes.
  guests.pending = { ...latestSettings(guests), name: "Seaview Guests" };

  const radius = { radiusServer: "10.0.0.12", radiusPort: 1812, radiusSecret: "sample-radius-secret" };
  // Set after the copies are made. Earlier, the sensors and guest networks would inherit
  // `isPrimary`, VLAN 20 and traffic shaping from staff, and the conference network would inherit
  // the RADIUS set-up from office.
  staff.isPrimary = true;
  Object.assign(latestSettings(staff), { vlanId: 20, bandSteering: true, fastRoaming: true, trafficShaping: { enabled: true, mbps: 200 } });
  // Enterprise encryption logs users in at the RADIUS server, so the shared password is cleared.
  Object.assign(latestSettings(office), { encryption: "WPA2-ENTERPRISE", password: undefined, radius, vlanId: 40, vlanTagged: true });
  latestSettings(spa).vlanId = 50;
  latestSettings(cellar).broadcast = false;
}

function addAnnex(world: World, add: Seeder, location: Location) {
  const outdated = { ...MODELS.AX, hasFirmwareUpdate: true, updateType: "FIRMWARE" };
  addAccessPoints(add, location, "access-point", { Hall: outdated, Landing: outdated });
  // Stands between the two calls on purpose: the Attic AP is added afterwards and so is unknown to
  // the import.
  wifiSiteOf(world, location.locationId).completeImport();
  addAccessPoints(add, location, "access-point", { Attic: MODELS.AX });
}

function addVilla(world: World, add: Seeder, location: Location) {
  // The digits 970 between hyphens are what mark an ORB model as Wi-Fi 7; the Pool's 975 does the
  // same, while the Hall keeps its default model.
  const wifi7 = { model: "SN-970-AP" };
  addAccessPoints(add, location, "managed-access-point", { Hall: {}, Study: wifi7, Pool: { model: "SN-975-APO", outdoors: true } });
  const { orb } = wifiSiteOf(world, location.locationId);
  // Skips the first member, the Hall AP, and relies on the members keeping the order in which they
  // were added.
  const [, study, pool] = orb.members;
  orb.settingsOf(study).bandSetting = "Dual";
  orb.settingsOf(pool).afcPassed = false;

  // Shared by both networks and spread first, so that the fields of each can follow. `mac` lists
  // every entry of the group, which puts both networks on all its access points.
  const common: Partial<OrbSsid> = {
    ...{ enabled: true, broadcast: true, wifi6: true, ofdmOnly: false, fastRoaming: false, neighborReport: false },
    ...{ encryption: "wpa23-mixed", wlanBind24G: true, wlanBind5G: true, mac: orb.entries.map(({ mac }) => mac) },
  };
  const own = { wlanBind6G: true, isPrimary: true, isGuest: false, clientIsolation: false, vlan: "1" };
  const forGuests = { wlanBind6G: false, isPrimary: false, isGuest: true, clientIsolation: true, vlan: "30" };
  // The ids count up from "1"; a test expects the next network to get "3".
  orb.networks = [
    { ...common, ...own, id: "1", name: "Villa", "x-passphrase": "sample-villa-key" },
    { ...common, ...forGuests, id: "2", name: "Villa Guests", "x-passphrase": "sample-guest-key" },
  ];
}

function addLodge(world: World, add: Seeder, location: Location) {
  const accessPoints = {
    Porch: { masterPriority: 2, stallsSetup: true },
    Den: { masterPriority: 0 },
    Loft: { masterPriority: 1, international: true },
  };
  addAccessPoints(add, location, "managed-access-point", accessPoints);
  // The set-up route answers 409 unless the group is in this state.
  wifiSiteOf(world, location.locationId).orb.isFactory = true;
}

function addChalet(world: World, add: Seeder, location: Location) {
  const { locationId } = location;
  // Opens Canada and the United Kingdom beside the United States in each access point's metadata.
  const international = true;
  addAccessPoints(add, location, "managed-access-point", { Hall: { model: "Z336", international }, Sauna: { international } });
  addAccessPoints(add, location, "access-point", { Barn: { ...MODELS.AX7, international }, Gate: { ...MODELS.AX7, international } });

  const site = wifiSiteOf(world, locationId);
  site.completeImport();
  // Without this the route for the location's country refuses any change.
  site.isCountryUnlocked = true;
  const [yard] = site.networks;
  // A network on 6 GHz alone needs WPA3 or OWE, as that band doesn't allow WPA2. The settings are
  // a copy, so the imported network keeps its own.
  const current: NetworkSettings = { ...latestSettings(yard), name: "Chalet Studio", encryption: "WPA3-SAE", bands: ["band6"] };
  site.networks.push({ ...yard, cloudSsidTemplateId: "chalet-studio", current });
  const bands = { wlanBind24G: true, wlanBind5G: true, mac: site.orb.entries.map(({ mac }) => mac) };
  const primary = { id: "1", name: "Chalet House", encryption: "wpa23-mixed", "x-passphrase": "sample-chalet-key", vlan: "1" };
  site.orb.networks = [{ ...primary, ...bands, isPrimary: true, isGuest: false, enabled: true, broadcast: true }];

  // Starts from the default form values and overrides two of them, so the schedule has the shape
  // that the screen itself would save.
  const schedule = toSchedule({ ...toScheduleValues(), autoOptimizeChannels: true, channelOptFrequency: "weekly" });
  Object.assign(adminSettingsOf(world, locationId), { schedule, mesh: { enabled: true, radio: "5GHz/6GHz" } });
  // Takes the first two capable access points as the ends of the bridge, so the location needs at
  // least two.
  const [accessPoint1, accessPoint2] = site.capableAccessPoints.map(({ macAddress }) => macAddress);
  bridgesOf(world, locationId).push({ id: "chalet-gate", enabled: true, ssid: "Bridge-GATE", radio: "5GHZ", accessPoint1, accessPoint2 });
}

/**
 * The customer "seaview", with a location for each state of site-level Wi-Fi. An access point is "<location>-<room>".
 *
 *   hotel   imported, every family but ORB; a guest network with a staged change, another pending deletion
 *   annex   imported; two Wi-Fi 6 models with a firmware update, a third that came after the import
 *   villa   ORB only, with a wireless and a guest network
 *   lodge   ORB only, in factory state; a set-up with the Porch AP as controller never finishes
 *   chalet  ORB with mesh and a controller that can be dedicated, beside Wi-Fi 7 with a bridge and a schedule; both countries can be set
 *
 * Pier 7 has never been imported.
 */
export default function addWifiSites(world: World) {
  const add = seeder(world);
  const seaview = add.customer("seaview", { businessName: "Seaview Resorts", firstName: "Ines", lastName: "Varga" });
  addHotel(world, add, add.location(seaview, "hotel", "Hotel"));
  addAnnex(world, add, add.location(seaview, "annex", "Annex"));
  addVilla(world, add, add.location(seaview, "villa", "Villa"));
  addLodge(world, add, add.location(seaview, "lodge", "Lodge"));
  addChalet(world, add, add.location(seaview, "chalet", "Chalet"));
}

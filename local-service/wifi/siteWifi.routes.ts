/*
 * Serves the site-level Wi-Fi reads of access points, networks and radios, and the writes that
 * change them. Handlers find the site by the location in the query or body, or through the device
 * for a radio write, and the item functions shape its state for the answer. Radio settings and
 * network deletions are first staged on the site; a push or an import then runs as timed work on
 * it. Staging is refused while such work runs, so the work doesn't meet state that changes under
 * it. Sharing a network takes effect at once.
 */
import { RADIO_BLOCKS } from "~/wifi/access-points/radios/RadioTemplate";
import { bandLabels } from "~/wifi/access-points/radios/radioBands";
import type { BandKey } from "~/wifi/site/AccessPointMetadata";
import { isBrevikFamily } from "~/wifi/site/WirelessFamily";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import { isConnected, ownDevice } from "../records";
import type { Device, World } from "../world";
import { accessPointMetadata, familyOf } from "./wifiModels";
import { latestSettings, ownWifiSite, type SiteNetwork, type SiteRadio, type WifiSite, wifiSiteOf } from "./wifiSites";

/**
 * The radio test advances the clock by exactly this much before it looks for the pushed settings,
 * so a longer push would fail it.
 */
const PUSH_MS = 30_000;
const IMPORT_MS = 10_000;

// Changes are staged here, and go to the access points with a push.
export const keptBy = "cloud";

/** The families whose radios each path writes. Wi-Fi 6 models go by "ax7" too where both kinds are one family. */
const RADIO_PATHS = { qva: ["QVA"], ax: ["AX"], ax7: ["AX", "AX7"], la: ["LA"], lklx: ["LKLX"] };

/**
 * Brings two kinds of network to one shape: a site's own networks name their access points by
 * device id, ORB networks by MAC address.
 */
function networksCarriedBy(site: WifiSite, device: Device): { isGuest?: boolean; bands: BandKey[] }[] {
  const own = site.networks.map((network) => ({ isGuest: network.isGuest, ...latestSettings(network) }));
  // The address is looked up in lower case, so the `mac` lists must hold it that way. A network
  // without a list is carried by no access point.
  const orb = site.orb.networks.filter(({ mac }) => mac?.includes(device.macAddress.toLowerCase()));
  // The flags stand in the same order as the band names and are picked by index: with 2.4 and 5
  // GHz set and no 6 GHz flag, `bands` becomes band24 and band5.
  return [
    ...own.filter(({ deviceIds }) => deviceIds.includes(device.deviceId)),
    ...orb.map(({ isGuest, wlanBind24G, wlanBind5G, wlanBind6G }) => ({
      isGuest,
      bands: (["band24", "band5", "band6"] as const).filter((_, n) => [wlanBind24G, wlanBind5G, wlanBind6G][n]),
    })),
  ];
}

export function accessPointItem(site: WifiSite, device: Device) {
  const { deviceId, name, model, firmware, macAddress, lanAddress } = device;
  const carried = networksCarriedBy(site, device);
  // A network counts once for each of its bands, so the counts can add up to more than
  // `ssidProfileCount`: a single private network on 2.4 and 5 GHz gives radio24 1 and radio5 1. A
  // network without `isGuest` counts as private.
  const count = (band: BandKey, guest: boolean) =>
    carried.filter(({ isGuest = false, bands }) => isGuest === guest && bands.includes(band)).length;
  return {
    ...{ deviceId, name, model, firmware, macAddress, lanAddress },
    connected: isConnected(device),
    international: Boolean(device.international),
    isSupported: true,
    supportedReason: "",
    isFirmwareUpdateAvailable: device.hasFirmwareUpdate,
    isRemovable: true,
    repeaterMode: Boolean(device.repeaterMode),
    metadata: accessPointMetadata(device),
    ssidProfileCount: carried.length,
    ssidCounts: {
      radio24: count("band24", false),
      radio24Guest: count("band24", true),
      radio5: count("band5", false),
      radio5Guest: count("band5", true),
      radio6: count("band6", false),
      radio6Guest: count("band6", true),
    },
  };
}

function networkItem(site: WifiSite, network: SiteNetwork) {
  const { cloudSsidTemplateId, deviceFamily, pending, isPendingDelete = false } = network;
  const { name, enabled, encryption, bands, mlo = false } = latestSettings(network);
  // Used when there are fewer than two bands and none is 6 GHz. A network without any band is
  // shown as "2.4" too.
  const onlyBand = bands.includes("band5") ? "5" : "2.4";
  return {
    ...{ cloudSsidTemplateId, deviceFamily, name, enabled, encryption, mlo, isPendingDelete },
    // "BOTH" has no room for 6 GHz.
    radios: bands.includes("band6") ? bands.map((band) => bandLabels[band]) : bands.length > 1 ? "BOTH" : onlyBand,
    isPendingChanges: Boolean(pending),
    isKTSharedSSID: site.sharedNetworkId === cloudSsidTemplateId,
  };
}

/**
 * The keys of the settings end in the family's block name, as in `currentSettingsAx`. With nothing
 * staged the pending value is undefined and JSON drops the key. `country_code` comes after the
 * spread, so the site's country wins over one that a client sent back with its settings.
 */
function radioItem(site: WifiSite, device: Device, { cloudRadioTemplateId, current, pending, hasFailed }: SiteRadio) {
  const deviceFamily = familyOf(device) as keyof typeof RADIO_BLOCKS;
  return {
    deviceId: device.deviceId,
    deviceFamily,
    cloudRadioTemplateId,
    deviceState: hasFailed ? "Failed" : "Applied",
    metadata: accessPointMetadata(device),
    [`currentSettings${RADIO_BLOCKS[deviceFamily]}`]: { ...current, country_code: site.countryCode },
    [`pendingSettings${RADIO_BLOCKS[deviceFamily]}`]: pending && { ...pending, country_code: site.countryCode },
  };
}

/**
 * Compares ids strictly, without conversion. It throws rather than return undefined, so a caller
 * may use the result unchecked or call it just for the refusal.
 */
export function storedNetwork(site: WifiSite, templateId: unknown) {
  const network = site.networks.find(({ cloudSsidTemplateId }) => cloudSsidTemplateId === templateId);
  if (!network) throw new Refusal(404, "The network could not be found.");
  return network;
}

export default function siteWifiRoutes(routes: Routes, world: World) {
  const asked = (call: Call) => ownWifiSite(call, world, call.req.query("locationId"));
  // Handlers that need more of the body parse it again after this, so `req.json()` has to work
  // repeatedly on one call.
  const told = async (call: Call) => ownWifiSite(call, world, (await call.req.json()).locationId);

  routes.get("/v1/wifi/accesspoints", async (call) => {
    const site = asked(call);
    const items = site.accessPoints.map((device) => accessPointItem(site, device));
    // `list` gives a finished response, so its body is unpacked to put `orbFactory` beside its
    // fields.
    return ok(call, { ...(await list(call, items).json()), orbFactory: site.orb.isFactory });
  });

  for (const [path, isGuest] of [
    ["/v1/wifi/networks", false],
    ["/v1/wifi/networks/guest", true],
  ] as const) {
    routes.get(path, (call) => {
      const site = asked(call);
      const items = site.networks.filter((network) => network.isGuest === isGuest).map((network) => networkItem(site, network));
      return ok(call, { items, isSSIDKTShareEnabled: site.isSharingEnabled, totalWapCount: site.accessPoints.length });
    });
  }

  routes.delete("/v1/wifi/networks", async (call) => {
    const site = await told(call);
    site.refuseWhileBusy();
    // The network stays in the site's list and is still returned by reads, now marked with
    // `isPendingDelete`.
    storedNetwork(site, (await call.req.json()).cloudSsidTemplateId).isPendingDelete = true;
    return ok(call);
  });

  routes.put("/v1/wifi/networks/share", async (call) => {
    const site = await told(call);
    const { deviceFamily, templateId } = await call.req.json();
    if (!site.isSharingEnabled || isBrevikFamily(deviceFamily)) throw new Refusal(400, "This network can't be shared.");
    // Template ids live in two places: ORB networks have theirs in the controller's list under
    // `id`, the others in `site.networks`.
    if (deviceFamily !== "ORB") storedNetwork(site, templateId);
    else if (!site.orb.networks.some(({ id }) => id === templateId)) throw new Refusal(404, "The network could not be found.");
    site.sharedNetworkId = templateId;
    return ok(call);
  });

  routes.get("/v1/wifi/radios", (call) => {
    const site = asked(call);
    const items = site.radioEntries.map(([device, radio]) => radioItem(site, device, radio));
    return ok(call, { items, totalWapCount: site.accessPoints.length });
  });

  for (const [path, families] of Object.entries(RADIO_PATHS)) {
    routes.put(`/v1/wifi/radios/${path}`, async (call) => {
      const { cloudRadioTemplateId, hasPendingSettings: _, ...settings } = await call.req.json();
      // A template id is "radio-" and the device id, so "radio-hotel-lobby" leads to the device
      // "hotel-lobby". The site then comes from that device, not from the body.
      const device = ownDevice(call, world, String(cloudRadioTemplateId).replace(/^radio-/, ""));
      const site = wifiSiteOf(world, device.locationId ?? "");
      const radio = site.radios.get(device.deviceId);
      // A model of another family gets the same 404 as a missing radio: an AX model is refused on
      // the qva path but accepted on both ax and ax7.
      if (!radio || !families.includes(familyOf(device))) throw new Refusal(404, "The radio template could not be found.");
      // Brevik settings are grouped by setting and then by band, the others by band first. 6 GHz
      // is not demanded, since not every model has it.
      const needed = isBrevikFamily(familyOf(device))
        ? ["channel", "channel_width", "transmit_power", "wireless_mode"]
        : ["band24", "band5"];
      if (needed.some((field) => !settings[field])) throw new Refusal(400, `Radio settings need ${needed.join(", ")}.`);
      site.refuseWhileBusy();
      // Replaces what was staged before instead of merging with it, so a client has to send the
      // complete settings.
      radio.pending = settings;
      return ok(call);
    });
  }

  routes.post("/v1/wifi/push", async (call) => {
    const site = await told(call);
    // The callback applies the changes when the time is up; until then reads still give the old
    // current settings.
    site.runWork("push", PUSH_MS, () => site.completePush());
    return ok(call);
  });

  routes.delete("/v1/wifi/changes", async (call) => {
    const site = await told(call);
    site.refuseWhileBusy();
    site.discardChanges();
    return ok(call);
  });

  routes.post("/v1/wifi/import", async (call) => {
    const site = await told(call);
    // One connected access point is enough for an import; the others may be offline.
    if (!site.capableAccessPoints.some(isConnected)) throw new Refusal(400, "No connected access point can be imported.");
    site.runWork("import", IMPORT_MS, () => site.completeImport());
    return ok(call);
  });
}

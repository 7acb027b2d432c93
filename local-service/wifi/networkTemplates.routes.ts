/*
 * Serves the details of cloud-managed networks and takes the writes that create or change them. A
 * write is turned into common settings, checked against the access points that are to carry it,
 * and then kept as `pending` beside the `current` settings of its network. Refusals are thrown
 * before the network list, its entries or the shared mark are touched, so the checks in
 * `stageNetwork` must stay ahead of its assignments. The details route shows both states in the
 * record format of the family.
 */
import { isSameData } from "~/services/isSameData";
import { hasReachedSsidLimit, RadioBand } from "~/wifi/site/ssidLimits";
import { isBrevikFamily, type WirelessFamily } from "~/wifi/site/WirelessFamily";
import { type Call, ok, Refusal, type Routes } from "../answers";
import type { Device, World } from "../world";
import { brevikBlock, type NetworkWrite, readBrevikWrite, readTarnelWrite, securityProfileOf, tarnelBlock } from "./networkFormats";
import type { NetworkSettings } from "./networkSettings";
import { accessPointItem, storedNetwork } from "./siteWifi.routes";
import { accessPointMetadata, bandsOf, familyOf } from "./wifiModels";
import { latestSettings, ownWifiSite, type SiteNetwork, type WifiSite, wifiSiteOf } from "./wifiSites";

/** `isGuest` is given where the path decides it. */
type Operation = { family: WirelessFamily; isGuest?: boolean };

/**
 * The keys are the path endings under which the writes are registered. Where `isGuest` is absent,
 * the body alone decides whether the network is a guest one.
 */
const OPERATIONS: Record<string, Operation> = {
  qva: { family: "QVA", isGuest: false },
  "qva/guest": { family: "QVA", isGuest: true },
  ax: { family: "AX", isGuest: false },
  "ax/guest": { family: "AX", isGuest: true },
  ax7: { family: "AX7" },
  axmixed: { family: "AXMIXED" },
  la: { family: "LA" },
  lklx: { family: "LKLX" },
};

/**
 * Endings of the `currentSettings` and `pendingSettings` field names. AXMIXED needs none, since
 * `stageNetwork` replaces it with AX or AX7 before a network is stored.
 */
const BLOCK_ENDINGS: Record<string, string> = { QVA: "Qva", AX: "Ax", AX7: "Ax7", LA: "La", LKLX: "LkLx" };
const LIMIT_BANDS = { band24: RadioBand.Band24, band5: RadioBand.Band5, band6: RadioBand.Band6 };

/**
 * AXMIXED is a family of writes, not of devices: it accepts AX and AX7 alike, whereas the other
 * families accept just their own.
 */
const serves = (family: WirelessFamily, own: string) => (family === "AXMIXED" ? own === "AX" || own === "AX7" : own === family);
/**
 * The JSON round trip drops undefined fields and makes a deep copy. Without it a field set to
 * undefined could count as different from one that is absent, and a missing value as a whole
 * becomes null.
 */
const asStored = (value: unknown) => JSON.parse(JSON.stringify(value ?? null));

/**
 * Reads the latest settings, so a staged profile already counts for the name, id and completeness
 * checks of the next write.
 */
const securityProfiles = (networks: SiteNetwork[]) =>
  networks.filter(({ deviceFamily }) => deviceFamily === "LKLX").map((network) => securityProfileOf(latestSettings(network)));

/**
 * Both blocks are built from the same network, but the device list comes from the latest settings,
 * staged ones included.
 */
function networkDetails(site: WifiSite, network: SiteNetwork) {
  const { cloudSsidTemplateId, deviceFamily, isGuest, isPrimary = false, current, pending } = network;
  const block = (settings: NetworkSettings) =>
    isBrevikFamily(deviceFamily)
      ? brevikBlock(deviceFamily, settings, isGuest, securityProfiles(site.networks))
      : tarnelBlock(deviceFamily, settings);
  // Clients lay the pending block over the current one, so what a staged change removes is named as null.
  const removed = Object.fromEntries(Object.keys(current ? block(current) : {}).map((field) => [field, null]));
  // The nulls go in first and the pending fields over them. If `radius` is in the current block
  // and gone from the pending one, `asStored` has dropped it and the null remains; a field still
  // present overwrites its null.
  return {
    ...{ cloudSsidTemplateId, deviceFamily, isPrimary },
    isKTSharedSSID: site.sharedNetworkId === cloudSsidTemplateId,
    devices: latestSettings(network).deviceIds.map((deviceId) => ({ deviceId })),
    [`currentSettings${BLOCK_ENDINGS[deviceFamily]}`]: current && block(current),
    [`pendingSettings${BLOCK_ENDINGS[deviceFamily]}`]: pending && { ...removed, ...asStored(block(pending)) },
  };
}

/**
 * Gives the devices that are to carry the network, at least one. Comparing the counts catches ids
 * without a radio entry on this site, and also duplicates: the same id sent twice finds one
 * carrier for two ids.
 */
function carriersOf(site: WifiSite, family: WirelessFamily, { deviceIds }: NetworkSettings): Device[] {
  const carriers = site.radioEntries.map(([device]) => device).filter(({ deviceId }) => deviceIds.includes(deviceId));
  if (!carriers.length || carriers.length < deviceIds.length || !carriers.every((device) => serves(family, familyOf(device)))) {
    throw new Refusal(400, "A network needs imported access points of its family.");
  }
  return carriers;
}

/** A network keeps a mode that it has, even one that the access points' tables lack. */
function refuseIncomplete(settings: NetworkSettings, carrier: Device, isGuest: boolean, before?: NetworkSettings) {
  // Guest and private networks have separate lists of modes, taken from the carrier's own
  // metadata. The caller repeats the check for each carrier, as models may differ.
  const offers = accessPointMetadata(carrier).wireless?.securityModes?.[isGuest ? "guestSecurityModes" : "privateSecurityModes"];
  const mode = offers?.find(({ requestValue }) => requestValue === settings.encryption);
  const hasMode = mode || settings.encryption === before?.encryption;
  if (!settings.name || !settings.bands.length || !hasMode)
    throw new Refusal(400, "A network needs a name, a band and a known security mode.");
  // `mode` is undefined for a mode that the network merely keeps, so the passphrase and RADIUS
  // rules are then skipped.
  if (mode?.isPasswordRequired && !settings.password) throw new Refusal(400, "This security mode needs a passphrase.");
  if (mode?.hasRadiusServer && !settings.radius?.radiusSecret) throw new Refusal(400, "This security mode needs a RADIUS server.");
  // The readers give NaN when a VLAN is switched on without a usable number. Undefined means no
  // VLAN and passes.
  if (Number.isNaN(settings.vlanId)) throw new Refusal(400, "A VLAN needs its id.");
  if (isGuest && !Object.values(settings.dhcp ?? {}).every(Boolean)) throw new Refusal(400, "A guest network needs its DHCP range.");
}

/**
 * Counts just what the write adds to the device. A network on band24 that gains band5 is tested
 * for band5 alone, since its own place on band24 would otherwise count against it. A device that
 * didn't carry the network before is also tested against its overall limit.
 */
function refuseFull(site: WifiSite, device: Device, settings: NetworkSettings, isGuest: boolean, before?: NetworkSettings) {
  const item = accessPointItem(site, device);
  const heldBands = before?.deviceIds.includes(device.deviceId) ? before.bands : undefined;
  const newBands = settings.bands.filter((band) => bandsOf(device).includes(band) && !heldBands?.includes(band));
  const isFull =
    (!heldBands && hasReachedSsidLimit(item)) || newBands.some((band) => hasReachedSsidLimit(item, LIMIT_BANDS[band], isGuest));
  if (isFull) throw new Refusal(409, `${device.name} has no room for another network.`);
}

/** A write sends the profiles of the other networks along, and must not lose or alter one. */
function refuseProfileLoss(site: WifiSite, body: NetworkWrite, settings: NetworkSettings, stored?: SiteNetwork) {
  // The network being changed is left out, so it may keep its own profile name and id. On a create
  // `stored` is undefined and every LKLX network counts.
  const others = securityProfiles(site.networks.filter((network) => network !== stored));
  if (others.some(({ profile_name }) => profile_name === settings.securityProfile?.name)) {
    throw new Refusal(409, "Another network has a security profile of this name.");
  }
  if (others.some(({ profile_id }) => profile_id === settings.securityProfile?.id)) {
    throw new Refusal(409, "Another network has a security profile of this id.");
  }
  if (!others.every((profile) => body.security_profiles?.some((sent) => isSameData(sent, profile)))) {
    throw new Refusal(400, "The security profiles of the other networks must be sent as they are.");
  }
}

async function stageNetwork(call: Call, world: World, operation: Operation) {
  const { family } = operation;
  const body = await call.req.json<NetworkWrite>();
  const site = ownWifiSite(call, world, body.locationId);
  site.refuseWhileBusy();
  const isBrevik = isBrevikFamily(family);
  const isGuest = Boolean(isBrevik ? body.guest_network : body.isGuestNetwork);
  const stored = call.req.method === "PUT" ? storedNetwork(site, body.cloudSsidTemplateId) : undefined;
  const isOfOtherKind = stored && (stored.isGuest !== isGuest || !serves(family, stored.deviceFamily));
  // Neither the guest kind nor the family can be changed by a PUT. Where the path gives no
  // `isGuest`, the second test compares the body's value with itself and passes.
  if (isOfOtherKind || (operation.isGuest ?? isGuest) !== isGuest) throw new Refusal(400, "The network is of another kind.");

  // The latest settings, not the current ones, are the base, so a second write builds on a change
  // that is still staged.
  const before = stored && latestSettings(stored);
  const settings = (isBrevik ? readBrevikWrite : readTarnelWrite)(family, body, isGuest, before);
  const carriers = carriersOf(site, family, settings);
  // All carriers are checked before anything is stored, so one full access point refuses the whole
  // write.
  for (const device of carriers) {
    refuseIncomplete(settings, device, isGuest, before);
    refuseFull(site, device, settings, isGuest, before);
  }
  if (family === "LKLX") refuseProfileLoss(site, body, settings, stored);

  const network = stored ?? { cloudSsidTemplateId: crypto.randomUUID(), deviceFamily: family, isGuest };
  // A mixed network is kept as a Wi-Fi 7 one from the moment that such a model carries it.
  if (family === "AXMIXED" && network.deviceFamily !== "AX7")
    network.deviceFamily = carriers.some((device) => familyOf(device) === "AX7") ? "AX7" : "AX";
  // Sending the current settings again withdraws a staged change. A new network has no `current`,
  // which compares as null, so its settings do become pending.
  const isUnchanged = isSameData(asStored(settings), asStored(stored?.current));
  Object.assign(network, { pending: isUnchanged ? undefined : asStored(settings) });
  if (!stored) site.networks.push(network);

  // Three cases: true moves the mark here from whichever network had it, false clears it if this
  // network has it, and an absent flag leaves it alone.
  if (body.isKTSharedSSID) site.sharedNetworkId = network.cloudSsidTemplateId;
  else if (body.isKTSharedSSID === false && site.sharedNetworkId === network.cloudSsidTemplateId) site.sharedNetworkId = undefined;
  return ok(call);
}

export const keptBy = "cloud";

export default function networkTemplateRoutes(routes: Routes, world: World) {
  routes.get("/v1/wifi/networks/details", (call) => {
    const templateId = call.req.query("cloudSsidTemplateId");
    const hasIt = (locationId: string) => wifiSiteOf(world, locationId).networks.some((one) => one.cloudSsidTemplateId === templateId);
    const site = ownWifiSite(call, world, [...world.locations.keys()].find(hasIt));
    return ok(call, networkDetails(site, storedNetwork(site, templateId)));
  });

  for (const [path, operation] of Object.entries(OPERATIONS)) {
    routes.on(["POST", "PUT"], `/v1/wifi/networks/${path}`, (call) => stageNetwork(call, world, operation));
  }
}

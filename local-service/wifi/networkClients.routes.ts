import type { WirelessClientRecord } from "~/wifi/clients/NetworkClientLists";
import { ok, type Routes } from "../answers";
import { profileOfClient } from "../client-services/wirelessProfiles";
import { devicesAt, isConnected, ownLocation, reachableDevice } from "../records";
import type { Device, World } from "../world";
import { latestSettings, wifiSiteOf } from "./wifiSites";

const VISIT_MS = 120_000;

/** Clients that are no devices of the location. People call their phones what they like. */
const STRANGERS = [
  { Mac: "02:C1:00:00:00:01", Name: "Kitchen tablet", Mfg: "Quillon", Int: "5GHz", Rssi: -48 },
  { Mac: "02:C1:00:00:00:02", Name: "laptop-7f3a", WirelessProfileName: "Sam's laptop", Mfg: "Norvik", Int: "5ghz", Rssi: -66 },
  { Mac: "02:C1:00:00:00:03", Name: "", Mfg: "", Int: "2.4GHz", Rssi: -78 },
  { Mac: "02:C1:00:00:00:04", Name: "=1+1 <b>phone</b>", Mfg: "Quillon", Int: "2.4GHz", Rssi: -59 },
];
/** There for two minutes, then away for two. */
const VISITOR = { Mac: "02:C1:00:00:00:05", Name: "Visitor's watch", Mfg: "Norvik", Int: "2.4GHz", Rssi: -71 };
/** Only a router knows these: one that has left with its lease still running, and one that has no address yet. */
const LEASES = [
  { Mac: "02:C1:00:00:00:30", Ip: "192.168.1.30", Name: "Label printer", Mfg: "Inkwell", Connected: false },
  { Mac: "02:C1:00:00:00:31", Ip: "", Name: "New thermostat", Mfg: "Norvik" },
];

export const isNetworkDevice = ({ type }: Device) => ["SWITCH", "WAP", "ROUTER", "ROUTER_HUB"].includes(type);

const asClient = ({ macAddress, lanAddress, name, brand }: Device) => ({ Mac: macAddress, Ip: lanAddress, Name: name, Mfg: brand });

function networkNameOf(world: World, source: Device) {
  const site = wifiSiteOf(world, source.locationId ?? "");
  const own = site.networks.map(latestSettings).find(({ deviceIds }) => deviceIds.includes(source.deviceId));
  const orb = site.orb.networks.find(({ mac }) => mac?.includes(source.macAddress.toLowerCase()));
  return (own ?? orb ?? world.locations.get(site.locationId))?.name;
}

/** A phone stays in its access point's list for a while after it has gone. */
function wirelessClients(world: World, devices: Device[]): WirelessClientRecord[] {
  const sources = devices.filter((device) => isConnected(device) && ["WAP", "ROUTER_HUB"].includes(device.type));
  if (sources.length === 0) return [];
  const phones = devices.filter(({ type }) => type === "MOBILE").map((phone) => ({ ...asClient(phone), Int: "5GHz", Rssi: -55 }));
  const hasVisitor = Math.floor(world.clock.now() / VISIT_MS) % 2 === 0;
  return [...phones, ...STRANGERS, ...(hasVisitor ? [VISITOR] : [])].map((client, n) => {
    const source = sources[n % sources.length];
    const served = { Source: source.name, SourceId: source.deviceId, SourceType: source.type, Ssid: networkNameOf(world, source) };
    return { Ip: `192.168.5.${20 + n}`, ...client, ...served, Tx: 7_340_000 * (n + 1) ** 2, Rx: 9_120_000 / (n + 1) };
  });
}

/** A member of a wireless profile bears its name, and has no traffic while that is paused. */
function withProfile(world: World, locationId: string, client: WirelessClientRecord): WirelessClientRecord {
  const profile = profileOfClient(world, world.locations.get(locationId)?.customerId, client.Mac);
  return profile ? { ...client, WirelessProfileName: profile.name, ...(profile.status === "PAUSED" && { Tx: 0, Rx: 0 }) } : client;
}

export function clientListsAt(world: World, locationId: string) {
  const devices = devicesAt(world, locationId);
  const connected = devices.filter(isConnected);
  return {
    networkDevices: connected.filter(isNetworkDevice).map(asClient),
    wired: connected.filter((device) => !isNetworkDevice(device) && device.type !== "MOBILE").map(asClient),
    wireless: wirelessClients(world, devices).map((client) => withProfile(world, locationId, client)),
    dateTime: world.clock.isoNow(),
  };
}

export const keptBy = "cloud";

export default function networkClientRoutes(routes: Routes, world: World) {
  routes.post("/v1/locations/networkclientlists", async (call) =>
    ok(call, clientListsAt(world, ownLocation(call, world, (await call.req.json()).locationId).locationId)),
  );

  // A router sees every client, an access point only its own.
  routes.post("/v1/devices/networkclientlists", async (call) => {
    const { deviceId, locationId = "", type } = reachableDevice(call, world, (await call.req.json()).deviceId);
    const lists = clientListsAt(world, locationId);
    const wired = type === "WAP" ? lists.wired : [...lists.wired, ...LEASES].map((client) => ({ ...client, SourceId: deviceId }));
    return ok(call, { ...lists, wired, wireless: lists.wireless.filter(({ SourceId }) => type !== "WAP" || SourceId === deviceId) });
  });
}

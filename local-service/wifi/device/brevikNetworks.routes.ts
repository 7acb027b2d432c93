/*
 * Serves and stores the networks of Brevik access points, which are written as whole sections of
 * two bands rather than one network at a time. Devices of the LA series keep encryption and
 * password in the network entry, while the others name a security profile there; each kind has its
 * own path. A PUT carries the complete lists: settledSection checks them and numbers new entries,
 * then store writes them over the device's state. A network that the lists leave out is gone
 * afterwards.
 */
import { type Band, type BandNetworkEntry, type BandNetworksRecord, isLaSeries } from "~/wifi/device/brevik/BandNetworksRecord";
import { type Call, ok, Refusal, type Routes } from "../../answers";
import { reachableDevice } from "../../records";
import { type Device, stateById, type World } from "../../world";
import {
  demandUsableNetwork,
  networkMac,
  openMode,
  passphraseMode,
  SAMPLE_PASSPHRASE,
  SAMPLE_RADIUS,
  wirelessMetaData,
} from "./wirelessRules";

const BANDS: Band[] = ["band24", "band5"];
const MOST_PRIVATE = 4;
/** Each section of a band starts with a built-in network of this number. */
const FIRST_INDEX = { private_network: 0, guest_network: 50 };

/**
 * With hasRadiusServer on wpa2, settledSection would refuse each such network, since it passes no
 * RADIUS details to the check. The servers stand in radius_profiles instead.
 */
const MODES = [
  openMode("none"),
  passphraseMode("psk", "WPA-PSK (TKIP)"),
  passphraseMode("psk+ccmp", "WPA-PSK"),
  passphraseMode("psk2+ccmp", "WPA2-PSK"),
  passphraseMode("psk-mixed+ccmp", "WPA/WPA2-PSK"),
  { requestValue: "wpa2", displayName: "WPA2 Enterprise" },
];

/** Older firmware has left it to some networks, which may keep it. */
const UNLISTED_MODE = passphraseMode("psk2", "WPA2-PSK");

const allowed = Object.fromEntries(MODES.map(({ requestValue }) => [requestValue, true]));

const abilities: BandNetworksRecord = {
  restrictions: {
    encryption_restrictions: { band24: { "11ng": allowed }, band5: { "11na": allowed, "11ac": { ...allowed, "psk+ccmp": false } } },
  },
  metaData: { ...wirelessMetaData(MODES), ssidCounts: { radio24: { maxPrivate: MOST_PRIVATE }, radio5: { maxPrivate: MOST_PRIVATE } } },
};

/**
 * The second band is shifted by 128, so equal numbers get different addresses: network 50 ends in
 * 32 on band24 and, as 50 + 128 = 178, in B2 on band5.
 */
const bssidOf = (device: Device, band: Band, index: number) => networkMac(device.macAddress, index + 128 * BANDS.indexOf(band));

export const brevikNetworksOf = stateById((deviceId, world) => {
  const device = world.devices.get(deviceId) as Device;
  const security_profiles: NonNullable<BandNetworksRecord["security_profiles"]> = [];

  // Builds a sample entry and, outside the LA series, also adds its profile to the shared
  // security_profiles. The ids follow the order of the calls: workshop_psk2+ccmp_band24 comes
  // first and gets "1".
  function entry(band: Band, network_index: number, ssid: string, encryption: string): BandNetworkEntry {
    const common = { network_index, ssid, bssid: bssidOf(device, band, network_index), status: "on", hide: "off", isolate: "off" } as const;
    const security = { encryption, password: encryption.startsWith("psk") ? SAMPLE_PASSPHRASE : undefined };
    if (isLaSeries(device.model)) return { ...common, ...security };
    const profile_name = `${ssid.toLowerCase()}_${encryption}_${band}`;
    security_profiles.push({ profile_name, profile_id: String(security_profiles.length + 1), ...security });
    return { ...common, security_profile: profile_name };
  }

  const server = { ip_address: SAMPLE_RADIUS.server, port: SAMPLE_RADIUS.port, shared_secret: SAMPLE_RADIUS.secret };
  return {
    private_network: {
      band24: [entry("band24", 0, "Workshop", "psk2+ccmp"), entry("band24", 2, "Scanners", "psk-mixed+ccmp")],
      band5: [entry("band5", 0, "Workshop Fast", "psk2+ccmp"), entry("band5", 1, "Payroll", "wpa2")],
    },
    guest_network: {
      band24: [entry("band24", 50, "Customers", "psk2+ccmp")],
      band5: [entry("band5", 50, "Customers Fast", "none")],
      ip: "192.168.200.1",
      netmask: "255.255.255.0",
      dhcp_start: "192.168.200.100",
      dhcp_end: "192.168.200.200",
      dns: "192.168.200.1",
    },
    security_profiles,
    radius_profiles: [{ profile_name: "wpa2_profile", auth_servers: [server], account_servers: [{ ...server, port: 1813 }] }],
    radio: { wireless_mode: { band24: "11ng", band5: "11ac" }, bandsteering: "off" as "on" | "off" },
  };
});

/** A section as it is stored: checked, and its new entries numbered. */
function settledSection(device: Device, body: BandNetworksRecord, section: keyof typeof FIRST_INDEX) {
  // The copy keeps the address fields of the guest section while its bands are replaced below. A
  // missing section becomes empty and fails the check for the built-in network.
  const settled: Partial<Record<Band, BandNetworkEntry[]>> = { ...body[section] };
  for (const band of BANDS) {
    const entries = settled[band] ?? [];
    // Entries without a number are new and drop out here.
    const indexes = entries.flatMap(({ network_index }) => network_index ?? []);
    if (!indexes.includes(FIRST_INDEX[section])) throw new Refusal(400, "The first network of a band cannot be deleted.");
    if (entries.length > MOST_PRIVATE) throw new Refusal(409, "The band has no room for another network.");
    // Can't be -Infinity, as the built-in number was found above. With 0 and 2 present, a new
    // entry gets 3.
    let lastIndex = Math.max(...indexes);
    settled[band] = entries.map((entry) => {
      // Profiles are looked up in the body, not in the stored state. If the named one is missing,
      // no mode matches and the network is refused.
      const security = isLaSeries(device.model)
        ? entry
        : body.security_profiles?.find((one) => one.profile_name === entry.security_profile);
      const mode = [...MODES, UNLISTED_MODE].find(({ requestValue }) => requestValue === security?.encryption);
      demandUsableNetwork(mode, { name: entry.ssid, passphrase: security?.password });
      const network_index = entry.network_index ?? ++lastIndex;
      return { ...entry, network_index, bssid: bssidOf(device, band, network_index) };
    });
  }
  return settled;
}

export default function brevikNetworkRoutes(routes: Routes, world: World) {
  for (const path of ["/v1/brevik/networks", "/v1/brevik/lanetworks"]) {
    function deviceOfSeries(call: Call, deviceId: unknown) {
      const device = reachableDevice(call, world, deviceId);
      if (isLaSeries(device.model) !== path.endsWith("/lanetworks")) throw new Refusal(400, "The device is of another series.");
      return device;
    }

    async function store(call: Call) {
      const body = await call.req.json();
      const device = deviceOfSeries(call, body.deviceId);
      const stored = brevikNetworksOf(world, device.deviceId);
      // Both sections are settled before Object.assign runs, so a refusal in the guest section
      // leaves the private one untouched too. Band steering is off after each write, while
      // radius_profiles stay.
      Object.assign(stored, {
        private_network: settledSection(device, body, "private_network"),
        guest_network: settledSection(device, body, "guest_network"),
        security_profiles: body.security_profiles ?? [],
        radio: { ...stored.radio, bandsteering: "off" },
      });
      return ok(call);
    }

    routes.get(path, (call) =>
      ok(call, { ...brevikNetworksOf(world, deviceOfSeries(call, call.req.query("deviceId")).deviceId), ...abilities }),
    );
    routes.put(path, store);
    // Deleting means storing the lists without the network, so the handler is the same.
    routes.put(`${path}/delete`, store);
  }
}

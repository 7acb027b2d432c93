/*
 * Keeps the private and guest networks of one access point in memory and applies the rules for
 * changing them. An added or edited network goes through settle, which merges the body with stored
 * settings and refuses unusable results; then the list is changed and apply is called. apply takes
 * a snapshot of the lists and publishes it as status 20 seconds later. Refusals are thrown before
 * a list changes, so a failed call leaves the networks as they were.
 */
import type { WapNetworkConfig, WapNetworkStatus, WapSystemConfig } from "~/wifi/device/access-point/WapNetworkConfig";
import { Refusal } from "../../answers";
import { stateById, type World } from "../../world";
import { demandUsableNetwork, openMode, passphraseMode, radiusMode, SAMPLE_PASSPHRASE, SAMPLE_RADIUS } from "./wirelessRules";

const APPLY_MS = 20_000;
const MOST_NETWORKS_PER_RADIO = 8;

export const ACCESS_POINT_MODES = [
  openMode("OPEN"),
  passphraseMode("WPA2-PSK", "WPA2-PSK"),
  passphraseMode("WPA-PSK-MIXED", "WPA/WPA2-PSK"),
  passphraseMode("WPA3-SAE", "WPA3-SAE"),
  passphraseMode("WPA3-SAE-MIXED", "WPA2/WPA3-SAE"),
  radiusMode("WPA2", "WPA2 Enterprise"),
  radiusMode("WPA-MIXED", "WPA/WPA2 Enterprise"),
];

export const DEFAULT_NETWORK: WapNetworkConfig = {
  ssid: "",
  security: "WPA2-PSK",
  enabled: true,
  broadcastEnabled: true,
  clientIsolation: false,
  separationEnabled: false,
  vlanIsolation: false,
  vlanTagged: false,
  vlanID: 1,
};

type Network = WapNetworkConfig & { networkIndex: number; canDelete: boolean };

/**
 * Makes spellings comparable: "WPA-PSK-MIXED" and "WPA-PSK MIXED" both become "WPAPSKMIXED". A
 * missing code becomes an empty text, which matches no mode.
 */
const compact = (code = "") => code.replace(/[- ]/g, "");

/** Access points answer these, but don't take them. */
const ANSWERED_ONLY = ["WPA2PSK", "WPAPSKMIXED"];

/** The settings of `body` over those of `stored`. The credentials are the body's alone: one that it leaves out is lost. */
function settle(stored: WapNetworkConfig, body: WapNetworkConfig & { SSID?: string; deviceId?: string; opMode?: string }) {
  const { password, radius, radiusServer, radiusPort, radiusSecret, ...kept } = stored;
  const { deviceId, opMode, SSID, message, metaData, mac, ...sent } = body;
  // A body may name the network in SSID or ssid, and SSID wins. The stored name is no fallback:
  // with neither, ssid becomes undefined.
  const network = { ...kept, ...sent, ssid: SSID ?? sent.ssid };
  // Must come before the lookup: compact turns WPA2-PSK into WPA2PSK, so this spelling would match
  // a mode there.
  if (ANSWERED_ONLY.includes(body.security ?? "")) throw new Refusal(400, "The security mode is unknown.");
  const mode = ACCESS_POINT_MODES.find(({ requestValue }) => compact(requestValue) === compact(body.security));
  // What newer firmware has set can be kept.
  if (!mode && compact(body.security) === compact(stored.security)) return network;
  // RADIUS details may be nested under radius or lie flat on the network, with the same field
  // names.
  const server = network.radius ?? network;
  demandUsableNetwork(mode, {
    name: network.ssid,
    passphrase: network.password,
    radius: { server: server.radiusServer, port: server.radiusPort, secret: server.radiusSecret },
  });
  return network;
}

function sampleNetworks(): Network[] {
  const home = { ...DEFAULT_NETWORK, password: SAMPLE_PASSPHRASE, canDelete: false };
  const radius = { radiusServer: SAMPLE_RADIUS.server, radiusPort: SAMPLE_RADIUS.port, radiusSecret: SAMPLE_RADIUS.secret };
  return [
    { ...home, networkIndex: 0, ssid: "Lobby", interface: "2.4GHz", security: "WPAPSKMIXED" },
    { ...home, networkIndex: 1, ssid: "Lobby Fast", interface: "5GHz" },
    { ...DEFAULT_NETWORK, ...radius, networkIndex: 4, ssid: "Staff", interface: "5GHz", security: "WPA2", vlanID: 20, canDelete: true },
  ];
}

function sampleGuestNetworks(): WapNetworkConfig[] {
  const range = { gatewayIp: "192.168.200.1", subnetMask: "255.255.255.0", startingIp: "192.168.200.100", endingIp: "192.168.200.200" };
  const guest = { ...DEFAULT_NETWORK, ...range, password: SAMPLE_PASSPHRASE, clientIsolation: true };
  return [
    { ...guest, ssid: "Visitors", interface: "2.4GHz", security: "WPA2PSK", guestEnabled: true },
    { ...guest, ssid: "Visitors Fast", interface: "5GHz", enabled: false, guestEnabled: false },
  ];
}

/** The networks of an access point that is configured on its own. Its settings change at once, its status list later. */
class AccessPointNetworks {
  networks = sampleNetworks();
  guestNetworks = sampleGuestNetworks();
  system: WapSystemConfig;
  status: WapNetworkStatus;

  constructor(
    private readonly world: World,
    private readonly deviceId: string,
  ) {
    this.system = { opMode: world.devices.get(deviceId)?.isRepeater ? "REPEATER" : "AP", steeringEnabled: false, fastRoamingEnabled: true };
    this.status = this.currentStatus();
  }

  network(networkIndex: unknown) {
    const network = this.networks.find((one) => one.networkIndex === networkIndex);
    if (!network) throw new Refusal(404, "The network could not be found.");
    return network;
  }

  guestNetwork(radio: unknown) {
    const network = this.guestNetworks.find((one) => one.interface === radio);
    if (!network) throw new Refusal(404, "The guest network could not be found.");
    return network;
  }

  update(body: WapNetworkConfig & { networkIndex?: number }) {
    const stored = this.network(body.networkIndex);
    const { networkIndex, canDelete } = stored;
    // networkIndex and canDelete come after the spread, so a body can't renumber a network or make
    // a built-in one deletable.
    this.networks = this.networks.with(this.networks.indexOf(stored), { ...settle(stored, body), networkIndex, canDelete });
    this.apply();
  }

  updateGuest(body: WapNetworkConfig) {
    const stored = this.guestNetwork(body.interface);
    const network = settle(stored, body);
    // For guests guestEnabled decides and enabled follows it, whatever the body says in enabled.
    // Without a guestEnabled in the body, the stored one counts.
    this.guestNetworks = this.guestNetworks.with(this.guestNetworks.indexOf(stored), { ...network, enabled: network.guestEnabled });
    this.apply();
  }

  /**
   * Stores one copy of the settled body per radio, so BOTH makes two networks with equal settings
   * and separate numbers.
   */
  add(body: WapNetworkConfig) {
    const settings = settle(DEFAULT_NETWORK, body);
    const radios = ["2.4GHz", "5GHz"].filter((radio) => body.interface === radio || body.interface === "BOTH");
    if (radios.length === 0) throw new Refusal(400, "The access point has no such radio.");
    // Looks at the wanted radios before the first push, so BOTH is refused as a whole if one of
    // them already has 8 networks.
    const fullRadio = radios.find((radio) => this.networks.filter((one) => one.interface === radio).length >= MOST_NETWORKS_PER_RADIO);
    if (fullRadio) throw new Refusal(409, `The ${fullRadio} radio has no room for another network.`);
    for (const radio of radios) {
      // One above the highest number in use, worked out anew for each radio: 0, 1 and 4 give 5,
      // and BOTH gives 5 and 6. Gaps stay open, but once 4 is deleted the next number is 2. The
      // list can't be empty, as networks 0 and 1 can't be deleted.
      const networkIndex = 1 + Math.max(...this.networks.map((one) => one.networkIndex));
      this.networks.push({ ...settings, interface: radio, networkIndex, canDelete: true });
    }
    this.apply();
  }

  delete(networkIndex: unknown, ssid: unknown) {
    const network = this.network(networkIndex);
    // Numbers can be used again, so the name must match too; an outdated number that now belongs
    // to another name ends in a 404.
    if (network.ssid !== ssid) throw new Refusal(404, "The network could not be found.");
    if (!network.canDelete) throw new Refusal(400, "This network cannot be deleted.");
    this.networks = this.networks.filter((one) => one !== network);
    this.apply();
  }

  /**
   * Builds new objects, so later changes to the lists don't show in a status already taken.
   */
  private currentStatus(): WapNetworkStatus {
    return {
      networks: this.networks.map(({ ssid, interface: radio, networkIndex, enabled, canDelete, vlanID }) => {
        return { ssid, interface: radio, networkIndex, enabled, canDelete, vlanId: Number(vlanID) };
      }),
      guestNetworks: this.guestNetworks.map(({ ssid, interface: radio, enabled, guestEnabled }) => ({
        ssid,
        interface: radio,
        enabled,
        guestEnabled,
      })),
    };
  }

  private apply() {
    // Steering doesn't outlast a network change on a device without hasWiFi6.
    if (!this.world.devices.get(this.deviceId)?.hasWiFi6) this.system.steeringEnabled = false;
    // Taken now and not in the callback: of two edits 5 seconds apart, the first timer publishes
    // the first edit alone, and the second follows 5 seconds later.
    const status = this.currentStatus();
    this.world.clock.after(APPLY_MS, () => {
      this.status = status;
    });
  }
}

export const accessPointNetworksOf = stateById((deviceId, world) => new AccessPointNetworks(world, deviceId));

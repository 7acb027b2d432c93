/*
 * Reads and replaces the wireless settings of a router, held as one record with two radios and a
 * band steering flag. A PUT brings both radios complete; checkedRadio holds their networks against
 * the modes and the shared rules, and once both pass, the record is overwritten in place. Band
 * steering can be switched on only by a call that leaves the radios as they are.
 */
import { isSameData } from "~/services/isSameData";
import type { RadioKey } from "~/wifi/device/radios";
import type { RouterWirelessNetwork } from "~/wifi/device/router-hub/RouterWirelessSettings";
import { ok, Refusal, type Routes } from "../../answers";
import { reachableDevice } from "../../records";
import { stateById, type World } from "../../world";
import {
  demandUsableNetwork,
  openMode,
  passphraseMode,
  radiusMode,
  SAMPLE_PASSPHRASE,
  SAMPLE_RADIUS,
  wirelessMetaData,
} from "./wirelessRules";

const MODES = [
  openMode("open"),
  passphraseMode("wpa2-psk", "WPA2-PSK"),
  passphraseMode("wpa-psk-mixed", "WPA/WPA2-PSK"),
  passphraseMode("wpa3-sae", "WPA3-SAE"),
  passphraseMode("wpa3-sae-mixed", "WPA2/WPA3-SAE"),
  radiusMode("wpa2", "WPA2 Enterprise"),
  radiusMode("wpa-mixed", "WPA/WPA2 Enterprise"),
];

type Radio = { channel: string; ssid: RouterWirelessNetwork[] };

/**
 * The key inside security names the mode, as in "wpa2-psk", and its value holds the passphrase or
 * the RADIUS details. The guest network has no security, which counts as open.
 */
export const routerWirelessOf = stateById((): Record<RadioKey, Radio> & { bandsteering: boolean } => {
  const usual = { enabled: true, broadcast: true, clientIsolation: false, vlanId: 1 };
  const key = { groupKey: 3600, passphrase: SAMPLE_PASSPHRASE };
  const { server: serverIp, port, secret } = SAMPLE_RADIUS;
  const accountingServer = { enabled: true, ip: "10.0.0.13", port: 1813, secret, interval: 900 };
  const enterprise = { wpa2: { groupKey: 1800, radius: { serverIp, port, secret, accountingServer } } };
  const guestNetwork = { gateway: "192.168.50.1", subnet: "255.255.255.0", clientStart: "192.168.50.100", clientEnd: "192.168.50.200" };
  return {
    bandsteering: false,
    radio_24: {
      channel: "auto",
      ssid: [
        { ...usual, name: "Main", security: { "wpa2-psk": key }, canDelete: false },
        { ...usual, name: "Sensors", vlanId: 30, security: { "wpa-psk-mixed": key }, canDelete: true },
        { ...usual, name: "Guests", clientIsolation: true, vlanId: 50, guestNetwork },
      ],
    },
    radio_5: {
      channel: "36",
      ssid: [
        { ...usual, name: "Main Fast", security: { "wpa3-sae": key }, canDelete: false },
        { ...usual, name: "Office", vlanId: 20, security: enterprise, canDelete: true },
      ],
    },
  };
});

function checkedRadio(radio: Radio | undefined, stored: Radio): Radio {
  if (!Array.isArray(radio?.ssid)) throw new Refusal(400, "The networks of both radios are required.");
  for (const { name, security } of radio.ssid) {
    // Takes the first key of security as the mode code. Without security there is no entry, so the
    // defaults give "open", an empty passphrase and no RADIUS details.
    const [code = "open", { passphrase = "", radius = {} } = {}] = Object.entries(security ?? {}).at(0) ?? [];
    const mode = MODES.find(({ requestValue }) => requestValue === code);
    // What newer firmware has set can be kept.
    if (!mode && stored.ssid.some((one) => isSameData(one.security, security))) continue;
    // The settings say serverIp where the shared check expects server.
    demandUsableNetwork(mode, { name, passphrase, radius: { ...radius, server: radius.serverIp } });
  }
  // A network sent without canDelete becomes deletable, while a false that was sent is kept. Guest
  // networks pass unchanged.
  return {
    ...radio,
    ssid: radio.ssid.map((network) => (network.guestNetwork ? network : { ...network, canDelete: network.canDelete ?? true })),
  };
}

export default function routerWirelessRoutes(routes: Routes, world: World) {
  routes.get("/v1/router/wirelesssettings", (call) => {
    const stored = routerWirelessOf(world, reachableDevice(call, world, call.req.query("deviceId")).deviceId);
    return ok(call, { ...stored, dateTime: world.clock.isoNow(), metaData: wirelessMetaData(MODES) });
  });

  routes.put("/v1/router/wirelesssettings", async (call) => {
    const body = await call.req.json();
    const stored = routerWirelessOf(world, reachableDevice(call, world, body.deviceId).deviceId);
    // Both radios are checked before anything is written, so a refusal of radio_5 leaves radio_24
    // as it was.
    const radios = { radio_24: checkedRadio(body.radio_24, stored.radio_24), radio_5: checkedRadio(body.radio_5, stored.radio_5) };
    // Must be compared before the assignment below, which replaces the stored side.
    const hasSameNetworks = isSameData(body.radio_24, stored.radio_24) && isSameData(body.radio_5, stored.radio_5);
    // A call that changes a radio leaves steering off, even if it asks for it or it was on before.
    Object.assign(stored, radios, { bandsteering: body.bandsteering === true && hasSameNetworks });
    return ok(call);
  });
}

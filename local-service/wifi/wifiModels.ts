/*
 * Describes what each family of access point can do and which radio settings it starts with,
 * derived from a device's family and model. The family decides the wireless modes, and each mode's
 * widest channel limits the widths offered; widths in turn key the channel tables.
 * `accessPointMetadata` gathers this for one device, while ORB models get their band tables
 * separately from `orbModelMetadata`. The same channel and width lists feed both, so a change to
 * them reaches every family.
 */
import type { BrevikRadioSettings, TarnelRadioSettings } from "~/wifi/access-points/radios/RadioTemplate";
import type { WifiModelMetadata } from "~/wifi/controller/buildOrbBandMetadata";
import { ORB_SECURITY_MODES } from "~/wifi/networks/securityOptions";
import type { AccessPointMetadata, BandKey, BandMetadata, Option, SecurityOption } from "~/wifi/site/AccessPointMetadata";
import { isBrevikFamily, type WirelessFamily } from "~/wifi/site/WirelessFamily";
import type { Device } from "../world";

// What the models of each family can do, and how they leave the factory.

export type Family = Exclude<WirelessFamily, "AXMIXED">;

/** A sample access point names its family in `wifiFamily`; one that doesn't is a Tarnel Wi-Fi 5 model. */
export const familyOf = (device: Device) => (device.platform === "SkylaneNetworksWAP" ? "ORB" : (device.wifiFamily ?? "QVA")) as Family;

export const hasWifi7 = (device: Device) => familyOf(device) === "AX7" || (familyOf(device) === "ORB" && isOrbWifi7(device.model));
/**
 * Looks for a 9 and two more digits between hyphens: "SN-970-AP" matches, "Z336" doesn't.
 */
const isOrbWifi7 = (model: string) => /-9\d\d-/.test(model);

export const CHANNELS = {
  band24: [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11],
  band5: [36, 40, 44, 48, 149, 153, 157, 161],
  band6: [1, 5, 9, 21, 37, 53],
};
export const WIDTHS = { band24: [20, 40], band5: [20, 40, 80, 160], band6: [20, 40, 80, 160, 320] };
/**
 * Holds the ordinary channels together with the radar ones, so it can be offered in place of the
 * standard list.
 */
const DFS_CHANNELS = [36, 40, 44, 48, 52, 56, 60, 64, 100, 104, 108, 112, 149, 153, 157, 161];
/**
 * Each of these is in the 6 GHz list above as well.
 */
const PSC_CHANNELS = [5, 21, 37, 53];

/**
 * Turns the value into a string, so that a number such as 36 is sent as "36", and shows that same
 * text unless a name is given.
 */
const option = (requestValue: string | number, displayName = String(requestValue)): Option => ({
  requestValue: String(requestValue),
  displayName,
});
/**
 * "0" stands for automatic choice and comes first, as in the factory settings, where `channel` is
 * 0.
 */
export const channelOptions = (channels: number[]) => [option(0, "Auto"), ...channels.map((channel) => option(channel))];
const inAllCountries = <Value>(value: Value) => ({ US: value, CA: value, GB: value });

const MODE_NAMES: Record<string, string> = {
  "11g": "802.11g",
  "11a": "802.11a",
  "11n": "802.11n",
  "11ac": "802.11ac",
  "11ax": "802.11ax",
  "11be": "802.11be",
};

/** Newest first. */
function modesOf(family: Family, band: BandKey) {
  // Only AX7 and AX add newer modes, so for other families the 6 GHz list is empty. For AX on 2.4
  // GHz the result is 11ax, 11n, 11g. The order matters, because the factory settings take the
  // first entry.
  const newer = { AX7: ["11be", "11ax"], AX: ["11ax"] }[family as string] ?? [];
  return [...newer, ...{ band24: ["11n", "11g"], band5: ["11ac", "11n", "11a"], band6: [] }[band]];
}

function bandTables(family: Family, band: BandKey): BandMetadata {
  const modes = modesOf(family, band);
  // A mode missing from the table, which here means 11be, may use up to 320 MHz.
  const widestOf = (mode: string) => ({ "11g": 20, "11a": 20, "11n": 40, "11ac": 80, "11ax": 160 })[mode] ?? 320;
  // The band's own widths limit the result too: 11ax may reach 160 MHz, but on 2.4 GHz it gets
  // just 20 and 40.
  const widthsOf = (mode: string) => WIDTHS[band].filter((width) => width <= widestOf(mode)).map((width) => option(width, `${width} MHz`));
  const channelsAt = (width: number) => ({
    // On 5 GHz, 160 MHz fits only with the radar channels.
    STANDARD: band === "band5" && width === 160 ? [] : channelOptions(CHANNELS[band]),
    ...(band === "band5" && { DFS: channelOptions(DFS_CHANNELS) }),
    ...(band === "band6" && { PSC: channelOptions(PSC_CHANNELS) }),
  });
  // Widths are keyed by mode, channels by width and then country, so a client looks them up in
  // that order: mode, width, country, channel.
  return {
    available_wirelessmodes: modes.map((mode) => option(mode, MODE_NAMES[mode])),
    available_bandwidths: Object.fromEntries(modes.map((mode) => [mode, widthsOf(mode)])),
    available_channels: Object.fromEntries(WIDTHS[band].map((width) => [width, inAllCountries(channelsAt(width))])),
    available_transmit_power: inAllCountries({ STANDARD: [option(23, "High"), option(18, "Medium"), option(12, "Low")] }),
    ...(!isBrevikFamily(family) && { custom_transmit_power: inAllCountries({ STANDARD: { MIN: 8, MAX: 23 } }) }),
  };
}

/**
 * The request values differ by family even where the display names agree: WPA2-PSK is "psk2" for
 * Brevik and "WPA2-PSK" for Tarnel.
 */
function securityModesOf(family: Family): SecurityOption[] {
  const mode = (requestValue: string, displayName: string, needs?: "password" | "radius") => ({
    requestValue,
    displayName,
    isPasswordRequired: needs === "password",
    hasRadiusServer: needs === "radius",
  });
  if (family === "ORB") return ORB_SECURITY_MODES;
  if (isBrevikFamily(family))
    return [mode("psk2", "WPA2-PSK", "password"), mode("wpa2", "WPA2-Enterprise", "radius"), mode("none", "Open")];
  // QVA models lack WPA3 and OWE; the AX and AX7 families have both.
  const newer = family === "QVA" ? [] : [mode("WPA3-SAE", "WPA3-SAE", "password"), mode("OWE", "OWE")];
  return [mode("WPA2-PSK", "WPA2-PSK", "password"), mode("WPA2-ENTERPRISE", "WPA2-Enterprise", "radius"), ...newer, mode("OPEN", "Open")];
}

export const bandsOf = (device: Device): BandKey[] => (hasWifi7(device) ? ["band24", "band5", "band6"] : ["band24", "band5"]);

export function accessPointMetadata(device: Device): AccessPointMetadata {
  const family = familyOf(device);
  const modes = securityModesOf(family);
  // The same limits hold on each band: at most 8 networks, though 7 private and 2 guest ones would
  // fit by themselves.
  const perBand = { maxPrivate: 7, maxGuest: 2, maxTotal: 8 };
  // Guest networks are offered the same modes as private ones, less those that need a RADIUS
  // server.
  return {
    deviceFamily: family,
    isSsidManagementCapable: Boolean(device.isSsidManagementCapable),
    isInternational: Boolean(device.international),
    isChannelWidthSupported: true,
    outdoors: Boolean(device.outdoors),
    countries: [option("US", "United States"), ...(device.international ? [option("CA", "Canada"), option("GB", "United Kingdom")] : [])],
    wireless: {
      wifi6: family !== "QVA" && !isBrevikFamily(family),
      wifi7: hasWifi7(device),
      maxSsidProfileCount: 8,
      ssidCounts: { maxTotal: 24, radio24: perBand, radio5: perBand, ...(hasWifi7(device) && { radio6: perBand }) },
      securityModes: { privateSecurityModes: modes, guestSecurityModes: modes.filter(({ hasRadiusServer }) => !hasRadiusServer) },
    },
    // An `ORB` model's tables are asked for by model and firmware.
    ...(family !== "ORB" && Object.fromEntries(bandsOf(device).map((band) => [band, bandTables(family, band)]))),
  };
}

/** What an import finds on an access point. */
export function factoryRadioSettings(device: Device): TarnelRadioSettings | BrevikRadioSettings {
  const family = familyOf(device);
  if (isBrevikFamily(family)) {
    // Brevik settings are strings grouped by setting and then by band. `channel` may be "auto", in
    // which case `channel_actual` tells the channel in use.
    return {
      channel: { band24: "auto", band5: "36" },
      channel_actual: { band24: "6", band5: "36" },
      channel_width: { band24: "20", band5: "80" },
      transmit_power: { band24: "23", band5: "23" },
      wireless_mode: { band24: "11n", band5: "11ac" },
      dfs: "off",
      fastRoamingEnabled: false,
    };
  }
  // The channel is left on automatic (0), so `channelActual` gives the one in use. The mode is the
  // family's newest on that band, and 23 is the "High" power option.
  const band = (key: BandKey, channelActual: number, channelWidth: string) => {
    return { channel: 0, channelActual, channelWidth, transmitPower: 23, wirelessMode: modesOf(family, key)[0] };
  };
  // 6 GHz is added for AX7 alone, on channel 37, which is in the PSC list and so fits `psc: true`.
  return {
    band24: band("band24", 6, "20"),
    band5: { ...band("band5", 44, "80"), dfs: false },
    ...(family === "AX7" && { band6: { ...band("band6", 37, "160"), psc: true } }),
    ...(family !== "QVA" && { enableLED: true }),
    fastRoamingEnabled: false,
  };
}

export const ORB_BAND_NAMES = { band24: "2.4GHz", band5: "5GHz", band6: "6GHz" };

export function orbModelMetadata(model: string): WifiModelMetadata {
  const bands: BandKey[] = isOrbWifi7(model) ? ["band24", "band5", "band6"] : ["band24", "band5"];
  // Keys the result by display name, such as "5GHz", and leaves 6 GHz out for models without Wi-Fi
  // 7.
  const byBand = <Value>(valueAt: (band: BandKey) => Value) =>
    Object.fromEntries(bands.map((band) => [ORB_BAND_NAMES[band], valueAt(band)]));
  // The three optimisation modes differ in their widest channel. On 6 GHz a limit of 80 leaves 20,
  // 40 and 80 MHz; on 2.4 GHz all three limits leave the same 20 and 40.
  const widthsUpTo = (band: BandKey, widest: number) =>
    WIDTHS[band].filter((width) => width <= widest).map((width) => ({ [`${width} MHz`]: [] }));
  return {
    deviceFamily: "ORB",
    role: "member",
    maxSsid: 8,
    channelization: byBand((band) => Object.fromEntries(WIDTHS[band].map((width) => [`${width} MHz`, String(width)]))),
    powerValues: { "AP-Group": "24", Full: "25", "-3dB": "22", "-6dB": "19", Min: "8" },
    radio: bands.map((band) => ({
      [ORB_BAND_NAMES[band]]: [
        { "N/A": [{ Auto: CHANNELS[band] }, ...WIDTHS[band].map((width) => ({ [width]: CHANNELS[band] }))] },
        { "Compatibility Mode": widthsUpTo(band, 80) },
        { "Interoperability Mode": widthsUpTo(band, 160) },
        { "Performance Mode": widthsUpTo(band, 320) },
      ],
    })),
    wireless: { wifi7: isOrbWifi7(model), encryptionTypes: byBand(() => ["wpa23-mixed", "wpa3"]) },
  };
}

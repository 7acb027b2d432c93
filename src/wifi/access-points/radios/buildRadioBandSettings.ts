/*
 * Builds the shared band settings for every family but `ORB` from the stored current and pending
 * blocks. The exported entry picks a builder by family; each builder merges its two blocks by
 * precedence, settles the country and then builds its bands. One kind of block is nested by band
 * and then setting, the other by setting and then band, and both meet in `describeBand`, which
 * adds the names. The source is only read, never changed.
 */
import { type BandKey, type BandMetadata, findOption, type Option } from "../../site/AccessPointMetadata";
import { isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import type { BandRadioSettings, RadioBandSettings } from "./RadioBandSettings";
import type { RadioTemplate, TarnelBand, TarnelRadioSettings } from "./RadioTemplate";

/** Cards show what the access point runs with. An editor starts from what is staged, or its save would put that back. */
type Precedence = "current" | "staged";

type Stored = string | number | undefined;

const asText = (value: Stored) => String(value ?? "");
/**
 * 0, "0" and "auto" in any case are automatic. A missing channel is not: it becomes an empty text.
 */
const isAutomatic = (channel: Stored) => ["0", "auto"].includes(asText(channel).toLowerCase());

/**
 * The block spread last wins, and the other only fills in keys that it lacks. The merge is
 * shallow: a key brings its whole nested object, so two versions of `band5` are not combined field
 * by field.
 */
function merge<Settings extends object>(current: Settings | undefined, pending: Settings | undefined, precedence: Precedence) {
  return (precedence === "staged" ? { ...current, ...pending } : { ...pending, ...current }) as Partial<Settings>;
}

/**
 * Configured 0 with 36 shown gives "Auto (36)", 0 with nothing shown gives "Auto", and 44 with 44
 * gives "44". When both are missing the label is empty.
 */
function channelLabel(configured: Stored, shown: Stored) {
  const channel = asText(shown).toLowerCase();
  if (!isAutomatic(configured) && !isAutomatic(channel)) return channel;
  return channel && !isAutomatic(channel) ? `Auto (${channel})` : "Auto";
}

/** Mode, width and power with the names that the model's tables have for them. */
function describeBand({ wirelessMode, channelWidth, transmitPower }: TarnelBand, tables: BandMetadata | undefined, countryCode: string) {
  // The bandwidth table is keyed by wireless mode, so the same width can have another name, or
  // none, under another mode.
  const width = findOption(tables?.available_bandwidths?.[asText(wirelessMode)], channelWidth);
  const preset = findOption(tables?.available_transmit_power?.[countryCode]?.STANDARD, transmitPower);
  const power = asText(transmitPower);
  // The table's own width value is preferred, so that it matches the options of a select. A power
  // of 17 without a preset reads "Custom - 17 dBm", while a missing power gives an empty label
  // because `power &&` stops there.
  return {
    channelWidth: asText(width?.requestValue ?? channelWidth),
    channelWidthLabel: width?.displayName ?? "",
    transmitPower: power,
    transmitPowerLabel: preset?.displayName ?? (power && `Custom - ${power} dBm`),
    wirelessMode,
    wirelessModeLabel: findOption(tables?.available_wirelessmodes, wirelessMode)?.displayName ?? "",
  };
}

/**
 * Both ends of the range are included, hence the `+ 1`: MIN 8 and MAX 10 give three options, 10, 9
 * and 8. A model without a range for the country gets an empty list.
 */
function customPowers(tables: BandMetadata | undefined, countryCode: string): Option[] {
  const range = tables?.custom_transmit_power?.[countryCode]?.STANDARD;
  if (!range) return [];
  return Array.from({ length: range.MAX - range.MIN + 1 }, (_, step) => ({
    displayName: `${range.MAX - step} dBm`,
    requestValue: String(range.MAX - step),
  }));
}

/**
 * AX7 and AXMIXED use the `Ax` blocks where there are any and fall back to `Ax7`. Any family not
 * named here, also a missing one, reads the `Qva` blocks.
 */
function tarnelBlocks(source: RadioTemplate): [current?: TarnelRadioSettings, pending?: TarnelRadioSettings] {
  switch (source.deviceFamily) {
    case WirelessFamily.AX:
      return [source.currentSettingsAx, source.pendingSettingsAx];
    case WirelessFamily.AX7:
    case WirelessFamily.AXMIXED:
      return [source.currentSettingsAx ?? source.currentSettingsAx7, source.pendingSettingsAx ?? source.pendingSettingsAx7];
    default:
      return [source.currentSettingsQva, source.pendingSettingsQva];
  }
}

export function buildTarnelRadioBandSettings(source: RadioTemplate, country = "US", precedence: Precedence = "current"): RadioBandSettings {
  const [current, pending] = tarnelBlocks(source);
  const settings = merge(current, pending, precedence);
  // A country stored with the settings goes before the caller's. The parameter default covers only
  // undefined, so `||` is needed to turn an empty text into "US".
  const countryCode = settings.country_code ?? (country || "US");

  function buildBand(key: BandKey): BandRadioSettings | undefined {
    const band = settings[key];
    if (!band) return undefined;
    const tables = source.metadata?.[key];
    // With channel 0 or none, the label is built from the channel in actual use, otherwise from
    // the configured one.
    const isChosen = Boolean(band.channel) && asText(band.channel) !== "0";
    // `...band` must come first: the fields after it replace the stored numbers with texts, while
    // `dfs` and `psc` pass through.
    return {
      ...band,
      ...describeBand(band, tables, countryCode),
      channel: asText(band.channel),
      channelActual: band.channelActual?.toString(),
      channelLabel: channelLabel(band.channel, isChosen ? band.channel : band.channelActual),
      customTransmitPower: customPowers(tables, countryCode),
    };
  }

  // The `band6` key exists only if the access point has such settings. An empty pending block
  // still counts as pending, but a pending block alone does not make `hasTemplate` true.
  return {
    band24: buildBand("band24"),
    band5: buildBand("band5"),
    ...(settings.band6 && { band6: buildBand("band6") }),
    countryCode,
    enableLED: settings.enableLED ?? false,
    fastRoamingEnabled: settings.fastRoamingEnabled ?? false,
    hasDFS: settings.band5?.dfs,
    hasPSC: settings.band6?.psc,
    hasPendingSettings: Boolean(pending),
    hasTemplate: Boolean(source.currentSettingsAx || source.currentSettingsAx7 || source.currentSettingsQva),
  };
}

function buildBrevikRadioBandSettings(source: RadioTemplate, country: string | undefined, precedence: Precedence): RadioBandSettings {
  const ending = source.deviceFamily === WirelessFamily.LA ? "BrvLa" : "BrvLkLx";
  const pending = source[`pendingSettings${ending}`];
  const settings = merge(source[`currentSettings${ending}`], pending, precedence);
  const countryCode = settings.country_code ?? (country || "US");

  function buildBand(key: "band24" | "band5"): BandRadioSettings {
    // Here the setting comes before the band, so each value is fetched from its own small record,
    // and any of these records may be missing.
    const channel = settings.channel?.[key];
    const actual = settings.channel_actual?.[key];
    const band = {
      wirelessMode: settings.wireless_mode?.[key]?.toString(),
      channelWidth: settings.channel_width?.[key],
      transmitPower: settings.transmit_power?.[key],
    };
    // "auto" is stored as "0", the automatic value that the other families use too. An actual
    // channel of "auto" names no real channel and is dropped.
    return {
      ...describeBand(band, source.metadata?.[key], countryCode),
      channel: isAutomatic(channel) ? "0" : asText(channel),
      channelActual: actual === "auto" ? undefined : actual?.toString(),
      channelLabel: channelLabel(channel, channel || actual),
    };
  }

  // This kind has no 6 GHz band and leaves out the LED and PSC fields. `dfs` is a text here, and
  // only "on" counts as true.
  return {
    band24: buildBand("band24"),
    band5: buildBand("band5"),
    countryCode,
    fastRoamingEnabled: settings.fastRoamingEnabled ?? false,
    hasDFS: settings.dfs === "on",
    hasPendingSettings: Boolean(pending),
    hasTemplate: Boolean(source.currentSettingsBrvLa || source.currentSettingsBrvLkLx),
  };
}

/** For a radio template or an access point of any family but `ORB`. */
export function buildRadioBandSettings(source: RadioTemplate, country?: string, precedence: Precedence = "current"): RadioBandSettings {
  // Both builders take the same arguments in the same order, and each applies its own "US"
  // fallback, so `country` can be passed on undefined.
  const build = isBrevikFamily(source.deviceFamily) ? buildBrevikRadioBandSettings : buildTarnelRadioBandSettings;
  return build(source, country, precedence);
}

/*
 * Turns the controller's report on one `ORB` access point into the band settings that all families
 * share. The exported function copies the device fields and assigns each radio to a band, and
 * `buildBand` converts its values to texts and looks up their names in the model's tables.
 */
import { type BandKey, type BandMetadata, findOption } from "../../site/AccessPointMetadata";
import type { OrbAccessPoint } from "../../site/WirelessAccessPoint";
import type { OrbRadio } from "./OrbRadioTemplate";
import type { BandRadioSettings, RadioBandSettings } from "./RadioBandSettings";

// The controller spells a band in several ways ("5GHz", "5g"); all begin with its frequency.
const BAND_BY_DIGIT: Record<string, BandKey | undefined> = { 2: "band24", 5: "band5", 6: "band6" };

/**
 * A `channelSelected` of "0" with "36" in use reads "Auto (36)", or just "Auto" while the used
 * channel is unknown. A missing channel becomes an empty text, which does not count as automatic.
 */
function buildBand(radio: OrbRadio, tables: BandMetadata | undefined): BandRadioSettings {
  const channel = String(radio.channelSelected ?? "");
  const isAutomatic = channel === "0";
  const automaticLabel = radio.channelUsed ? `Auto (${radio.channelUsed})` : "Auto";
  return {
    channel,
    channelActual: isAutomatic ? radio.channelUsed : channel,
    channelLabel: isAutomatic ? automaticLabel : channel,
    channelWidth: String(radio.channelization ?? ""),
    channelWidthLabel: findOption(tables?.orb_channelization?.default, radio.channelization)?.displayName,
    enabled: Boolean(radio.enabled),
    transmitPower: String(radio.txPower ?? ""),
    transmitPowerLabel: findOption(tables?.orb_power, radio.txPower)?.displayName ?? "",
    wirelessMode: radio.radioType,
    wirelessModeLabel: radio.ieeeRadioType === "802.11be" ? "802.11 BE" : "802.11 AX",
  };
}

export function buildOrbRadioBandSettings(
  { currentSettingsOrb = {}, metadata }: Pick<OrbAccessPoint, "currentSettingsOrb" | "metadata">,
  countryCode?: string,
): RadioBandSettings {
  const { id, ip, mac, model, role, enableLED, radio: radios } = currentSettingsOrb;
  // Without radios the result is empty, so `hasTemplate` is not set either.
  if (!Array.isArray(radios) || radios.length === 0) return {};

  const settings: RadioBandSettings = { countryCode, id, ip, mac, model, role, enableLED, hasTemplate: true };
  for (const radio of radios) {
    // "5GHz" gives "5" and thus `band5`. A radio with a missing or unknown band is skipped, and a
    // second radio of the same band replaces the first.
    const key = BAND_BY_DIGIT[radio.radioBand?.charAt(0) ?? ""];
    if (key) settings[key] = buildBand(radio, metadata[key]);
  }
  return settings;
}

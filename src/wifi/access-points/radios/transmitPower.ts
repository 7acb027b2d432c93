/*
 * Turns a transmit power into what the user sees: the options of the power select, those of a
 * second select for custom values, and the text of the read-only card. Editor and card start from
 * the same presets, and a power that is not among them counts as custom. Orb items have a preset
 * list of their own, other items one for each country.
 */
import { type BandKey, findOption, including, type Option } from "../../site/AccessPointMetadata";
import { isAxFamily } from "../../site/WirelessFamily";
import { type AccessPointItem, isOrb } from "../AccessPointItem";

function presetPowers(item: AccessPointItem, band: BandKey): Option[] {
  const tables = item.metadata[band];
  if (isOrb(item)) return tables?.orb_power ?? [];
  const byCountry = tables?.available_transmit_power;
  // A country without a table of its own gets the US presets.
  return (byCountry?.[item.currentSettings.countryCode || "US"] ?? byCountry?.US)?.STANDARD ?? [];
}

/**
 * "Full" with the value "25" becomes "Full - 25 dBm"; a name that already mentions dB stays as it
 * is.
 */
const withLevel = (option: Option): Option =>
  /db/i.test(option.displayName) ? option : { ...option, displayName: `${option.displayName} - ${option.requestValue} dBm` };

/** `customTransmitPowerOptions` is there while a second select has to offer them. */
export function getTransmitOptions(item: AccessPointItem, band: BandKey, power: string) {
  const presets = presetPowers(item, band);
  // Whether the power is a preset can't be told while the model's presets are unread.
  if (isOrb(item) && presets.length === 0) {
    const current = power ? [{ displayName: `${power} dBm`, requestValue: power }] : [];
    return { transmitPowers: current, isCustomTransmitPower: false };
  }
  // An empty power is not custom, so it opens no second select.
  const isCustomTransmitPower = Boolean(power) && !findOption(presets, power);
  const canCustomize = isAxFamily(item.deviceFamily);
  // These run from the highest down, which is why findLast finds the lowest. With 20 to 5 and a
  // preset of 5, "Custom" starts at 6.
  const customPowers = item.currentSettings[band]?.customTransmitPower ?? [];
  // With the value of a preset, "Custom" could not be chosen.
  const lowest = customPowers.findLast(({ requestValue }) => !findOption(presets, requestValue))?.requestValue ?? "";
  const custom = { displayName: "Custom", requestValue: isCustomTransmitPower ? power : lowest };

  // Other families than AX still show "Custom" for a stored power outside the presets, but get no
  // second select to alter it.
  return {
    transmitPowers: [...(isOrb(item) ? presets.map(withLevel) : presets), ...(canCustomize || isCustomTransmitPower ? [custom] : [])],
    isCustomTransmitPower,
    customTransmitPowerOptions: canCustomize && isCustomTransmitPower ? including(customPowers, power, `${power} dBm`) : undefined,
  };
}

type PowerLabel = { currentTransmitPower: string; availableTransmitPowers: Option[]; includeValueForCustom?: boolean; isORB?: boolean };

export function formatTransmitPowerLabel({
  currentTransmitPower: power,
  availableTransmitPowers,
  includeValueForCustom,
  isORB,
}: PowerLabel) {
  if (isORB && availableTransmitPowers.length === 0) return `${power} dBm`;
  const preset = findOption(availableTransmitPowers, power);
  const name = preset ? preset.displayName || power : "Custom";
  // Only the first word of the name goes before the value, so "High power" at 23 reads "High - 23
  // dBm". An Orb preset keeps its full name without a value.
  return includeValueForCustom && !(preset && isORB) ? `${name.split(" ")[0]} - ${power} dBm` : name;
}

/** The text of the read-only card. */
export function transmitPowerDisplay(item: AccessPointItem, band: BandKey): string {
  const { transmitPower, transmitPowerLabel = "" } = item.currentSettings[band] ?? {};
  if (!transmitPower) return transmitPowerLabel;
  return formatTransmitPowerLabel({
    currentTransmitPower: transmitPower,
    availableTransmitPowers: presetPowers(item, band),
    includeValueForCustom: true,
    isORB: isOrb(item),
  });
}

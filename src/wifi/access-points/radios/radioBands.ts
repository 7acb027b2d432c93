/*
 * Works out what the radio selects of an access point may offer and whether the values in them are
 * allowed. For each band from editableBands, getBandOptions joins the option lists with the values
 * now in the form and those from when editing began, and isBandValid judges the result. Orb items
 * and other models keep their lists in different places, so orbLists and modelLists first bring
 * both to the same three lists.
 */
import { type BandKey, findOption, including, type Option } from "../../site/AccessPointMetadata";
import { type AccessPointItem, isOrb } from "../AccessPointItem";
import type { BandValues, RadioValues } from "../AccessPointsFormValues";
import { getTransmitOptions } from "./transmitPower";

/**
 * The order is part of the contract: a band's position is also its index in the controller's radio
 * list, so band5 reads radio[1]. Keep band6 last, because it is the one that gets left out.
 */
export const RADIO_BANDS = ["band24", "band5", "band6"] as const;
export const bandLabels: Record<BandKey, string> = { band24: "2.4GHz", band5: "5GHz", band6: "6GHz" };

/**
 * A band missing from both the form and the opened values thus compares as unchanged.
 */
const UNSET: BandValues = { channel: "", channelWidth: "", wirelessMode: "", transmitPower: "" };

/**
 * The values and the opened values must belong to the same access point as radioItem, since they
 * are compared field by field.
 */
export type RadioState = {
  radioItem: AccessPointItem;
  channelOptimizationMode: string;
  values: RadioValues;
  /** The values with which editing began. */
  opened: RadioValues;
};

export type BandOptions = ReturnType<typeof getBandOptions>;

/** Follows the stored band operation mode, not the one in the form. */
export function hasWifi7({ currentSettingsOrb: { bandSetting, radio } = {}, metadata }: AccessPointItem) {
  // A radio list with fewer than three entries rules Wi-Fi 7 out, but a missing list does not: the
  // metadata then decides alone.
  return bandSetting !== "Dual" && !(radio && radio.length < RADIO_BANDS.length) && Boolean(metadata.wireless?.wifi7);
}

export const editableBands = (item: AccessPointItem): BandKey[] => RADIO_BANDS.filter((band) => band !== "band6" || hasWifi7(item));

/**
 * The mode is limited to the current one. Widths of band24 ignore the optimization mode, those of
 * the other bands follow it, and the channels follow the width now in the form, so an unlisted
 * width has none.
 */
function orbLists({ radioItem, channelOptimizationMode }: RadioState, band: BandKey, { channelWidth }: BandValues) {
  const current = radioItem.currentSettings[band];
  return {
    wirelessModes: current ? [{ displayName: current.wirelessModeLabel, requestValue: current.wirelessMode ?? "" }] : [],
    bandwidths: radioItem.metadata[band]?.orb_channelization?.[band === "band24" ? "default" : channelOptimizationMode] ?? [],
    channels: radioItem.currentSettingsOrb?.radio?.[RADIO_BANDS.indexOf(band)]?.availableChannels?.[channelWidth] ?? [],
  };
}

function modelLists({ radioItem, values: { hasDFS, hasPSC } }: RadioState, band: BandKey, { wirelessMode, channelWidth }: BandValues) {
  const tables = radioItem.metadata[band];
  // An empty country code falls back to US as well, hence || and not ??.
  const country = radioItem.currentSettings.countryCode || "US";
  const channelsAt = (width: string | number, list: "STANDARD" | "DFS" | "PSC") =>
    tables?.available_channels?.[width]?.[country]?.[list] ?? [];
  // The DFS and PSC lists take the place of the standard one.
  const list = ({ band24: "STANDARD", band5: hasDFS ? "DFS" : "STANDARD", band6: hasPSC ? "PSC" : "STANDARD" } as const)[band];

  // Keeps a width only if a channel can go with it. On band5 the DFS switch decides which list
  // counts, so a width may go when the switch is turned; elsewhere the standard channels are
  // enough to keep it.
  function hasChannels({ requestValue: width }: Option) {
    if (band === "band5") return channelsAt(width, list).length > 0;
    return channelsAt(width, "STANDARD").length > 0 || (hasDFS && channelsAt(width, "DFS").length > 0);
  }

  return {
    wirelessModes: tables?.available_wirelessmodes ?? [],
    bandwidths: (tables?.available_bandwidths?.[wirelessMode] ?? []).filter(hasChannels),
    channels: channelsAt(channelWidth, list),
  };
}

/**
 * The options of one radio's selects. A stored value that the lists lack is offered too, a width or channel until a setting
 * that it depends on is changed: opening the editor must not move an access point to another channel.
 */
export function getBandOptions(state: RadioState, band: BandKey) {
  const { radioItem, values, opened } = state;
  const now = { ...UNSET, ...values[band] };
  const before = { ...UNSET, ...opened[band] };
  const lists = (isOrb(radioItem) ? orbLists : modelLists)(state, band, now);

  const listSwitch = band === "band6" ? "hasPSC" : "hasDFS";
  // The stored width stays on offer while the mode and the band's own list switch are as they were
  // opened. On band24 the switch plays no part, as its channel list is the standard one either
  // way.
  const keepsWidth = now.wirelessMode === before.wirelessMode && (band === "band24" || values[listSwitch] === opened[listSwitch]);
  // Builds on keepsWidth, so a change of mode or switch withdraws the stored channel too. If 165
  // is stored but unlisted, going from width 20 to 40 leaves only the listed channels.
  const keepsChannel = keepsWidth && now.channelWidth === before.channelWidth;
  // The default list may still name a width that the list of the current mode leaves out.
  const storedWidthName = findOption(radioItem.metadata[band]?.orb_channelization?.default, before.channelWidth)?.displayName;

  return {
    band,
    values: now,
    isAsOpened: keepsChannel,
    wirelessModes: including(lists.wirelessModes, before.wirelessMode),
    bandwidths: keepsWidth ? including(lists.bandwidths, before.channelWidth, storedWidthName) : lists.bandwidths,
    channels: keepsChannel ? including(lists.channels, before.channel) : lists.channels,
    ...getTransmitOptions(radioItem, band, now.transmitPower),
  };
}

/** An empty value passes: the stored one is then sent back. */
export const isAmong = (options: Option[], value: string) => !value || Boolean(findOption(options, value));

/**
 * Expects the result of getBandOptions, where stored values have already been added, so that an
 * untouched band with an unlisted channel passes. The power is tested only while the second select
 * exists.
 */
export function isBandValid({ values, wirelessModes, bandwidths, channels, customTransmitPowerOptions }: BandOptions) {
  return (
    isAmong(wirelessModes, values.wirelessMode) &&
    isAmong(bandwidths, values.channelWidth) &&
    isAmong(channels, values.channel) &&
    (!customTransmitPowerOptions || isAmong(customTransmitPowerOptions, values.transmitPower))
  );
}

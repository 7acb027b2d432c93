import type { BandKey } from "../site/AccessPointMetadata";
import type { WirelessFamily } from "../site/WirelessFamily";
import type { SurveyBand } from "../site-survey/siteSurvey.slice";
import { type AccessPointItem, isOrb, nameOf } from "./AccessPointItem";
import { buildRadioBandSettings } from "./radios/buildRadioBandSettings";
import type { OrbRadioTemplate } from "./radios/OrbRadioTemplate";
import type { BandRadioSettings } from "./radios/RadioBandSettings";

export type BandValues = Record<"channel" | "channelWidth" | "wirelessMode" | "transmitPower", string>;

export type RadioValues = Partial<Record<BandKey, BandValues>> & Record<"enableLED" | "fastRoamingEnabled" | "hasDFS" | "hasPSC", boolean>;

/** What can be edited of one access point, and no more: the form copies all its values at every key. */
export type AccessPointDraft = {
  deviceId: string;
  deviceName: string;
  currentSettings: RadioValues;
  currentSettingsOrb: Pick<OrbRadioTemplate, "bandSetting" | "poeMode">;
};

export type AccessPointsFormValues = {
  /** The access points of the family as they were when editing began. Find an entry by its `deviceId`. */
  data: AccessPointDraft[];
  radioToggle: SurveyBand;
  deviceFamily: WirelessFamily;
  orbOptimizationMode: string;
  filter: string;
};

const bandValues = ({ channel, channelWidth, wirelessMode = "", transmitPower }: BandRadioSettings): BandValues => ({
  channel,
  channelWidth,
  wirelessMode,
  transmitPower,
});

/** Starts from what is staged, or a save would put it back. */
export function toDraft(item: AccessPointItem): AccessPointDraft {
  const settings = isOrb(item) ? item.currentSettings : buildRadioBandSettings(item, item.currentSettings.countryCode, "staged");
  const { band24, band5, band6, enableLED = false, fastRoamingEnabled = false, hasDFS = false, hasPSC = false } = settings;
  const { bandSetting, poeMode } = item.currentSettingsOrb ?? {};
  return {
    deviceId: item.deviceId,
    deviceName: nameOf(item),
    currentSettings: {
      ...(band24 && { band24: bandValues(band24) }),
      ...(band5 && { band5: bandValues(band5) }),
      ...(band6 && { band6: bandValues(band6) }),
      enableLED,
      fastRoamingEnabled,
      hasDFS,
      hasPSC,
    },
    currentSettingsOrb: { ...(bandSetting && { bandSetting }), ...(poeMode && { poeMode }) },
  };
}

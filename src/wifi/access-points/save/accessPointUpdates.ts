import { isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import { isController, isEditable } from "../AccessPointItem";
import type { BandValues } from "../AccessPointsFormValues";
import type { BrevikRadioSettings, TarnelBand, TarnelRadioSettings } from "../radios/RadioTemplate";
import { RADIO_BANDS } from "../radios/radioBands";
import type { AccessPointEdit } from "./AccessPointEdit";

type Edit = Pick<AccessPointEdit, "item" | "draft">;

export type RadioTemplateUpdate = (TarnelRadioSettings | BrevikRadioSettings) & {
  cloudRadioTemplateId?: string;
  hasPendingSettings?: boolean;
};
export type OrbApSettingsUpdate = ReturnType<typeof buildOrbApSettingsUpdate>;

const ORB_RADIO_TYPES = { band24: "11ng", band5: "11na", band6: "6g" };

const toInteger = (value: string | number | undefined) => Number.parseInt(String(value), 10) || 0;

/** A select is empty when the model's tables lack the stored value, which then goes back as it came. */
const chosenValues = (band?: BandValues): Partial<BandValues> =>
  Object.fromEntries(Object.entries(band ?? {}).filter(([, value]) => value));

const hasValues = (band?: BandValues) => Object.values(band ?? {}).some(Boolean);

function tarnelBand(stored: TarnelBand | undefined, edited: BandValues | undefined): TarnelBand {
  const band = { ...stored, ...chosenValues(edited) };
  return { ...band, channel: toInteger(band.channel), transmitPower: toInteger(band.transmitPower) };
}

const withoutDfs = ({ dfs: _, ...band }: TarnelBand): TarnelBand => band;

function axUpdate({ item, draft: { currentSettings: form } }: Edit): RadioTemplateUpdate {
  const stored = { ...item.currentSettingsAx, ...item.currentSettingsAx7, ...item.pendingSettingsAx, ...item.pendingSettingsAx7 };
  const has6GHz =
    item.deviceFamily === WirelessFamily.AX7 || (item.deviceFamily === WirelessFamily.AXMIXED && item.metadata.wireless?.wifi7);
  const band6 = has6GHz ? { ...tarnelBand(stored.band6, form.band6), psc: form.hasPSC } : stored.band6;
  return {
    ...stored,
    hasPendingSettings: Boolean(item.pendingSettingsAx && item.pendingSettingsAx7),
    band24: withoutDfs(tarnelBand(stored.band24, form.band24)),
    band5: { ...tarnelBand(stored.band5, form.band5), dfs: form.hasDFS },
    band6: band6 && withoutDfs(band6),
    enableLED: form.enableLED,
  };
}

function qvaUpdate({ item, draft: { currentSettings: form } }: Edit): RadioTemplateUpdate {
  const stored = { ...item.currentSettingsQva, ...item.pendingSettingsQva };
  return {
    ...stored,
    hasPendingSettings: Boolean(item.pendingSettingsQva),
    band24: tarnelBand(stored.band24, form.band24),
    band5: tarnelBand(stored.band5, form.band5),
  };
}

function brevikUpdate({ item, draft: { currentSettings: form } }: Edit): RadioTemplateUpdate {
  const stored = {
    ...item.currentSettingsBrvLa,
    ...item.currentSettingsBrvLkLx,
    ...item.pendingSettingsBrvLa,
    ...item.pendingSettingsBrvLkLx,
  };

  function byBand(field: keyof BandValues, before: BrevikRadioSettings["channel"]) {
    const valueAt = (band: "band24" | "band5") => {
      const value = form[band]?.[field];
      if (!value || value === String(before?.[band])) return before?.[band];
      return field === "channel" && value === "0" ? "auto" : value;
    };
    return { band24: valueAt("band24"), band5: valueAt("band5") };
  }

  // `channel_actual` is the access point's to report.
  return {
    ...stored,
    channel: byBand("channel", stored.channel),
    channel_width: byBand("channelWidth", stored.channel_width),
    transmit_power: byBand("transmitPower", stored.transmit_power),
    wireless_mode: byBand("wirelessMode", stored.wireless_mode),
  };
}

/** The whole radio template of an access point of any family but `ORB`. Staged blocks win over current ones. */
export function buildRadioTemplateUpdate(edit: Edit): RadioTemplateUpdate {
  const { deviceFamily, cloudRadioTemplateId } = edit.item;
  const tarnelUpdate = deviceFamily === WirelessFamily.QVA ? qvaUpdate : axUpdate;
  const settings = (isBrevikFamily(deviceFamily) ? brevikUpdate : tarnelUpdate)(edit);
  return { ...settings, cloudRadioTemplateId, fastRoamingEnabled: edit.draft.currentSettings.fastRoamingEnabled };
}

function orbAccessPoint({ item, draft }: Edit) {
  const form = draft.currentSettings;
  return {
    id: toInteger(item.currentSettingsOrb?.id),
    mac: item.macAddress,
    name: draft.deviceName,
    enableLED: form.enableLED,
    ...draft.currentSettingsOrb,
    radios: RADIO_BANDS.filter((band) => band !== "band6" || hasValues(form.band6)).map((band, index) => {
      const stored = item.currentSettingsOrb?.radio?.[index];
      const power = form[band]?.transmitPower;
      return {
        channel: toInteger(form[band]?.channel),
        radioType: ORB_RADIO_TYPES[band],
        channelization: form[band]?.channelWidth || undefined,
        txPower: stored?.hasDefaultPower && power === stored.txPower ? "*" : toInteger(power),
        // Off would switch the radio's networks off, so a state that the controller doesn't report isn't sent.
        vapEnabled: stored?.vapEnabled,
      };
    }),
  };
}

/** One request to the controller for its whole group. */
export function buildOrbApSettingsUpdate(edits: Edit[]) {
  return {
    deviceId: edits.find(({ item }) => item.currentSettingsOrb?.role === "master" || isController(item))?.item.deviceId ?? "",
    aps: edits.filter(({ item }) => isEditable(item) && !item.isDedicatedMaster).map(orbAccessPoint),
  };
}

/*
 * Builds the bodies of the save requests from edits, each of which holds an access point as last
 * read, the draft and the values before the user's changes. For a radio template, a builder chosen
 * by family lays staged blocks over current ones and then adds only the changed fields, so that
 * untouched values go back as stored. For a controller, the editable access points of the group
 * are gathered into one body that takes its names and radio values from the draft.
 */
import { getChangedValues } from "~/ui/form/changedValues";
import { isBrevikFamily, WirelessFamily } from "../../site/WirelessFamily";
import { isController, isEditable } from "../AccessPointItem";
import type { BandValues } from "../AccessPointsFormValues";
import type { BrevikRadioSettings, TarnelBand, TarnelRadioSettings } from "../radios/RadioTemplate";
import { RADIO_BANDS } from "../radios/radioBands";
import type { AccessPointEdit } from "./AccessPointEdit";

export type RadioTemplateUpdate = (TarnelRadioSettings | BrevikRadioSettings) & {
  cloudRadioTemplateId?: string;
  hasPendingSettings?: boolean;
};
export type OrbApSettingsUpdate = ReturnType<typeof buildOrbApSettingsUpdate>;

/**
 * applyOrbSettings pairs radios by these same strings when it edits the cached report.
 */
const ORB_RADIO_TYPES = { band24: "11ng", band5: "11na", band6: "6g" };

/**
 * Empty text gives undefined, which JSON leaves out, and not 0, which as a channel would mean
 * automatic. "44" gives 44, and text that doesn't start with a number gives 0.
 */
const toInteger = (value: string | number = "") => (value === "" ? undefined : Number.parseInt(String(value), 10) || 0);

/** A setting that newer firmware has given a word stays one. */
const toNumber = (value?: string | number) => (Number.isNaN(Number(value)) ? value : toInteger(value));

/** The rest goes back as it came. */
const changesOf = ({ draft, opened }: AccessPointEdit) => getChangedValues(draft.currentSettings, opened.currentSettings);

/**
 * The automatic channel counts as a value, since "0" is a non-empty string; a band of empty
 * strings counts as absent.
 */
const hasValues = (band?: BandValues) => Object.values(band ?? {}).some(Boolean);

/**
 * Lays the changes over the stored band and makes numbers of the form's text: a stored channel 6
 * with a change to "11" gives 11. A changed width stays text.
 */
function tarnelBand(stored: TarnelBand | undefined, changed: Partial<BandValues> | undefined): TarnelBand {
  const band = { ...stored, ...changed };
  return { ...band, channel: toNumber(band.channel), transmitPower: toNumber(band.transmitPower) };
}

/**
 * For the bands that are sent without a DFS setting, band24 and band6.
 */
const withoutDfs = ({ dfs: _, ...band }: TarnelBand): TarnelBand => band;

function axUpdate(edit: AccessPointEdit): RadioTemplateUpdate {
  const { item } = edit;
  const changed = changesOf(edit);
  // Staged bands replace current ones whole, field by field merging does not happen here. A band
  // that is not staged stays as it is now, and an absent block adds nothing.
  const stored = { ...item.currentSettingsAx, ...item.currentSettingsAx7, ...item.pendingSettingsAx, ...item.pendingSettingsAx7 };
  // Without 6GHz support a stored band6 still goes back, but without the user's changes to it.
  const has6GHz =
    item.deviceFamily === WirelessFamily.AX7 || (item.deviceFamily === WirelessFamily.AXMIXED && item.metadata.wireless?.wifi7);
  // A switch that was turned off is false and must win over a stored true, hence ?? and not ||.
  const psc = changed.hasPSC ?? stored.band6?.psc;
  const band6 = has6GHz && stored.band6 ? { ...tarnelBand(stored.band6, changed.band6), psc } : stored.band6;
  return {
    ...stored,
    hasPendingSettings: Boolean(item.pendingSettingsAx && item.pendingSettingsAx7),
    band24: withoutDfs(tarnelBand(stored.band24, changed.band24)),
    band5: { ...tarnelBand(stored.band5, changed.band5), dfs: changed.hasDFS ?? stored.band5?.dfs },
    band6: band6 && withoutDfs(band6),
    enableLED: changed.enableLED ?? stored.enableLED,
  };
}

/**
 * The same merge with one block of each kind. A stored dfs stays inside its band, since no DFS
 * change is applied here.
 */
function qvaUpdate(edit: AccessPointEdit): RadioTemplateUpdate {
  const { item } = edit;
  const changed = changesOf(edit);
  const stored = { ...item.currentSettingsQva, ...item.pendingSettingsQva };
  return {
    ...stored,
    hasPendingSettings: Boolean(item.pendingSettingsQva),
    band24: tarnelBand(stored.band24, changed.band24),
    band5: tarnelBand(stored.band5, changed.band5),
  };
}

function brevikUpdate(edit: AccessPointEdit): RadioTemplateUpdate {
  const { item } = edit;
  const changed = changesOf(edit);
  // Brevik blocks are keyed by setting, so a staged `channel` replaces the current channels of
  // both bands together.
  const stored = {
    ...item.currentSettingsBrvLa,
    ...item.currentSettingsBrvLkLx,
    ...item.pendingSettingsBrvLa,
    ...item.pendingSettingsBrvLkLx,
  };

  // Turns the form's order of band and setting around: a change in band5.channel ends up in
  // channel.band5. A band without a change keeps its stored value.
  function byBand(field: keyof BandValues, before: BrevikRadioSettings["channel"]) {
    const valueAt = (band: "band24" | "band5") => {
      const value = changed[band]?.[field];
      // Only for a channel does "0" mean automatic. A stored "auto" that nobody touched comes
      // through the fallback.
      return field === "channel" && value === "0" ? "auto" : (value ?? before?.[band]);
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
export function buildRadioTemplateUpdate(edit: AccessPointEdit): RadioTemplateUpdate {
  const { deviceFamily, cloudRadioTemplateId } = edit.item;
  const tarnelUpdate = deviceFamily === WirelessFamily.QVA ? qvaUpdate : axUpdate;
  const settings = (isBrevikFamily(deviceFamily) ? brevikUpdate : tarnelUpdate)(edit);
  // Applies to each family, so it is added after the builder has run; a deliberate false must
  // survive.
  const fastRoamingEnabled = changesOf(edit).fastRoamingEnabled ?? settings.fastRoamingEnabled;
  return { ...settings, cloudRadioTemplateId, fastRoamingEnabled };
}

function orbAccessPoint(edit: AccessPointEdit) {
  const { item, draft } = edit;
  const form = draft.currentSettings;
  // An empty name is left out, so that an unnamed access point is not renamed. The draft's own
  // controller fields, such as bandSetting, come after the fields above them and win over these.
  return {
    id: toInteger(item.currentSettingsOrb?.id) ?? 0,
    mac: item.macAddress,
    name: draft.deviceName || undefined,
    enableLED: changesOf(edit).enableLED ?? item.currentSettingsOrb?.enableLED,
    ...draft.currentSettingsOrb,
    radios: RADIO_BANDS.filter((band) => band !== "band6" || hasValues(form.band6)).map((band, index) => {
      // Position links a band to its stored radio. Dropping band6 shifts nothing, because it is
      // the last of the bands.
      const stored = item.currentSettingsOrb?.radio?.[index];
      const power = form[band]?.transmitPower;
      // An untouched default power goes back as "*", since its number would turn the default into
      // a fixed choice. Any other power is sent as a number, so "25" becomes 25.
      return {
        channel: toInteger(form[band]?.channel),
        radioType: ORB_RADIO_TYPES[band],
        channelization: form[band]?.channelWidth || undefined,
        txPower: stored?.hasDefaultPower && power === stored.txPower ? "*" : toNumber(power),
        // Off would switch the radio's networks off, so a state that the controller doesn't report isn't sent.
        vapEnabled: stored?.vapEnabled,
      };
    }),
  };
}

/** One request to the controller for its whole group. */
export function buildOrbApSettingsUpdate(edits: AccessPointEdit[]) {
  // The controller is looked for among all edits, even those that `aps` leaves out, because a
  // dedicated master has no entry of its own but still receives the request. If none is found, the
  // deviceId is empty.
  return {
    deviceId: edits.find(({ item }) => item.currentSettingsOrb?.role === "master" || isController(item))?.item.deviceId ?? "",
    aps: edits.filter(({ item }) => isEditable(item) && !item.isDedicatedMaster).map(orbAccessPoint),
  };
}

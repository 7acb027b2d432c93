import type { CastlineUnitRecord } from "~/av/units/castlineUnit";

type Range = { range?: [min: number, max: number] };

export type SubSettings = {
  crossover_type?: string;
  supported_crossover_type?: string[];
  crossover_slope?: number;
  crossover_freq?: number;
  volume_offset?: number;
};

/** Of a zone's audio receiver. */
export type ZoneSettings = {
  volume?: number;
  maxvolume?: number;
  supported_volume?: Range;
  test?: { enabled?: boolean };
  /** The muted outputs. */
  mute?: number[];
  supported_output?: number[];
  /** In ms. */
  delay?: number;
  supported_channel_volume_offset?: Range;
  sub?: SubSettings;
  center_present?: boolean;
  bass_mgmt?: boolean;
};

/** `delay` is in ms. */
export type ChannelSettings = { delay?: number; volume_offset?: number; test_enabled?: boolean };

/** `isBridgedHidden` marks the second channel of a bridged pair. */
export type AmpChannel = ChannelSettings & {
  channelId: number;
  kind: string;
  isBridgedHidden?: boolean;
  endpointId: number;
  deviceId?: string;
};

/** `freq` is in Hz, `gain` in dB. */
export type BandValues = { freq: number; q: number; gain: number };
export type AmpBand = BandValues & { biquadId: number; type?: string };

export type GenrePreset = { presetName: string; presets: AmpBand[] };

/** `deviceId` is the controller's. */
export type EndpointAddress = { deviceId: string; endpointId: number };

export const ROOM_BAND_IDS = [0, 1, 2, 3, 4, 5];
export const defaultBass: AmpBand = { biquadId: 6, type: "lowshelf", freq: 100, q: 0.7, gain: 0 };
export const defaultTreble: AmpBand = { biquadId: 7, type: "highshelf", freq: 10_000, q: 0.7, gain: 0 };

export const DEFAULT_SUCCESS = "Settings updated";
export const DEFAULT_ERROR = "Unable to update settings. Please try again.";

export type AmpZone = { audioRxId: number; groupRxId: number; type: string };

/** The types as the unit stores them, in zone order. */
export const zoneconfigOf = (unit?: CastlineUnitRecord) => (unit?.settings?.zoneconfig ?? []) as string[];

/** A zone is what stands at one position of the unit's three lists. */
export function zonesOf(unit?: CastlineUnitRecord): AmpZone[] {
  const { audio, group } = unit?.associations ?? {};
  return (audio?.rx ?? []).map((id, position) => ({
    audioRxId: Number(id),
    groupRxId: Number(group?.rx?.[position] ?? 0),
    type: zoneconfigOf(unit)[position] ?? "",
  }));
}

/** A band that was never set holds zeros, which no editor can show. */
export function bandValues(
  { freq, q, gain }: Partial<BandValues>,
  unset: Pick<BandValues, "freq" | "q"> = { freq: 1000, q: 0.5 },
): BandValues {
  return { freq: freq || unset.freq, q: q || unset.q, gain: gain ?? 0 };
}

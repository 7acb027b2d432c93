/*
 * Holds the state of each audio processor by device id: zones, their bands, sources, mixes,
 * presets and credentials. `systemToRead` and `systemToWrite` first resolve the device for the
 * caller, then return the stored object itself, so routes change it in place. `checkFields` is the
 * gate before such a change, comparing what was sent with a stored record or a sample.
 */
import type { AurixMix } from "~/audio/mixes/mixes.slice";
import { type AurixSource, defaultSource, SINE_GENERATOR, SourceType } from "~/audio/sources/source";
import type { AurixBiquad } from "~/audio/zone-dsp/biquads.slice";
import type { AurixPreset, AurixPresetDetail } from "~/audio/zone-dsp/presets.slice";
import { type AurixZone, defaultCrossover, noRoomPreset } from "~/audio/zones/zone";
import { type Call, Refusal } from "../answers";
import { ownDevice, reachableDevice } from "../records";
import { stateById, type World } from "../world";

/** What one audio processor holds. */
export type AudioSystem = {
  zones: AurixZone[];
  /** Ten bands for each zone, by its id. */
  bands: AurixBiquad[][];
  /** Bands, as "zoneId-biquadId", that can be neither read nor written. */
  deadBands: Set<string>;
  sources: AurixSource[];
  mixes: AurixMix[];
  presets: (AurixPreset & AurixPresetDetail)[];
  credentials: { username: string; password: string };
};

/**
 * Ids count from 0 and names from 1, so zone 0 is "Zone 1". The crossover is copied to keep zones
 * from sharing the default object.
 */
export function newZone(id: number): AurixZone {
  return {
    id,
    name: `Zone ${id + 1}`,
    isActive: true,
    isMono: true,
    physicalOutput: [],
    outputGain: 1,
    isMuted: false,
    turnOnVolume: -30,
    maxVolume: 0,
    delay: 0,
    source: 255,
    preset: noRoomPreset,
    eqEnabled: false,
    crossover: { ...defaultCrossover },
    compressor: { enabled: false, threshold: -20, ratio: 3, makeUp: 0, attackMs: 300, releaseMs: 500 },
  };
}

const BAND_FREQUENCIES = [32, 63, 125, 250, 500, 1000, 2000, 4000, 8000, 16_000];

/**
 * Gains go to bands by position and the rest stay at 0: [-12, -6] sets 32 Hz to -12 and 63 Hz to
 * -6.
 */
export function newBands(gains: number[] = []): AurixBiquad[] {
  return BAND_FREQUENCIES.map((frequency, biquadId) => ({
    biquadId,
    enabled: true,
    frequency,
    filter: 0,
    gain: gains[biquadId] ?? 0,
    q: 1.4,
  }));
}

/**
 * A preset calls the band's number `id` where a zone calls it `biquadId`; the rest is the same.
 */
const presetBands = (gains: number[]) => newBands(gains).map(({ biquadId, ...band }) => ({ id: biquadId, ...band }));

const mixOf = (...sourceIds: number[]) => ({
  isActive: true,
  isMono: false,
  sources: sourceIds.map((id) => ({ id, isMuted: false, gain: -6 })),
});

/**
 * Zones and `bands` must stay in step, since a zone's id is its position in `bands`. The Bar uses
 * preset 2, and its gains repeat those of "Speech", so change both together.
 */
export const audioSystemOf = stateById(
  (): AudioSystem => ({
    zones: [
      { ...newZone(0), name: "Dining room", isMono: false, physicalOutput: [0], source: 1, eqEnabled: true },
      { ...newZone(1), name: "Bar", physicalOutput: [2, 5], source: 2, eqEnabled: true, preset: 2 },
      { ...newZone(2), name: "Terrace", physicalOutput: [3], source: 1, isMuted: true },
    ],
    bands: [newBands([0, 4, 2, 0, -3, 0, 0, 3, 0, -2]), newBands([-6, -3, 0, 0, 0, 2, 4, 2]), newBands()],
    deadBands: new Set(),
    sources: [
      { ...defaultSource(0), name: "Host microphone", physicalInput: 0, preAmpGain: 32 },
      { ...defaultSource(1), name: "Music player", sourceType: SourceType.Line, physicalInput: 8, isMono: false, gain: -3 },
      { ...defaultSource(2), name: "Lounge stream", sourceType: SourceType.Castline, physicalInput: 12, isMono: false },
      { ...defaultSource(3), name: "Test tone", sourceType: SourceType.Masking, generatorType: SINE_GENERATOR, gain: -40 },
    ],
    // A zone's `source` does not say whether it names a source or a mix, so these have numbers that no source can take.
    mixes: [
      { id: 16, name: "Dinner service", ...mixOf(0, 1) },
      { id: 17, name: "Late bar", ...mixOf(1, 2) },
    ],
    presets: [
      { id: 1, name: "Ceiling speaker", type: 1, biquads: presetBands([-12, -6]) },
      { id: 2, name: "Speech", type: 2, biquads: presetBands([-6, -3, 0, 0, 0, 2, 4, 2]) },
      {
        id: 3,
        name: "Background music",
        type: 2,
        biquads: presetBands([3, 5, 2, 0, -2, -2, 0, 1, 3, 2]),
        crossover: { enabled: true, frequency: 80, slope: 1, filterType: 0 },
      },
    ],
    credentials: { username: "admin", password: "dining-room-sound" },
  }),
);

/** A read is answered from what the cloud last heard of the device. */
export const systemToRead = (call: Call, world: World) => audioSystemOf(world, ownDevice(call, world, call.req.query("deviceId")).deviceId);

/**
 * A write goes through `reachableDevice`, where a read needs only `ownDevice`.
 */
export const systemToWrite = (call: Call, world: World, deviceId: unknown) =>
  audioSystemOf(world, reachableDevice(call, world, deviceId).deviceId);

/**
 * Compares shapes, not values. A field that the model leaves undefined accepts anything, and an
 * array need only be an array, whatever its items. For a record, each stored name must be present:
 * {enabled} against {enabled, frequency} fails, because the missing frequency is undefined and not
 * a number. Extra nested names pass.
 */
const isSameKind = (given: unknown, stored: unknown): boolean => {
  if (stored === undefined) return true;
  // Null needs its own test because `typeof null` is "object", and it would otherwise reach
  // `Reflect.get`, which throws on it.
  if (given === null || typeof given !== typeof stored || Array.isArray(given) !== Array.isArray(stored)) return false;
  if (typeof given !== "object" || Array.isArray(given)) return true;
  return Object.entries(stored as object).every(([name, value]) => isSameKind(Reflect.get(given, name), value));
};

/** Takes only fields that `model` has, each of the same type; a nested record must be as whole as the model's. */
export function checkFields(fields: object, model: object) {
  // The loop runs over what was sent, so a field left out at the top level is no error. Callers
  // that need a whole record wrap it, as in { mix }, which makes it nested.
  for (const [name, value] of Object.entries(fields)) {
    if (!(name in model && isSameKind(value, Reflect.get(model, name)))) throw new Refusal(400, `The field ${name} is not valid.`);
  }
}

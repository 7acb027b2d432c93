/*
 * Works out what a zone holds from the speaker roles of its type: the settings of its audio
 * receiver, and the channels, speakers and bands beneath it. `zoneDetails` builds the latter at
 * the first request and keeps them in a map for each world, keyed by the receiver object. Later
 * calls get the same object back, so changes made by callers last.
 */
import { type AmpBand, defaultBass, defaultTreble, ROOM_BAND_IDS, type ZoneSettings } from "~/audio/networked-amplifier/ampRecords";
import { configurationOf } from "~/audio/networked-amplifier/channels/zoneConfigurations";
import type { SpeakerModel } from "~/audio/networked-amplifier/speakers/speakerModels.slice";
import { Refusal } from "../answers";
import type { CastlineSystem, Endpoint } from "../av/CastlineSystem";
import { worldState } from "../world";

type Channel = { channelId: number; kind: string; isBridgedHidden: boolean; delay: number; volume_offset: number; test_enabled: boolean };

/** What the amplifier keeps beneath a zone's audio receiver. A channel and its speaker have the same position. */
type ZoneDetails = { channels: Channel[]; speakers: SpeakerModel[]; bands: AmpBand[] };

/**
 * A missing or unknown type yields no roles, and so a zone with no channels.
 */
const rolesOf = (type?: string) => configurationOf(type)?.speakers ?? [];

/** What a zone's audio receiver holds beyond any other's. */
export const newZoneSettings = (type: string): ZoneSettings => ({
  maxvolume: 100,
  test: { enabled: false },
  mute: [],
  supported_output: rolesOf(type).map((_role, position) => position + 1),
  supported_channel_volume_offset: { range: [-20, 0] },
  sub: {
    crossover_type: "butterworth",
    supported_crossover_type: ["none", "butterworth", "linkwitz_riley"],
    crossover_slope: 24,
    crossover_freq: 80,
    volume_offset: 0,
  },
  center_present: rolesOf(type).includes("center"),
  bass_mgmt: false,
});

/**
 * A channel counts as hidden when the one before it has the same role: left, left, right gives
 * false, true, false. The bass and treble defaults are copied because bands are edited in place,
 * and a shared object would carry one zone's edit into the others.
 */
const newDetails = (roles: string[]): ZoneDetails => ({
  channels: roles.map((kind, channelId) => ({
    channelId,
    kind,
    isBridgedHidden: roles[channelId - 1] === kind,
    delay: 10,
    volume_offset: 0,
    test_enabled: false,
  })),
  speakers: roles.map(() => ({ brand: "Other", speakerName: "Generic Large" })),
  bands: [
    ...ROOM_BAND_IDS.map((biquadId) => ({ biquadId, type: "peaking", freq: 0, q: 0, gain: 0 })),
    { ...defaultBass },
    { ...defaultTreble },
  ],
});

const detailsOf = worldState(() => new Map<Endpoint, ZoneDetails>());

/** They go when the zone goes. */
export function zoneDetails(system: CastlineSystem, endpointId: unknown): ZoneDetails {
  const receiver = system.endpoint("audio_rx", endpointId);
  const unit = system.unit(receiver.unitId);
  // Zone types are matched to receivers by position within the unit: with ["2p1", "5p1sub"] the
  // second receiver is a "5p1sub".
  const type = unit.settings.zoneconfig?.[system.endpointsOf(unit, "audio_rx").indexOf(receiver)];
  if (!type) throw new Refusal(400, "The receiver is no zone of an amplifier.");
  const details = detailsOf(system.world).get(receiver) ?? newDetails(rolesOf(type));
  detailsOf(system.world).set(receiver, details);
  return details;
}

/*
 * Reads and writes a controller's audio profiles and converts between a profile and the bands that
 * are edited. storedAudioProfiles is the record that both writes go through, so that they also
 * bring its list up to date. bandsOf takes a profile's first channel apart for display; withBand
 * puts one edited band back, and relies on bandsOf handing out the profile's own objects.
 */
import { apiClient } from "~/services/apiClient";
import { readKey } from "~/services/lateReports";
import { uncachedRecord } from "~/services/storedRecord";
import { withLists } from "~/services/withLists";
import type { EqPresetBiquad } from "../../eq/EqBandFields";

/** The page edits the first channel only. */
export type AudioProfile = { id: number | string; name: string; channels: { biquads: EqPresetBiquad[] }[] };

/** `deviceId` is the controller's. */
type ProfileWrite = Omit<AudioProfile, "id"> & { deviceId: string };

const PATH = "/v1/castline/audioprofiles";

export const storedAudioProfiles = (deviceId: string) =>
  uncachedRecord(readKey(PATH, { deviceId }), async () => {
    const answer = await apiClient.get<{ profiles: AudioProfile[] }>(PATH, { params: { deviceId }, list: "profiles" });
    return answer.data.profiles.map((profile) => {
      const { channels } = withLists(profile, "channels");
      return { ...profile, channels: channels.map((channel) => withLists(channel, "biquads")) };
    });
  });

/** Answers the new profile's id. */
export function createAudioProfile({ deviceId, ...profile }: ProfileWrite) {
  const stored = storedAudioProfiles(deviceId);
  return stored.write(async () => {
    const { id } = (await apiClient.post<Pick<AudioProfile, "id">>(PATH, { deviceId, ...profile })).data;
    // Patched only after the answer, which brings the id. An entry with that id is dropped first,
    // so the profile cannot stand in the list twice.
    stored.patch((profiles) => [...profiles.filter((one) => one.id !== id), { id, ...profile }]);
    return id;
  });
}

/**
 * The id may be a number, so it is compared as text: 7 matches "7". Name and channels replace the
 * old ones whole, so a caller must pass all channels, not just the edited one.
 */
export const updateAudioProfile = ({ deviceId, profileId, ...profile }: ProfileWrite & { profileId: string }) =>
  storedAudioProfiles(deviceId).write(
    () => apiClient.put(PATH, { deviceId, profileId, ...profile }),
    (profiles) => profiles.map((one) => (String(one.id) === profileId ? { ...one, ...profile } : one)),
  );

export type PresetBands = { parametric: EqPresetBiquad[]; lowShelf: EqPresetBiquad; highShelf: EqPresetBiquad };

export const initialBands: PresetBands = {
  parametric: Array.from({ length: 8 }, () => ({ type: "allpass", freq: 0, q: 0, gain: 0 })),
  lowShelf: { type: "lowshelf", freq: 100, q: 1, gain: 0 },
  highShelf: { type: "highshelf", freq: 10_000, q: 1, gain: 0 },
};

/**
 * Both types count, since toSavedBand switches a band between them.
 */
const isParametric = ({ type }: EqPresetBiquad) => type === "peaking" || type === "allpass";

/** A shelf that the profile lacks stays as it is shown. */
export function bandsOf(profile: AudioProfile | undefined, shown: PresetBands): PresetBands {
  const biquads = profile?.channels[0]?.biquads ?? [];
  // A profile with three such bands gives three, not eight; the defaults come in only when it has
  // none.
  const parametric = biquads.filter(isParametric);
  return {
    parametric: parametric.length ? parametric : initialBands.parametric,
    lowShelf: biquads.findLast(({ type }) => type === "lowshelf") ?? shown.lowShelf,
    highShelf: biquads.findLast(({ type }) => type === "highshelf") ?? shown.highShelf,
  };
}

export const toBiquads = ({ parametric, lowShelf, highShelf }: PresetBands) => [...parametric, lowShelf, highShelf];

/** A band of zeros is saved as one that lets everything pass. */
export const toSavedBand = (band: EqPresetBiquad): EqPresetBiquad =>
  isParametric(band) ? { ...band, type: band.q || band.gain || band.freq ? "peaking" : "allpass" } : band;

/** The profile with an edited band in the place of the earlier one, which is a default if the profile lacks it. */
export function withBand(profile: AudioProfile, earlier: EqPresetBiquad, edited: EqPresetBiquad): AudioProfile {
  const [first = { biquads: [] }, ...others] = profile.channels;
  // Compares by identity, so a default or a band with merely equal values is not found and the
  // edited one is appended.
  const place = first.biquads.indexOf(earlier);
  const biquads = place < 0 ? [...first.biquads, edited] : first.biquads.with(place, edited);
  return { ...profile, channels: [{ ...first, biquads }, ...others] };
}

/**
 * Gives undefined for a usable name. Only the emptiness check trims; "Night " and "Night" are
 * different names.
 */
export function newNameComplaint(name: string, takenNames: string[]) {
  if (!name.trim()) return "Preset Name cannot be empty";
  if (takenNames.includes(name)) return "This Preset Name already exists";
}

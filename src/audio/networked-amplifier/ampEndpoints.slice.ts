/*
 * Reads and writes the receiver settings, channels and equalizer bands of an amplifier's zones
 * through the request cache. Most requests go through a stored record found by its address, and
 * `outcomeOf` turns the result into the data or error that the cache expects. Meanwhile the
 * mutations for settings, channels and bands patch the cached answers so that a change shows
 * before it is confirmed. Genre presets and input sources are plain requests without such patches.
 */
import type { FetchBaseQueryError, QueryReturnValue } from "@reduxjs/toolkit/query";
import { getCastlineEndpoint, storedEndpoint } from "~/av/endpoints/castlineEndpoint";
import { putEndpoint } from "~/av/endpoints/supported";
import { api } from "~/services/api";
import { apiClient } from "~/services/apiClient";
import { optimistically, patchAll, patchOne } from "~/services/cachePatches";
import { failureBody, failureKind, failureStatus } from "~/services/failure";
import { readKey } from "~/services/lateReports";
import { get, put } from "~/services/requests";
import { uncachedRecord } from "~/services/storedRecord";
import {
  type AmpBand,
  type AmpChannel,
  type BandValues,
  bandValues,
  type ChannelSettings,
  defaultBass,
  defaultTreble,
  type EndpointAddress,
  type GenrePreset,
  ROOM_BAND_IDS,
  type ZoneSettings,
} from "./ampRecords";

const CHANNEL = "/v1/castline/channel";
const BIQUAD = "/v1/castline/biquad";

/**
 * `getAmpToneBiquads` answers in the order of this list.
 */
const TONE_BANDS = [defaultBass, defaultTreble];

/**
 * Undefined for a room band, which the callers take to mean a peaking band without defaults of its
 * own.
 */
const toneBand = (biquadId: number) => TONE_BANDS.find((band) => band.biquadId === biquadId);

type Outcome<Answer> = QueryReturnValue<Answer, FetchBaseQueryError, object | undefined>;

/**
 * A value that is absent is to stay as it is; `writeBand` goes by which keys are present.
 */
type BandWrite = EndpointAddress & { biquadId: number } & Partial<BandValues>;

/** In the form in which the request cache's own door fails. */
function requestError(failure: unknown): FetchBaseQueryError {
  const status = failureStatus(failure);
  if (status !== undefined) return { status, data: failureBody(failure) };
  // Without a status there was either no answer at all or an error thrown on this side, and the
  // two are told apart by kind.
  return { status: failureKind(failure) === "unanswered" ? "FETCH_ERROR" : "CUSTOM_ERROR", error: String(failure) };
}

/**
 * A `queryFn` reports a failure by returning it, so a rejected promise is caught here and not
 * passed on as a throw.
 */
async function outcomeOf<Answer>(work: Promise<Answer>): Promise<Outcome<Answer>> {
  try {
    return { data: await work };
  } catch (failure) {
    return { error: requestError(failure) };
  }
}

const storedSettings = (type: "audio_rx" | "group_rx", zone: EndpointAddress) =>
  storedEndpoint({ controllerDeviceId: zone.deviceId, endpoint: zone.endpointId, type });

/** Steps of a slider arrive in their order. */
const writeSettings = (type: "audio_rx" | "group_rx", write: EndpointAddress & { settings: object }) =>
  outcomeOf(storedSettings(type, write).write(() => putEndpoint(type, write)));

/**
 * The key is built from the same path and parameters as the request, so reads and writes of one
 * channel name the same record and those of other channels stay apart.
 */
const storedChannel = (zone: EndpointAddress, channelId: number) =>
  uncachedRecord(
    readKey(CHANNEL, { ...zone, channelId }),
    async () => (await apiClient.get<AmpChannel>(CHANNEL, { params: { ...zone, channelId } })).data,
  );

/** A tone band that was never set may be missing. */
const storedBand = (zone: EndpointAddress, biquadId: number) =>
  uncachedRecord(readKey(BIQUAD, { ...zone, biquadId }), async () => {
    const fallback = toneBand(biquadId);
    try {
      return (await apiClient.get<AmpBand>(BIQUAD, { params: { ...zone, biquadId } })).data;
    } catch (failure) {
      // Only a 404 for bass or treble counts as "never set": band 6 then reads as 100 Hz, q 0.7
      // and gain 0. A room band's 404 and any other failure are passed on.
      if (fallback && failureStatus(failure) === 404) return fallback;
      throw failure;
    }
  });

/**
 * The answers keep the order of `ids`. One failed band fails the whole read, so an editor does not
 * get a partial set.
 */
const readBands = (zone: EndpointAddress, ids: number[]) => outcomeOf(Promise.all(ids.map((id) => storedBand(zone, id).read())));

/** A band is sent whole, so a change of only some of its values starts from a fresh read. */
function writeBand({ deviceId, endpointId, biquadId, ...changes }: BandWrite) {
  const zone = { deviceId, endpointId };
  const tone = toneBand(biquadId);
  const stored = storedBand(zone, biquadId);
  // The type is sent with each write: that of the tone band for 6 and 7, and "peaking" for the
  // room bands.
  const type = tone?.type ?? "peaking";
  const send = (values: Partial<BandValues>) => apiClient.put(BIQUAD, { ...zone, biquadId, type, ...values });
  // Tests for keys, not values, so a gain of 0 counts as given. With all three present nothing is
  // needed from the stored band, and the read is saved.
  if ("freq" in changes && "q" in changes && "gain" in changes) {
    return stored.write(
      () => send(changes),
      (band) => ({ ...band, type, ...changes }),
    );
  }
  // Zeros of an unset band are replaced before the changes go on top. A room band stored as 0, 0,
  // 0 with a change of gain to 3 is sent as 1000 Hz, q 0.5, gain 3; bass would start from 100 Hz
  // and q 0.7.
  const withChanges = (band: AmpBand) => ({ ...bandValues(band, tone), ...changes });
  return stored.change(
    (fresh) => send(withChanges(fresh)),
    (band) => ({ ...band, type, ...withChanges(band) }),
  );
}

// Undoing a refused patch may take a later one with it, so a failure has the record read again.
const afterFailure =
  <Tag>(tag: Tag) =>
  (_answer: unknown, failure: unknown) =>
    failure ? [tag] : [];

/** No record is kept beyond the editor, which thus never starts from an earlier visit's values. */
const forOneVisit = { keepUnusedDataFor: 0 };

/** The records of one zone. Each write shows at once, and is taken back when the controller refuses it. */
export const ampEndpointsApi = api.enhanceEndpoints({ addTagTypes: ["ampAudioRx", "ampChannels", "ampBiquads"] }).injectEndpoints({
  endpoints: (build) => ({
    getAmpAudioRx: build.query<{ id: number; settings: ZoneSettings }, EndpointAddress>({
      queryFn: async (zone) =>
        (await outcomeOf(storedSettings("audio_rx", zone).read())) as Outcome<{ id: number; settings: ZoneSettings }>,
      providesTags: ["ampAudioRx"],
      ...forOneVisit,
    }),
    /** Those of the audio receivers that report no centre speaker. */
    getAmpCenterlessRx: build.query<number[], { deviceId: string; endpointIds: number[] }>({
      async queryFn({ deviceId, endpointIds }) {
        const read = (endpoint: number) => getCastlineEndpoint({ controllerDeviceId: deviceId, endpoint, type: "audio_rx" });
        // One receiver that cannot be read fails the whole answer.
        const { data, error } = await outcomeOf(Promise.all(endpointIds.map(read)));
        if (error) return { error };
        // Answers are matched to ids by position. Only an explicit false counts, so a receiver
        // that says nothing about a centre speaker is left out: if of 4, 7 and 9 only 7 reports
        // false, the result is [7].
        return { data: endpointIds.filter((_id, n) => (data?.[n].settings as ZoneSettings | undefined)?.center_present === false) };
      },
      providesTags: ["ampAudioRx"],
    }),
    getAmpGroupRx: build.query<{ settings?: { name?: string } }, EndpointAddress>({
      queryFn: async (group) => (await outcomeOf(storedSettings("group_rx", group).read())) as Outcome<{ settings?: { name?: string } }>,
      ...forOneVisit,
    }),
    getAmpChannels: build.query<AmpChannel[], EndpointAddress & { count: number }>({
      // Channel ids run from 0 to `count` - 1, so a channel's position in the answer is its id, on
      // which the patch in `updateAmpChannel` relies. `count` is part of the cache key, so each
      // count has an entry of its own.
      queryFn: ({ count, ...zone }) =>
        outcomeOf(Promise.all(Array.from({ length: count }, (_, channelId) => storedChannel(zone, channelId).read()))),
      providesTags: ["ampChannels"],
      ...forOneVisit,
    }),
    getAmpRoomBiquads: build.query<AmpBand[], EndpointAddress>({
      queryFn: (zone) => readBands(zone, ROOM_BAND_IDS),
      providesTags: ["ampBiquads"],
      ...forOneVisit,
    }),
    /** Bass, then treble. */
    getAmpToneBiquads: build.query<AmpBand[], EndpointAddress>({
      queryFn: (zone) =>
        readBands(
          zone,
          TONE_BANDS.map(({ biquadId }) => biquadId),
        ),
      providesTags: ["ampBiquads"],
      ...forOneVisit,
    }),
    getGenreEqMetadata: build.query<GenrePreset[], void>({
      query: () => get("v1/metadata")({ class: "genreEQs" }),
      // An answer without presets becomes an empty list.
      transformResponse: (answer: { metadata?: { genreEQs?: GenrePreset[] } }) => answer.metadata?.genreEQs ?? [],
    }),

    updateAmpAudioRx: build.mutation<unknown, EndpointAddress & { settings: ZoneSettings }>({
      queryFn: (write) => writeSettings("audio_rx", write),
      // A lower maximum may lower the volume.
      invalidatesTags: (_answer, failure, { settings }) =>
        failure || "maxvolume" in settings || "center_present" in settings ? ["ampAudioRx"] : [],
      // `sub` is taken out because it is merged separately. The rest must be just the address,
      // since it serves as the key of the cached query.
      onQueryStarted({ settings: { sub, ...others }, ...zone }, mutation): void {
        const patch = patchOne(ampEndpointsApi.endpoints.getAmpAudioRx, zone, ({ settings }) => {
          Object.assign(settings, others);
          // Assigning `sub` with the other settings would replace the whole object: a change of
          // `volume_offset` alone would lose the cached crossover values.
          Object.assign(settings.sub ?? {}, sub);
        });
        optimistically(mutation, patch);
      },
    }),
    updateAmpGroupRx: build.mutation<unknown, EndpointAddress & { settings: { name: string } }>({
      queryFn: (write) => writeSettings("group_rx", write),
      onQueryStarted({ settings, ...group }, mutation): void {
        // Replaces `settings` as a whole, which also works when the group had none yet.
        const patch = patchOne(ampEndpointsApi.endpoints.getAmpGroupRx, group, (answer) => Object.assign(answer, { settings }));
        optimistically(mutation, patch);
      },
    }),
    updateAmpChannel: build.mutation<unknown, EndpointAddress & { channelId: number } & ChannelSettings>({
      queryFn: ({ deviceId, endpointId, channelId, ...changes }) => {
        const zone = { deviceId, endpointId };
        const send = () => apiClient.put(CHANNEL, { ...zone, channelId, ...changes });
        // Only the changed fields are sent, while the second function describes the full record as
        // it stands after the write.
        return outcomeOf(storedChannel(zone, channelId).write(send, (channel) => ({ ...channel, ...changes })));
      },
      invalidatesTags: afterFailure("ampChannels" as const),
      onQueryStarted({ deviceId, endpointId, channelId, ...changes }, mutation): void {
        // The write does not know the `count` under which the channels were read, so it goes
        // through all cached lists and picks those of its zone.
        const patch = patchAll(ampEndpointsApi.endpoints.getAmpChannels, (channels, zone) => {
          if (zone.deviceId === deviceId && zone.endpointId === endpointId) Object.assign(channels[channelId] ?? {}, changes);
        });
        optimistically(mutation, patch);
      },
    }),
    updateAmpBiquad: build.mutation<unknown, BandWrite>({
      queryFn: (write) => outcomeOf(writeBand(write)),
      invalidatesTags: afterFailure("ampBiquads" as const),
      onQueryStarted({ deviceId, endpointId, biquadId, ...changes }, mutation): void {
        // A band that is not in a list is assigned onto a throwaway object, which lets the same
        // change be tried on both lists.
        const change = (bands: AmpBand[]) => Object.assign(bands.find((band) => band.biquadId === biquadId) ?? {}, changes);
        const { getAmpRoomBiquads, getAmpToneBiquads } = ampEndpointsApi.endpoints;
        const zone = { deviceId, endpointId };
        // Room and tone bands share this mutation but are cached apart. Band 6 is found only among
        // the tone bands and band 2 only among the room bands, so one of the two patches changes
        // nothing.
        const patches = [getAmpRoomBiquads, getAmpToneBiquads].map((read) => patchOne(read, zone, change));
        optimistically(mutation, ...patches);
      },
    }),
    /** `endpointId` is the input's `group_tx`. */
    updateAmpInputSource: build.mutation<unknown, EndpointAddress & { settings: { source: string[] } }>({
      query: put("v1/castline/inputsource"),
    }),
  }),
});

import { api } from "~/services/api";
import { optimistically, patchAll, patchOne, reportedLate } from "~/services/cachePatches";
import { failureStatus } from "~/services/failure";
import { get, put } from "~/services/requests";
import { afterWrites, inTurn, type Outcome, type Send } from "../inTurn";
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

const AUDIO_RX = "v1/castline/audio_rx";
const GROUP_RX = "v1/castline/group_rx";
const CHANNEL = "v1/castline/channel";
const BIQUAD = "v1/castline/biquad";

const TONE_BANDS = [defaultBass, defaultTreble];

type BandWrite = EndpointAddress & { biquadId: number } & Partial<BandValues>;

/** The writes under one of these names go in order, and its read waits for them. */
const turnsOf = ({ deviceId, endpointId }: EndpointAddress, record: "settings" | "name" | "channels" | `band ${number}`) =>
  `amp ${deviceId} ${endpointId} ${record}`;

/** One failure fails all. */
async function together<Item>(reads: ReturnType<Send>[]): Promise<Outcome<Item[]>> {
  const outcomes = await Promise.all(reads);
  const error = outcomes.find((outcome) => outcome.error)?.error;
  return error ? { error } : { data: outcomes.map(({ data }) => data as Item) };
}

async function readToneBand(send: Send, zone: EndpointAddress, fallback: AmpBand): Promise<Outcome> {
  const outcome = await send(get(BIQUAD)({ ...zone, biquadId: fallback.biquadId }));
  return failureStatus(outcome.error) === 404 ? { data: fallback } : outcome;
}

/** A band is sent whole, so a change of only some of its values starts from a fresh read. */
async function writeBand(send: Send, { deviceId, endpointId, biquadId, ...changes }: BandWrite): Promise<Outcome> {
  const zone = { deviceId, endpointId };
  const tone = TONE_BANDS.find((band) => band.biquadId === biquadId);
  let stored = {};
  if (!("freq" in changes && "q" in changes && "gain" in changes)) {
    const fresh = await (tone ? readToneBand(send, zone, tone) : send(get(BIQUAD)({ ...zone, biquadId })));
    if (fresh.error) return fresh;
    stored = bandValues(fresh.data as AmpBand, tone);
  }
  return send(put(BIQUAD)({ ...zone, biquadId, type: tone?.type ?? "peaking", ...stored, ...changes }));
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
      queryFn: (zone, _context, _options, send) => afterWrites(turnsOf(zone, "settings"), () => send(get(AUDIO_RX)(zone))),
      providesTags: ["ampAudioRx"],
      ...forOneVisit,
    }),
    /** Those of the audio receivers that report no centre speaker. */
    getAmpCenterlessRx: build.query<number[], { deviceId: string; endpointIds: number[] }>({
      async queryFn({ deviceId, endpointIds }, _context, _options, send) {
        const reads = await together<{ settings?: ZoneSettings }>(
          endpointIds.map((endpointId) => send(get(AUDIO_RX)({ deviceId, endpointId }))),
        );
        return reads.error ? reads : { data: endpointIds.filter((_id, n) => reads.data[n].settings?.center_present === false) };
      },
      providesTags: ["ampAudioRx"],
    }),
    getAmpGroupRx: build.query<{ settings?: { name?: string } }, EndpointAddress>({
      queryFn: (group, _context, _options, send) => afterWrites(turnsOf(group, "name"), () => send(get(GROUP_RX)(group))),
      ...forOneVisit,
    }),
    getAmpChannels: build.query<AmpChannel[], EndpointAddress & { count: number }>({
      queryFn: ({ count, ...zone }, _context, _options, send) =>
        afterWrites(turnsOf(zone, "channels"), () =>
          together(Array.from({ length: count }, (_, channelId) => send(get(CHANNEL)({ ...zone, channelId })))),
        ),
      providesTags: ["ampChannels"],
      ...forOneVisit,
    }),
    getAmpRoomBiquads: build.query<AmpBand[], EndpointAddress>({
      queryFn: (zone, _context, _options, send) =>
        together<AmpBand>(
          ROOM_BAND_IDS.map((biquadId) => afterWrites(turnsOf(zone, `band ${biquadId}`), () => send(get(BIQUAD)({ ...zone, biquadId })))),
        ),
      providesTags: ["ampBiquads"],
      ...forOneVisit,
    }),
    /** Bass, then treble. */
    getAmpToneBiquads: build.query<AmpBand[], EndpointAddress>({
      queryFn: (zone, _context, _options, send) =>
        together<AmpBand>(
          TONE_BANDS.map((band) => afterWrites(turnsOf(zone, `band ${band.biquadId}`), () => readToneBand(send, zone, band))),
        ),
      providesTags: ["ampBiquads"],
      ...forOneVisit,
    }),
    getGenreEqMetadata: build.query<GenrePreset[], void>({
      query: () => get("v1/metadata")({ class: "genreEQs" }),
      transformResponse: (answer: { metadata?: { genreEQs?: GenrePreset[] } }) => answer.metadata?.genreEQs ?? [],
    }),

    updateAmpAudioRx: build.mutation<unknown, EndpointAddress & { settings: ZoneSettings }>({
      queryFn: (write, _context, _options, send) => inTurn(turnsOf(write, "settings"), () => send(put(AUDIO_RX)(write))),
      // A lower maximum may lower the volume.
      invalidatesTags: (_answer, failure, { settings }) =>
        failure || "maxvolume" in settings || "center_present" in settings ? ["ampAudioRx"] : [],
      onQueryStarted({ settings: { sub, ...others }, ...zone }, mutation): void {
        const patch = patchOne(ampEndpointsApi.endpoints.getAmpAudioRx, zone, ({ settings }) => {
          Object.assign(settings, others);
          Object.assign(settings.sub ?? {}, sub);
        });
        optimistically(mutation, reportedLate(patch));
      },
    }),
    updateAmpGroupRx: build.mutation<unknown, EndpointAddress & { settings: { name: string } }>({
      queryFn: (write, _context, _options, send) => inTurn(turnsOf(write, "name"), () => send(put(GROUP_RX)(write))),
      onQueryStarted({ settings, ...group }, mutation): void {
        const patch = patchOne(ampEndpointsApi.endpoints.getAmpGroupRx, group, (answer) => Object.assign(answer, { settings }));
        optimistically(mutation, reportedLate(patch));
      },
    }),
    updateAmpChannel: build.mutation<unknown, EndpointAddress & { channelId: number } & ChannelSettings>({
      queryFn: (write, _context, _options, send) => inTurn(turnsOf(write, "channels"), () => send(put(CHANNEL)(write))),
      invalidatesTags: afterFailure("ampChannels" as const),
      onQueryStarted({ deviceId, endpointId, channelId, ...changes }, mutation): void {
        const patch = patchAll(ampEndpointsApi.endpoints.getAmpChannels, (channels, zone) => {
          if (zone.deviceId === deviceId && zone.endpointId === endpointId) Object.assign(channels[channelId] ?? {}, changes);
        });
        optimistically(mutation, reportedLate(patch));
      },
    }),
    updateAmpBiquad: build.mutation<unknown, BandWrite>({
      queryFn: (write, _context, _options, send) => inTurn(turnsOf(write, `band ${write.biquadId}`), () => writeBand(send, write)),
      invalidatesTags: afterFailure("ampBiquads" as const),
      onQueryStarted({ deviceId, endpointId, biquadId, ...changes }, mutation): void {
        const change = (bands: AmpBand[]) => Object.assign(bands.find((band) => band.biquadId === biquadId) ?? {}, changes);
        const { getAmpRoomBiquads, getAmpToneBiquads } = ampEndpointsApi.endpoints;
        const zone = { deviceId, endpointId };
        const patches = [getAmpRoomBiquads, getAmpToneBiquads].map((read) => reportedLate(patchOne(read, zone, change)));
        optimistically(mutation, ...patches);
      },
    }),
    /** `endpointId` is the input's `group_tx`. */
    updateAmpInputSource: build.mutation<unknown, EndpointAddress & { settings: { source: string[] } }>({
      queryFn: (write, _context, _options, send) => inTurn(turnsOf(write, "settings"), () => send(put("v1/castline/inputsource")(write))),
    }),
  }),
});

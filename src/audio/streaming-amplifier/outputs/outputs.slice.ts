/*
 * Reads the amplifier's outputs and writes their settings, their rooms and the HDMI resolution.
 * Each write also patches the cached outputs as it starts, so the page shows the new value before
 * the answer. The patches all go through `patchOutputs`, which the triggers use as well, and an
 * output is found by its binding id. `patchesOf` decides what a single setting changes in the
 * cache, since one write can touch several fields or none.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { withLists } from "~/services/withLists";
import { AUDIO_STATUS, getSetting, type OrrinSetting, putSetting, type SettingWrite } from "../orrinSetting";
import type { OrrinOutput, OrrinOutputSettings, OutputKey } from "./outputSettings";

type OfDevice = { deviceId: string };
type Patch = ReturnType<typeof patchOne>;

/** Beside `bindingId` stands one field that is named like the key; only the default volume is called `value`. */
type OutputWrite = { key: OutputKey } & SettingWrite<{ bindingId: number; channel?: string; [field: string]: unknown }>;

const OUTPUTS = "orrinDeviceIdSettingsOutputsV2V1";
const FIRST_OUTPUTS = "orrinDeviceIdSettingsOutputsV1";
const ROOM = "orrinDeviceIdSettingsOutputsRoomV1";

/**
 * Gives the field name in the request body: "muted" is sent as `muted`, but "defaultVolume" as
 * `value`. `patchesOf` reads the value back through the same function, so the two cannot drift
 * apart.
 */
export const sentField = (key: OutputKey) => (key === "defaultVolume" ? "value" : key);

export const orrinOutputsApi = api.enhanceEndpoints({ addTagTypes: [OUTPUTS, FIRST_OUTPUTS, ROOM, AUDIO_STATUS] }).injectEndpoints({
  endpoints: (build) => ({
    getOrrinDeviceIdSettingsOutputsV1: build.query<OrrinSetting<OrrinOutput[]>, OfDevice>({
      query: getSetting("outputs"),
      providesTags: [FIRST_OUTPUTS],
    }),
    getOrrinDeviceIdSettingsOutputsV2V1: build.query<OrrinSetting<OrrinOutputSettings>, OfDevice>({
      query: getSetting("outputs/v2"),
      transformResponse: ({ setting }: OrrinSetting<OrrinOutputSettings>) => ({ setting: { value: withLists(setting.value, "outputs") } }),
      providesTags: [OUTPUTS],
    }),
    // A refetch locks the sliders, so a patch that was accepted simply stands.
    putOrrinDeviceIdSettingsOutputsKeyV1: build.mutation<unknown, OutputWrite>({
      // The path ends in the key, so the sender is built for each write; the other writes here
      // have a fixed path.
      queryFn: (write, ...rest) => putSetting(`outputs/${write.key}`)(write, ...rest),
      invalidatesTags: [AUDIO_STATUS],
      onQueryStarted(write, mutation): void {
        optimistically(mutation, ...patchesOf(write));
      },
    }),
    putOrrinDeviceIdSettingsOutputsRoomV1: build.mutation<unknown, SettingWrite<{ roomId: string; bindingId: number }>>({
      queryFn: putSetting("outputs/room"),
      // A failed assignment has changed no room, so it invalidates nothing and causes no read.
      invalidatesTags: (_answer, failure) => (failure ? [] : [ROOM, AUDIO_STATUS]),
      onQueryStarted({ deviceId, setting: { value } }, mutation): void {
        optimistically(
          mutation,
          patchOutput(deviceId, value.bindingId, () => ({ roomId: value.roomId })),
        );
      },
    }),
    putOrrinDeviceIdSettingsHdmiV1: build.mutation<unknown, SettingWrite<{ bindingId: number; videoResolution: string }>>({
      queryFn: putSetting("hdmi"),
      // Changes the first HDMI output, the one that `selectOutputs` hands out. With none in the
      // cache, the value lands in a throwaway object and the cache stays as it is.
      onQueryStarted({ deviceId, setting: { value } }, mutation): void {
        optimistically(
          mutation,
          patchOutputs(deviceId, ({ hdmi }) => Object.assign(hdmi?.[0] ?? {}, { videoResolution: value.videoResolution })),
        );
      },
    }),
  }),
});

/**
 * `change` must alter the settings in place; what it returns is ignored.
 */
export function patchOutputs(deviceId: string, change: (settings: OrrinOutputSettings) => void): Patch {
  const { getOrrinDeviceIdSettingsOutputsV2V1 } = orrinOutputsApi.endpoints;
  return reportedLate(patchOne(getOrrinDeviceIdSettingsOutputsV2V1, { deviceId }, ({ setting }) => change(setting.value)));
}

/**
 * Does nothing when no output has the binding id. `fieldsFor` gets the output as it stands, so new
 * fields can depend on old ones.
 */
function changeOutput(outputs: OrrinOutput[], bindingId: number, fieldsFor: (output: OrrinOutput) => OrrinOutput) {
  const output = outputs.find(({ currentBindingId }) => currentBindingId === bindingId);
  if (output) Object.assign(output, fieldsFor(output));
}

function patchOutput(deviceId: string, bindingId: number, fieldsFor: (output: OrrinOutput) => OrrinOutput): Patch {
  return patchOutputs(deviceId, ({ outputs }) => changeOutput(outputs, bindingId, fieldsFor));
}

/**
 * Lowers both volumes to the new maximum where they exceed it. With volume 55, default 30 and a
 * maximum of 40, the volume becomes 40 and the default stays 30. Raising the maximum leaves both
 * alone, and a missing volume counts as 0.
 */
const withMaximum =
  (maxVolume: number) =>
  ({ volume = 0, defaultVolume = 0 }: OrrinOutput) => ({
    maxVolume,
    volume: Math.min(volume, maxVolume),
    defaultVolume: Math.min(defaultVolume, maxVolume),
  });

function patchesOf({ deviceId, key, setting }: OutputWrite): Patch[] {
  // Takes the value from the field under which it was sent: `{ bindingId: 4000, value: 20 }` for
  // the default volume gives 20.
  const { bindingId, [sentField(key)]: value } = setting.value;
  // A playing tone is no field of a cached output, so there is nothing to patch.
  if (key === "testToneEnabled") return [];
  if (key === "maxVolume") return [patchOutput(deviceId, bindingId, withMaximum(Number(value)))];

  // Stored under the key itself, not under the sent name, so a default volume lands in
  // `defaultVolume`.
  const fields = () => ({ [key]: value });
  const patch = patchOutput(deviceId, bindingId, fields);
  if (key !== "volume") return [patch];
  const firstRead = orrinOutputsApi.endpoints.getOrrinDeviceIdSettingsOutputsV1;
  // The volume is kept in the first read too. There the setting's value is the list of outputs
  // itself, so `changeOutput` gets it directly.
  return [patch, reportedLate(patchOne(firstRead, { deviceId }, (answer) => changeOutput(answer.setting.value, bindingId, fields)))];
}

export const {
  useGetOrrinDeviceIdSettingsOutputsV2V1Query,
  usePutOrrinDeviceIdSettingsOutputsKeyV1Mutation,
  usePutOrrinDeviceIdSettingsOutputsRoomV1Mutation,
  usePutOrrinDeviceIdSettingsHdmiV1Mutation,
} = orrinOutputsApi;

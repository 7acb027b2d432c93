/*
 * Adds the read and the writes of an amplifier's input settings to the shared API. Each write
 * sends its value and at once patches the cached read through patchInputs, so the controls show
 * the change before the answer comes. The patch functions change the cached settings in place.
 * Writes of a name or of TV audio also make the inputs and the audio status stale on success,
 * while the others rely on their patch alone.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, refreshLater, reportedLate } from "~/services/cachePatches";
import { withLists } from "~/services/withLists";
import { AUDIO_STATUS, getSetting, type OrrinSetting, putSetting, type SettingWrite } from "../orrinSetting";
import { type OrrinInputSettings, sortInputs } from "./inputSettings";

/**
 * `bindingId` is missing when TV audio is merely switched on or off, and that absence is what
 * leaves the choice of input to the amplifier.
 */
export type TvAudioChange = { enabled: boolean; bindingId?: number; bindingClass?: string };
export type NameChange = { bindingId: number; bindingClass: string; name: string; delete?: true };

const INPUTS = "orrinDeviceIdSettingsInputsV1";

/**
 * Code further on searches `inputs` and `bindings` without checking for them, so both lists are
 * settled once, as the answer arrives. TV audio stays absent for an amplifier that has none.
 */
function withAllLists({ setting }: OrrinSetting<OrrinInputSettings>): OrrinSetting<OrrinInputSettings> {
  const value = withLists(setting.value, "inputs");
  const inputs = value.inputs.map((input) => withLists(input, "bindings"));
  return { setting: { value: { ...value, inputs, tvAudio: value.tvAudio && withLists(value.tvAudio, "bindings") } } };
}

/** Switched on, TV audio follows an input of the amplifier's own choice, which may take up to a minute to be told. */
const CHOICE_TOLD_MS = [10_000, 30_000, 60_000];

export const orrinInputsApi = api.enhanceEndpoints({ addTagTypes: [INPUTS, AUDIO_STATUS] }).injectEndpoints({
  endpoints: (build) => {
    // Builds a mutation that sends a value to one path and applies `change` to the cached settings
    // with that same value. Unless tags are passed, success causes no new read.
    const patchingWrite = <Value>(
      path: string,
      change: (settings: OrrinInputSettings, value: Value) => void,
      staleOnSuccess: (typeof AUDIO_STATUS | typeof INPUTS)[] = [],
    ) =>
      build.mutation<unknown, SettingWrite<Value>>({
        queryFn: putSetting(`inputs/${path}`),
        // A failed write changed nothing on the amplifier, so nothing is marked stale.
        invalidatesTags: (_answer, failure) => (failure ? [] : staleOnSuccess),
        onQueryStarted({ deviceId, setting: { value } }, mutation): void {
          optimistically(
            mutation,
            patchInputs(deviceId, (settings) => change(settings, value)),
          );
        },
      });

    return {
      getOrrinDeviceIdSettingsInputsV1: build.query<OrrinSetting<OrrinInputSettings>, { deviceId: string }>({
        query: getSetting("inputs"),
        transformResponse: withAllLists,
        providesTags: [INPUTS],
      }),
      putOrrinDeviceIdSettingsInputsTvaudioV1: build.mutation<unknown, SettingWrite<TvAudioChange>>({
        queryFn: putSetting("inputs/tvaudio"),
        invalidatesTags: (_answer, failure) => (failure ? [] : [AUDIO_STATUS, INPUTS]),
        onQueryStarted({ deviceId, setting: { value } }, mutation): void {
          optimistically(
            mutation,
            patchInputs(deviceId, (settings) => switchTvAudio(settings, value)),
          );
          // Later reads are planned only for { enabled: true } without a binding: after 10, 30 and
          // 60 seconds. With a binding, or when switching off, the patch already holds the
          // outcome.
          if (value.enabled && !value.bindingId) for (const delayMs of CHOICE_TOLD_MS) refreshLater(mutation, [INPUTS], delayMs);
        },
      }),
      putOrrinDeviceIdSettingsInputsNameV1: patchingWrite("name", rename, [AUDIO_STATUS, INPUTS]),
      putOrrinDeviceIdSettingsInputsGainV1: patchingWrite<{ bindingId: number; gain: number }>("gain", changeBoundInput),
      putOrrinDeviceIdSettingsInputsDelayV1: patchingWrite<{ bindingId: number; delay: number }>("delay", changeBoundInput),
      putOrrinDeviceIdSettingsInputsModeV1: patchingWrite<{ bindingId: number; mode: number }>("mode", changeBoundInput),
      putOrrinDeviceIdSettingsInputsArcV1: patchingWrite<number>("arc", (settings, currentValue) => {
        // Without an HDMI input or its ARC settings, the assignment lands on a throwaway object
        // and the cache stays as it is.
        Object.assign(sortInputs(settings).hdmiSettings?.arc ?? {}, { currentValue });
      }),
      putOrrinDeviceIdSettingsInputsCecV1: patchingWrite<boolean>("cec", (settings, cec) => {
        Object.assign(sortInputs(settings).hdmiSettings ?? {}, { cec });
      }),
    };
  },
});

/**
 * The argument { deviceId } has to match that of the query, as it selects the cache entry to
 * patch. The endpoints are looked up when a write starts, by which time orrinInputsApi has been
 * assigned.
 */
function patchInputs(deviceId: string, change: (settings: OrrinInputSettings) => void): ReturnType<typeof patchOne> {
  const { getOrrinDeviceIdSettingsInputsV1 } = orrinInputsApi.endpoints;
  return reportedLate(patchOne(getOrrinDeviceIdSettingsInputsV1, { deviceId }, ({ setting }) => change(setting.value)));
}

/** The first input stands for the amplifier's own choice until that has been told. */
function switchTvAudio({ tvAudio }: OrrinInputSettings, { enabled, bindingId }: TvAudioChange) {
  // Off is stored as 0, not undefined, because canNameHdmi treats undefined as a reason to allow
  // naming and 0 as one to forbid it.
  if (tvAudio) tvAudio.currentBindingId = enabled ? (bindingId ?? tvAudio.bindings[0]?.id) : 0;
}

/**
 * The id and the class must both match for an input to take the name.
 */
function rename({ inputs, tvAudio }: OrrinInputSettings, { bindingId, bindingClass, name }: NameChange) {
  const input = inputs.find(({ bindings }) => bindings.some((binding) => binding.id === bindingId && binding.class === bindingClass));
  // An empty name also detaches the binding, which is what disables the gain of an input whose
  // name was deleted.
  if (input) Object.assign(input, { name, currentBindingId: name ? bindingId : undefined });
  // What feeds TV audio is named through the HDMI binding.
  const fed = inputs.find(({ bindings }) => bindings.some(({ id }) => id === tvAudio?.currentBindingId));
  // If 3001 feeds TV audio and the name is sent for the HDMI binding, the analog input must show
  // it too. Otherwise its editor would still differ from the stored name after saving.
  if (fed && bindingClass.toLowerCase() === "hdmi") fed.name = name;
}

/** Only the HDMI input can be changed while it has no binding, which is then sent as 0. */
function changeBoundInput(settings: OrrinInputSettings, { bindingId, ...fields }: { bindingId: number }) {
  // A binding other than 0 is looked up among the current bindings, not among all that an input
  // offers.
  const input = bindingId
    ? settings.inputs.find(({ currentBindingId }) => currentBindingId === bindingId)
    : sortInputs(settings).hdmiSettings;
  // `fields` no longer holds `bindingId`, so only the gain, delay or mode is written to the input.
  if (input) Object.assign(input, fields);
}

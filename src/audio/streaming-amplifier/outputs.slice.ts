/*
 * Reads the amplifier's outputs and moves an output to another room. A move is first written into
 * the cached list by `patchOutput`, so the screen follows at once, and is then settled by the
 * answer to the request.
 */
import { api } from "~/services/api";
import { optimistically, patchOne } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

/** The form in which the amplifier's settings travel, in both directions. */
export type OrrinSetting<Value> = { setting: { value: Value } };

export type OrrinOutput = {
  /** Addresses the output in every write. */
  currentBindingId: number;
  roomId?: string | number;
};

export type OrrinOutputSettings = { outputs: OrrinOutput[] };

/**
 * `bindingId` carries the `currentBindingId` of the output that is to move.
 */
type RoomBinding = { deviceId: string } & OrrinSetting<{ roomId: OrrinOutput["roomId"]; bindingId: number }>;

const OUTPUTS = "orrinDeviceIdSettingsOutputsV2V1";
const ROOM = "orrinDeviceIdSettingsOutputsRoomV1";
const AUDIO_STATUS = "orrinDeviceIdAudioStatusV1";

export const orrinOutputsApi = api.enhanceEndpoints({ addTagTypes: [OUTPUTS, ROOM, AUDIO_STATUS] }).injectEndpoints({
  endpoints: (build) => ({
    getOrrinDeviceIdSettingsOutputsV2V1: build.query<OrrinSetting<OrrinOutputSettings>, { deviceId: string }>({
      query: get("v1/orrin/{deviceId}/settings/outputsV2"),
      providesTags: [OUTPUTS],
    }),
    putOrrinDeviceIdSettingsOutputsRoomV1: build.mutation<ServiceAnswer, RoomBinding>({
      query: put("v1/orrin/{deviceId}/settings/outputs/room"),
      // The list of outputs is not fetched again after a success: its patched entry stands. What
      // depends on the audio status is. A refused write has changed nothing, so it refreshes
      // nothing.
      invalidatesTags: (_answer, failure) => (failure ? [] : [ROOM, AUDIO_STATUS]),
      onQueryStarted({ deviceId, setting: { value } }, mutation): void {
        optimistically(mutation, patchOutput(deviceId, value.bindingId, { roomId: value.roomId }));
      },
    }),
  }),
});

/**
 * Changes only the given fields of one output. With 4000 and 4001 both in room 1, binding 4001 to
 * room 7 leaves 4000 as it was.
 */
function patchOutput(deviceId: string, bindingId: number, fields: Partial<OrrinOutput>) {
  return patchOne(orrinOutputsApi.endpoints.getOrrinDeviceIdSettingsOutputsV2V1, { deviceId }, ({ setting }) => {
    const output = setting.value.outputs.find(({ currentBindingId }) => currentBindingId === bindingId);
    // An id that is not in the cached list changes nothing.
    if (output) Object.assign(output, fields);
  });
}

export const { useGetOrrinDeviceIdSettingsOutputsV2V1Query, usePutOrrinDeviceIdSettingsOutputsRoomV1Mutation } = orrinOutputsApi;

/*
 * Reads the triggers and writes their assignments. The same assignment is also held by the
 * outputs, for the zone cards, so a write patches both caches as it starts. Only the triggers are
 * read again afterwards.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { getSetting, type OrrinSetting, putSetting, type SettingWrite } from "../orrinSetting";
import { patchOutputs } from "../outputs/outputs.slice";

/** The amplifier's 12 V triggers. An `assignment` is the `value` of one of the `options`. */
type Triggers = { triggers?: { assignment: number }[]; options?: { value: number; label: string }[] };

/** `trigger` is the trigger's index. */
type TriggerAssignment = SettingWrite<{ assignment: number; trigger: number }>;

const TRIGGERS = "orrinDeviceIdSettingsTriggersV1";

const orrinTriggersApi = api.enhanceEndpoints({ addTagTypes: [TRIGGERS] }).injectEndpoints({
  endpoints: (build) => ({
    getOrrinDeviceIdSettingsTriggersV1: build.query<OrrinSetting<Triggers>, { deviceId: string }>({
      query: getSetting("triggers"),
      providesTags: [TRIGGERS],
    }),
    putOrrinDeviceIdSettingsTriggersV1: build.mutation<unknown, TriggerAssignment>({
      queryFn: putSetting("triggers"),
      // The outputs are patched: read again, they would lock a slider whose number is being typed.
      invalidatesTags: [TRIGGERS],
      onQueryStarted({ deviceId, setting: { value } }, mutation): void {
        const { assignment, trigger: index } = value;
        optimistically(
          mutation,
          reportedLate(
            patchOne(orrinTriggersApi.endpoints.getOrrinDeviceIdSettingsTriggersV1, { deviceId }, ({ setting }) => {
              // An index beyond the cached list, or a missing list, changes a throwaway object and
              // leaves the cache alone.
              Object.assign(setting.value.triggers?.[index] ?? {}, { assignment });
            }),
          ),
          patchOutputs(deviceId, ({ outputs }) => {
            // Compares the trigger's own index, as the position in `outputs` need not match it. A
            // write for index 2 changes every output whose trigger has that index and passes over
            // outputs without a trigger.
            for (const { trigger } of outputs) if (trigger?.index === index) trigger.assignment = assignment;
          }),
        );
      },
    }),
  }),
});

export const { useGetOrrinDeviceIdSettingsTriggersV1Query, usePutOrrinDeviceIdSettingsTriggersV1Mutation } = orrinTriggersApi;

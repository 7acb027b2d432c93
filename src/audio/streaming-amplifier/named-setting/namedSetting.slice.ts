/*
 * Reads and writes a single amplifier setting by its name, with one cache entry for each device
 * and name. A write patches the matching entry before the answer arrives, and afterwards its tag
 * marks the readings to fetch again.
 */
import { api } from "~/services/api";
import { optimistically, patchOne, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { OrrinSetting } from "../orrinSetting";

type SettingAddress = { deviceId: string; settingName: string };

const PATH = "v1/orrin/{deviceId}/settings/{settingName}";
const SETTING = "orrinDeviceIdSettingsSettingNameV1";

/**
 * The tag holds the name but not the device, so a write refreshes mounted readings of that name on
 * any device. A failure leaves out the id, and invalidating a tag without one reaches all readings
 * of this type.
 */
const tagsOf = (_answer: unknown, failure: unknown, { settingName }: SettingAddress) =>
  [{ type: SETTING, id: failure ? undefined : settingName }] as const;

/** Every value is a text: a boolean setting holds "true" or "false". */
const namedSettingApi = api.enhanceEndpoints({ addTagTypes: [SETTING] }).injectEndpoints({
  endpoints: (build) => ({
    getOrrinDeviceIdSettingsSettingNameV1: build.query<{ setting?: { value?: string } }, SettingAddress>({
      // The one read that goes without `Cache-Control`.
      query: (address) => ({ ...get(PATH)(address), headers: {} }),
      providesTags: tagsOf,
    }),
    putOrrinDeviceIdSettingsSettingNameV1: build.mutation<ServiceAnswer, SettingAddress & OrrinSetting<string>>({
      query: put(PATH),
      invalidatesTags: tagsOf,
      // The patch needs the same two arguments as the read, as they form the cache key.
      // `namedSettingApi` may be used here because this runs only once a write starts, after the
      // constant is set.
      onQueryStarted({ deviceId, settingName, setting }, mutation): void {
        const read = namedSettingApi.endpoints.getOrrinDeviceIdSettingsSettingNameV1;
        optimistically(mutation, reportedLate(patchOne(read, { deviceId, settingName }, (answer) => Object.assign(answer, { setting }))));
      },
    }),
  }),
});

export const { useGetOrrinDeviceIdSettingsSettingNameV1Query, usePutOrrinDeviceIdSettingsSettingNameV1Mutation } = namedSettingApi;

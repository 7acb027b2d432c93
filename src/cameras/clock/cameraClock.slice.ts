import { api } from "~/services/api";
import { mergeSettings } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { CameraRebootSchedule, CameraTimeSettings } from "./cameraClock";

type Device = { deviceId: string };

const TIME = "oculinTimesettingsV1";
const REBOOT = "oculinAutorebootV1";

const clockApi = api.enhanceEndpoints({ addTagTypes: [TIME, REBOOT] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinTimesettingsV1: build.query<CameraTimeSettings, Device>({ query: get("v1/oculin/timesettings"), providesTags: [TIME] }),
    putOculinTimesettingsV1: build.mutation<ServiceAnswer, Device & Partial<CameraTimeSettings>>({
      query: put("v1/oculin/timesettings"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, clockApi.endpoints.getOculinTimesettingsV1, write),
      invalidatesTags: [TIME],
    }),
    getOculinAutorebootV1: build.query<Partial<CameraRebootSchedule>, Device>({
      query: get("v1/oculin/autoreboot"),
      providesTags: [REBOOT],
    }),
    postOculinAutorebootV1: build.mutation<ServiceAnswer, Device & CameraRebootSchedule>({
      query: post("v1/oculin/autoreboot"),
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, clockApi.endpoints.getOculinAutorebootV1, write),
      invalidatesTags: [REBOOT],
    }),
  }),
});

export const {
  useGetOculinTimesettingsV1Query,
  usePutOculinTimesettingsV1Mutation,
  useGetOculinAutorebootV1Query,
  usePostOculinAutorebootV1Mutation,
} = clockApi;

export const storedTimeSettings = (deviceId: string) => storedRecord(clockApi.endpoints.getOculinTimesettingsV1, { deviceId });

export const storedRebootSchedule = (deviceId: string) => storedRecord(clockApi.endpoints.getOculinAutorebootV1, { deviceId });

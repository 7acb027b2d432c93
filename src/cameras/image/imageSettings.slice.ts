import { api } from "~/services/api";
import { patchOne, patchOnSuccess } from "~/services/cachePatches";
import { get, post, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { applyImageChanges, type ImageSettings } from "./ImageSettings";

type Device = { deviceId: string };

const IMAGE = "oculinImagesettingsV1";

const readApi = api.enhanceEndpoints({ addTagTypes: [IMAGE] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinImagesettingsV1: build.query<ImageSettings, Device>({ query: get("v1/oculin/imagesettings"), providesTags: [IMAGE] }),
  }),
});
const { getOculinImagesettingsV1 } = readApi.endpoints;

export const {
  useGetOculinImagesettingsV1Query: useImageSettingsQuery,
  usePutOculinImagesettingsV1Mutation: useUpdateImageSettingsMutation,
  usePostOculinImagesettingsdefaultV1Mutation: useRestoreImageSettingsMutation,
} = readApi.injectEndpoints({
  endpoints: (build) => ({
    putOculinImagesettingsV1: build.mutation<ServiceAnswer, Device & ImageSettings>({
      query: put("v1/oculin/imagesettings"),
      onQueryStarted: ({ deviceId, ...changes }, mutation) =>
        patchOnSuccess(
          mutation,
          patchOne(getOculinImagesettingsV1, { deviceId }, (settings) => applyImageChanges(settings, changes)),
        ),
    }),
    postOculinImagesettingsdefaultV1: build.mutation<ServiceAnswer, Device>({
      query: post("v1/oculin/imagesettingsdefault"),
      invalidatesTags: [IMAGE],
    }),
  }),
});

export const storedImageSettings = (deviceId: string) => storedRecord(getOculinImagesettingsV1, { deviceId });

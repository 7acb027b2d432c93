/*
 * Reads a device's scenes and runs one of them. Running a scene also works out, from the cached
 * scene list, what it does to the zones, and prepares a patch of the cached zone list to match.
 * The run invalidates the zones' tag as well, so the zones are also read again.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { withLists } from "~/services/withLists";
import type { OfDevice } from "../aurixRequests";
import { zonesApi } from "../zones/zones.slice";
import { type AurixScene, KEEPS_SOURCE } from "./scene";

type SceneList = { scenes: AurixScene[] };

export const scenesApi = api.enhanceEndpoints({ addTagTypes: ["aurixScenesV1", "aurixRunsceneV1", "aurixZonesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    fetchAurixScenes: build.query<SceneList, OfDevice>({
      query: getListUnder("scenes")("v1/aurix/scenes"),
      transformResponse: (answer: SceneList) => ({ ...answer, scenes: answer.scenes.map((scene) => withLists(scene, "zoneConfigs")) }),
      providesTags: ["aurixScenesV1"],
    }),
    postAurixRunsceneV1: build.mutation<ServiceAnswer, OfDevice & { id: number }>({
      query: post("v1/aurix/runscene"),
      invalidatesTags: ["aurixRunsceneV1", "aurixZonesV1"],
      // A zone's earlier source and mute, chosen a moment ago, would else stand for what the scene has set.
      onQueryStarted({ deviceId, id }, mutation): void {
        // Only looks into the cache and requests nothing. If the scenes were not read for this
        // device, `configs` is empty and the patch changes no zone.
        const { data } = scenesApi.endpoints.fetchAurixScenes.select({ deviceId })(mutation.getState() as never);
        const configs = data?.scenes.find((scene) => scene.id === id)?.zoneConfigs.filter(({ enabled }) => enabled) ?? [];
        const patch = patchOne(zonesApi.endpoints.getAurixZonesV1, { deviceId }, ({ zones }) => {
          for (const zone of zones) {
            const config = configs.find(({ id: zoneId }) => zoneId === zone.id);
            if (!config) continue;
            // The mute follows from the volume, as a config has no field for it. A config with
            // volume 0 and `sourceId` -1 gives volume 0 and `isMuted` true, and the zone's source
            // stays.
            Object.assign(zone, { volume: config.volume, isMuted: config.volume === 0 });
            if (config.sourceId !== KEEPS_SOURCE) zone.source = config.sourceId;
          }
        });
        patchOnSuccess(mutation, reportedLate(patch));
      },
    }),
  }),
});

export const { useFetchAurixScenesQuery, usePostAurixRunsceneV1Mutation } = scenesApi;

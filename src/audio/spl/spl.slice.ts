/*
 * Holds the requests for a wall plate's settings and for the read rates of its linked zones, with
 * the cache updates that go with their writes. Settings are merged by a shared helper, while a
 * written zone has to be found in its list first. Both posts invalidate the tag of their own read,
 * and the stored records wrap the same two reads for writers that need them in turn.
 */
import { api } from "~/services/api";
import { mergeSettings, patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, getListUnder, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import type { OfDevice } from "../aurixRequests";
import type { AurixLinkedDspZone, AurixSplSettings } from "./spl";

/**
 * Neither id is enough by itself, as zones of different devices may share a zone id: device 4 with
 * zone 2 gives "4/2", which differs from "5/2".
 */
const zoneKey = ({ dspDeviceId, dspZoneId }: AurixLinkedDspZone) => `${dspDeviceId}/${dspZoneId}`;

const splApi = api.enhanceEndpoints({ addTagTypes: ["aurixSplV1", "aurixSpldatareadrateV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getAurixSplV1: build.query<AurixSplSettings, OfDevice>({ query: get("v1/aurix/spl"), providesTags: ["aurixSplV1"] }),
    postAurixSplV1: build.mutation<ServiceAnswer, OfDevice & Partial<AurixSplSettings>>({
      query: post("v1/aurix/spl"),
      // The `void` annotation is needed because the body refers to `splApi`: inferring the return
      // type would make the type of `splApi` depend on itself.
      onQueryStarted: (write, mutation): void => mergeSettings(mutation, splApi.endpoints.getAurixSplV1, write),
      invalidatesTags: ["aurixSplV1"],
    }),
    getAurixSpldatareadrateV1: build.query<{ linkedDspZones: AurixLinkedDspZone[] }, OfDevice>({
      query: getListUnder("linkedDspZones")("v1/aurix/spldatareadrate"),
      providesTags: ["aurixSpldatareadrateV1"],
    }),
    postAurixSpldatareadrateV1: build.mutation<ServiceAnswer, OfDevice & AurixLinkedDspZone>({
      query: post("v1/aurix/spldatareadrate"),
      onQueryStarted({ deviceId, ...written }, mutation): void {
        const patch = patchOne(splApi.endpoints.getAurixSpldatareadrateV1, { deviceId }, ({ linkedDspZones }) => {
          // A zone that has left the list is not put back: its fields land in a throwaway object.
          Object.assign(linkedDspZones.find((zone) => zoneKey(zone) === zoneKey(written)) ?? {}, written);
        });
        // Nothing is patched before the service accepts the write. What a user sees until then is
        // laid over the list by `useAurixSplDataReadRate`.
        patchOnSuccess(mutation, reportedLate(patch, { itemKey: ["dspDeviceId dspZoneId"] }));
      },
      invalidatesTags: ["aurixSpldatareadrateV1"],
    }),
  }),
});

export const {
  useGetAurixSplV1Query,
  usePostAurixSplV1Mutation,
  useGetAurixSpldatareadrateV1Query,
  usePostAurixSpldatareadrateV1Mutation,
} = splApi;

export const storedSplSettings = (deviceId: string) => storedRecord(splApi.endpoints.getAurixSplV1, { deviceId });

export const storedReadRates = (deviceId: string) => storedRecord(splApi.endpoints.getAurixSpldatareadrateV1, { deviceId });

/*
 * Adds endpoints to the shared api that read and write one device's name and its four casting
 * services, and exports their generated hooks. Both writes touch the cache twice: they hand
 * patchOnSuccess a patch of the matching read for the same deviceId, and they invalidate that
 * read's tag. Name and services carry separate tags, so writing one does not cause the other to be
 * read again.
 */
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type CastServices = Record<"airplay" | "bluetooth" | "googleCast" | "spotify", boolean>;

type OfDevice = { deviceId: string };

const DETAILS = "quorinDetailsV1";
const SERVICES = "quorinServicesV1";

const castDeviceApi = api.enhanceEndpoints({ addTagTypes: [DETAILS, SERVICES] }).injectEndpoints({
  endpoints: (build) => ({
    getQuorinDetailsV1: build.query<{ data: { deviceName: string } }, OfDevice>({
      query: get("v1/quorin/details"),
      providesTags: [DETAILS],
    }),
    postQuorinDetailsV1: build.mutation<ServiceAnswer, OfDevice & { deviceName: string; hostname: string }>({
      query: post("v1/quorin/details"),
      invalidatesTags: [DETAILS],
      // The hostname travels in the request but is left out here, because the cached record holds
      // only deviceName.
      onQueryStarted({ deviceId, deviceName }, mutation): void {
        // The constant may be used inside its own initializer because this callback runs only once
        // a mutation has started.
        const patch = patchOne(
          castDeviceApi.endpoints.getQuorinDetailsV1,
          { deviceId },
          ({ data }) => void Object.assign(data, { deviceName }),
        );
        patchOnSuccess(mutation, reportedLate(patch));
      },
    }),
    getQuorinServicesV1: build.query<{ data: CastServices }, OfDevice>({ query: get("v1/quorin/services"), providesTags: [SERVICES] }),
    postQuorinServicesV1: build.mutation<ServiceAnswer, OfDevice & CastServices>({
      query: post("v1/quorin/services"),
      invalidatesTags: [SERVICES],
      // Taking deviceId out first keeps it from being merged into the cached services; all that
      // remains is copied.
      onQueryStarted({ deviceId, ...services }, mutation): void {
        const patch = patchOne(castDeviceApi.endpoints.getQuorinServicesV1, { deviceId }, ({ data }) => void Object.assign(data, services));
        patchOnSuccess(mutation, reportedLate(patch));
      },
    }),
  }),
});

export const { useGetQuorinDetailsV1Query, useGetQuorinServicesV1Query, usePostQuorinDetailsV1Mutation, usePostQuorinServicesV1Mutation } =
  castDeviceApi;

export const storedCastName = (deviceId: string) => storedRecord(castDeviceApi.endpoints.getQuorinDetailsV1, { deviceId });
export const storedCastServices = (deviceId: string) => storedRecord(castDeviceApi.endpoints.getQuorinServicesV1, { deviceId });

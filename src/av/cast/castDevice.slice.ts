import { api } from "~/services/api";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";

export type CastServices = Record<"airplay" | "bluetooth" | "googleCast" | "spotify", boolean>;

type OfDevice = { deviceId: string };

const castDeviceApi = api.injectEndpoints({
  endpoints: (build) => ({
    getQuorinDetailsV1: build.query<{ data: { deviceName: string } }, OfDevice>({ query: get("v1/quorin/details") }),
    postQuorinDetailsV1: build.mutation<ServiceAnswer, OfDevice & { deviceName: string; hostname: string }>({
      query: post("v1/quorin/details"),
    }),
    getQuorinServicesV1: build.query<{ data: CastServices }, OfDevice>({ query: get("v1/quorin/services") }),
    postQuorinServicesV1: build.mutation<ServiceAnswer, OfDevice & CastServices>({ query: post("v1/quorin/services") }),
  }),
});

export const { usePostQuorinDetailsV1Mutation, usePostQuorinServicesV1Mutation } = castDeviceApi;

export const storedCastName = (deviceId: string) => storedRecord(castDeviceApi.endpoints.getQuorinDetailsV1, { deviceId });
export const storedCastServices = (deviceId: string) => storedRecord(castDeviceApi.endpoints.getQuorinServicesV1, { deviceId });

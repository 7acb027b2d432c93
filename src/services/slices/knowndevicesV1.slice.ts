import { api } from "../api";
import { del, get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/** A browser or phone from which a password sign-in asks for no verification code. */
export type KnownDevice = { knownDeviceId?: string; name?: string; model?: string; os?: string; ipAddress?: string; createdAt?: string };

export type KnownDevicesAnswer = KnownDevice[] | { items?: KnownDevice[] } | null;

export function knownDevicesIn(answer: KnownDevicesAnswer): KnownDevice[] {
  const devices = Array.isArray(answer) ? answer : answer?.items;
  return Array.isArray(devices) ? devices : [];
}

const staleAfterSuccess = (_answer: unknown, failure: unknown) => (failure ? [] : ["knowndevicesV1" as const]);

export const knowndevicesV1Api = api.enhanceEndpoints({ addTagTypes: ["knowndevicesV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKnowndevicesV1: build.query<KnownDevice[], { parentUser: string }>({
      query: get("v1/knowndevices"),
      transformResponse: knownDevicesIn,
      providesTags: ["knowndevicesV1"],
    }),
    putKnowndevicesV1: build.mutation<ServiceAnswer, { ids: string[]; properties: { name: string } }>({
      query: put("v1/knowndevices"),
      invalidatesTags: staleAfterSuccess,
    }),
    deleteKnowndevicesV1: build.mutation<ServiceAnswer, { ids: string[] }>({
      query: del("v1/knowndevices"),
      invalidatesTags: staleAfterSuccess,
    }),
  }),
});

export const { useGetKnowndevicesV1Query, usePutKnowndevicesV1Mutation, useDeleteKnowndevicesV1Mutation } = knowndevicesV1Api;

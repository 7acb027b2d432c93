/*
 * Adds the amplifier's io and accessories reads to the shared `api` and exports their hooks. The
 * io read is also tagged `AUDIO_STATUS`, so a write that invalidates that tag makes a mounted io
 * read fetch again, while the accessories keep to a tag of their own.
 */
import { api } from "~/services/api";
import { get, getListUnder } from "~/services/requests";
import type { OfDevice } from "../../aurixRequests";
import { AUDIO_STATUS } from "../orrinSetting";

export type IoItem = { title: string; prefix?: string; isActive?: boolean };
export type SummaryGroup = { title: string; items?: IoItem[] };
export type IoZone = { label?: string; roomName?: string; roomId?: string; state?: string; volume?: number };
export type IoOutput = { roomId?: string; roomName?: string; currentInput?: string; volume?: number };
export type IoInput = { name: string; type: string; resolution?: string; state: string };
export type Accessory = { name: string; type?: string; isConnected?: boolean };

/**
 * Any part may be absent from an answer, so whoever reads it has to fall back on an empty list.
 */
type IoSummary = { summaryGroups?: SummaryGroup[]; zones?: IoZone[]; outputs?: IoOutput[]; inputs?: IoInput[] };

const IO = "orrinDeviceIdIoV1";
const ACCESSORIES = "orrinDeviceIdAccessoriesV1";

/**
 * The tag types are added before the endpoints, whose `providesTags` may only name types that the
 * api knows.
 */
const orrinIoApi = api.enhanceEndpoints({ addTagTypes: [IO, ACCESSORIES, AUDIO_STATUS] }).injectEndpoints({
  endpoints: (build) => ({
    getOrrinDeviceIdIoV1: build.query<IoSummary, OfDevice>({ query: get("v1/orrin/{deviceId}/io"), providesTags: [IO, AUDIO_STATUS] }),
    getOrrinDeviceIdAccessoriesV1: build.query<{ accessories: Accessory[] }, OfDevice>({
      query: getListUnder("accessories")("v1/orrin/{deviceId}/accessories"),
      providesTags: [ACCESSORIES],
    }),
  }),
});

export const { useGetOrrinDeviceIdIoV1Query, useGetOrrinDeviceIdAccessoriesV1Query } = orrinIoApi;

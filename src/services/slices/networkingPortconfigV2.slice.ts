/*
 * Reads a device's port configuration through v2, which can add `avProfileLastSaved`. There is no
 * write here: the v1 mutation patches this entry and invalidates its tag.
 */
import { api } from "../api";
import { get } from "../requests";
import type { PortConfig } from "./NetworkPort";

export const networkingPortconfigV2Api = api.enhanceEndpoints({ addTagTypes: ["networkingPortconfigV2"] }).injectEndpoints({
  endpoints: (build) => ({
    getNetworkingPortconfigV2: build.query<PortConfig & { avProfileLastSaved?: string }, { deviceId: string }>({
      query: get("v2/networking/portconfig"),
      providesTags: ["networkingPortconfigV2"],
    }),
  }),
});

export const { useGetNetworkingPortconfigV2Query } = networkingPortconfigV2Api;

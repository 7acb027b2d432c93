import { api } from "../api";
import { devicePlaceTags } from "../devices/devicePatches";
import { getList, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/** A device seen on this location's network, with the location that it is claimed to now. */
export type DiscoveredDevice = { model: string; macAddress: string; locationId?: string; locationName?: string };

export type DiscoveredDevices = { items: DiscoveredDevice[]; claimedDevicesNumber?: number; unclaimedDevicesNumber?: number };

const changedByTakeover = ["locationsTakeoverfinishV1", "locationsLocationIdDiscoveredDevicesV1", ...devicePlaceTags] as const;

const discoveredDevicesApi = api.enhanceEndpoints({ addTagTypes: changedByTakeover }).injectEndpoints({
  endpoints: (build) => ({
    getLocationsLocationIdDiscoveredDevicesV1: build.query<DiscoveredDevices, { locationId: string }>({
      query: getList("v1/locations/{locationId}/discovered-devices"),
      providesTags: ["locationsLocationIdDiscoveredDevicesV1"],
    }),
    /** Brings over the devices that other locations have claimed. */
    putLocationsTakeoverfinishV1: build.mutation<ServiceAnswer, { locationId: string; fromLocationIds: string[] }>({
      query: put("v1/locations/takeoverfinish"),
      invalidatesTags: changedByTakeover,
    }),
  }),
});

export const { useGetLocationsLocationIdDiscoveredDevicesV1Query, usePutLocationsTakeoverfinishV1Mutation } = discoveredDevicesApi;

/*
 * Reads the devices discovered on a location's network. Finishing a takeover invalidates this tag,
 * so a list on screen is read again once devices have changed their location.
 */
import { api } from "../api";
import { getList } from "../requests";

/** A device seen on this location's network, with the location that it is claimed to now. */
export type DiscoveredDevice = { model: string; macAddress: string; locationId?: string; locationName?: string };

/**
 * The two counts can be absent, which is not the same as zero, so a reader should not take a
 * missing count for "none".
 */
export type DiscoveredDevices = { items: DiscoveredDevice[]; claimedDevicesNumber?: number; unclaimedDevicesNumber?: number };

export const locationsLocationIdDiscoveredDevicesV1Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsLocationIdDiscoveredDevicesV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsLocationIdDiscoveredDevicesV1: build.query<DiscoveredDevices, { locationId: string }>({
        query: getList("v1/locations/{locationId}/discovered-devices"),
        providesTags: ["locationsLocationIdDiscoveredDevicesV1"],
      }),
    }),
  });

export const { useGetLocationsLocationIdDiscoveredDevicesV1Query } = locationsLocationIdDiscoveredDevicesV1Api;

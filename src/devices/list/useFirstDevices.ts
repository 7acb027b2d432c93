import { skipToken } from "@reduxjs/toolkit/query";
import { use } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { api } from "~/services/api";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { filterPair } from "~/services/filters";
import { getList } from "~/services/requests";
import type { ListQuery, PagedResult } from "~/services/serviceAnswer";

/** More than a screen holds. */
const FIRST_PAGE_SIZE = 50;

const { useGetFirstDevicesQuery } = api.injectEndpoints({
  endpoints: (build) => ({
    getFirstDevices: build.query<PagedResult<DeviceListItem>, ListQuery>({ query: getList("v1/devices"), keepUnusedDataFor: 0 }),
  }),
});

/** The top of a large location's list, to be shown while the whole of it is on its way. */
export function useFirstDevices(isWaiting: boolean): DeviceListItem[] | undefined {
  const location = use(LocationContext).locationData;
  const isWorthIt = isWaiting && location && location.deviceCount > FIRST_PAGE_SIZE;
  const query = isWorthIt && { filter: filterPair("locationId", location.locationId), sort: "name:asc", offset: 0, limit: FIRST_PAGE_SIZE };
  return useGetFirstDevicesQuery(query || skipToken).currentData?.items;
}

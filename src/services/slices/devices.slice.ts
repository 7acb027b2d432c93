/*
 * Reads the device list and the details of one device. Both endpoints use queryFn instead of
 * query, because either may answer without a request: the list when its filter carries a missing
 * location id, the details when the id is that of a sample device. A list is put together from its
 * pages, then passes through markRestoring and withNames before it is cached.
 */
import type { FetchBaseQueryError } from "@reduxjs/toolkit/query";
import { readAllPages } from "../allPages";
import { api } from "../api";
import type { DeviceListItem } from "../devices/DeviceListItem";
import type { DeviceDetailsRecord } from "../devices/deviceDetails";
import { markRestoring, scheduleLapses } from "../devices/restoreMarker";
import { isSampleDevice, sampleDeviceRecord } from "../devices/sampleBulbs";
import { get, getList } from "../requests";
import type { PagedResult } from "../serviceAnswer";
import { withNames } from "./withNames";

/** `limit` is the size of a page; the answer always holds every device. Without a filter it is the inventory. */
export type DevicesQuery = { filter?: string; limit?: number; sort?: string; [further: string]: unknown };

const readDevices = getList("v1/devices");
const readDetails = get("v1/devices/details");
/**
 * A separate step, so that queryFn below can invalidate devicesV1 through taggedApi without
 * referring to devicesApi inside its own initializer.
 */
const taggedApi = api.enhanceEndpoints({ addTagTypes: ["devicesV1", "devicesDetailsV1"] });

/** What a missing id turns into on its way through a text. */
const MISSING_IDS = ["", "undefined", "null", "None", "nil"];

/**
 * Everything after `locationId:` counts as the id. `locationId:undefined` yields an error,
 * `locationId:42` passes, and so does a filter without locationId, which has no id to check.
 */
function checkLocation(filter = ""): FetchBaseQueryError | undefined {
  const locationId = filter.match(/locationId:(.*)/s)?.[1].trim();
  if (locationId === undefined || !MISSING_IDS.includes(locationId)) return undefined;
  return { status: "CUSTOM_ERROR", error: "Valid Location ID is required", data: `Invalid locationId: "${locationId || "(empty)"}"` };
}

export const devicesApi = taggedApi.injectEndpoints({
  endpoints: (build) => ({
    getDevicesV1: build.query<PagedResult<DeviceListItem>, DevicesQuery>({
      async queryFn(query, { dispatch }, _options, send) {
        const error = checkLocation(query.filter);
        if (error) return { error };

        // Later spreads win: the count is sorted by deviceId only if the query brings no sort of
        // its own, and the page settings override what the query says.
        const answer = await readAllPages<DeviceListItem>(
          (page, purpose) => send(readDevices({ ...(purpose === "count" && { sort: "deviceId:asc" }), ...query, ...page })),
          { limit: query.limit },
        );
        if ("error" in answer) return answer;

        // When called, this has the list read again, so that the marks are worked out afresh.
        scheduleLapses(() => dispatch(taggedApi.util.invalidateTags(["devicesV1"])));
        return { data: withNames({ ...answer.data, items: markRestoring(answer.data.items) }) };
      },
      providesTags: ["devicesV1"],
    }),
    getDevicesDetailsV1: build.query<DeviceDetailsRecord, { deviceId: string }>({
      async queryFn({ deviceId }, _context, _options, send) {
        if (isSampleDevice(deviceId)) return { data: sampleDeviceRecord(deviceId) };
        const { data, error } = await send(readDetails({ deviceId }));
        return error ? { error } : { data: data as DeviceDetailsRecord };
      },
      providesTags: ["devicesDetailsV1"],
    }),
  }),
});

export const { useGetDevicesV1Query, useGetDevicesDetailsV1Query } = devicesApi;
export const { getDevicesV1 } = devicesApi.endpoints;

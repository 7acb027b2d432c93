/*
 * Adds the requests for the optimization schedule and the site's country to the shared API. A
 * country write invalidates the site's tags, so cached site data is read again. The schedule
 * requests carry no tags, so changing the schedule refreshes no cached read by itself.
 */
import { api } from "~/services/api";
import { del, get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { siteWifiTags } from "../site/siteWifi.slice";
import type { StoredSchedule } from "./optimizationSchedule";

type OfLocation = { locationId: string };

/**
 * The tags must be registered here before an endpoint may name them in `invalidatesTags`.
 */
export const wifiAdminApi = api.enhanceEndpoints({ addTagTypes: [...siteWifiTags] }).injectEndpoints({
  endpoints: (build) => ({
    getChannelOptimizationSchedule: build.query<StoredSchedule, OfLocation>({ query: get("v1/wifi/optimizationschedule") }),
    deleteChannelOptimizationSchedule: build.mutation<ServiceAnswer, OfLocation>({ query: del("v1/wifi/optimizationschedule") }),
    updateChannelOptimizationScheduler: build.mutation<ServiceAnswer, OfLocation & StoredSchedule>({
      query: put("v1/wifi/optimizationschedule"),
    }),
    updateWifiCountry: build.mutation<ServiceAnswer, OfLocation & { countryCode: string }>({
      query: put("v1/wifi/country"),
      invalidatesTags: siteWifiTags,
    }),
  }),
});

/*
 * Reads and replaces the scanned ports of one location. The write does not touch the cache itself:
 * it invalidates the tag, and a list in use is then read again, so the screen shows what the
 * service has stored and not what was sent. Since the tag list is fixed, this also happens after
 * an error answer, and until the new read arrives the old ports remain visible.
 */
import { api } from "../api";
import { get, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import type { PortScanSettings, ScannedPort } from "./hubPortscansettingsV1.slice";

export const locationsLocationIdPortscansettingsV1Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsLocationIdPortscansettingsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsLocationIdPortscansettingsV1: build.query<PortScanSettings, { locationId: string }>({
        query: get("v1/locations/{locationId}/portscansettings"),
        providesTags: ["locationsLocationIdPortscansettingsV1"],
      }),
      putLocationsLocationIdPortscansettingsV1: build.mutation<ServiceAnswer, { locationId: string; ports: ScannedPort[] }>({
        query: put("v1/locations/{locationId}/portscansettings"),
        invalidatesTags: ["locationsLocationIdPortscansettingsV1"],
      }),
    }),
  });

export const { useGetLocationsLocationIdPortscansettingsV1Query, usePutLocationsLocationIdPortscansettingsV1Mutation } =
  locationsLocationIdPortscansettingsV1Api;

/** @unlinked A read on demand goes through `storedRecord`. */
export const { useLazyGetLocationsLocationIdPortscansettingsV1Query } = locationsLocationIdPortscansettingsV1Api;

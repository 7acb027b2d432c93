/*
 * Reads the default list of scanned ports. The query takes no argument, so there is a single cache
 * entry that serves every location and device. It has the same type as a stored list, and the two
 * can be handled by the same code.
 */
import { api } from "../api";
import { get } from "../requests";
import type { PortScanSettings } from "./hubPortscansettingsV1.slice";

export const locationsPortscansettingsDefaultportsV1Api = api
  .enhanceEndpoints({ addTagTypes: ["locationsPortscansettingsDefaultportsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getLocationsPortscansettingsDefaultportsV1: build.query<PortScanSettings, void>({
        query: get("v1/locations/portscansettings/defaults"),
        providesTags: ["locationsPortscansettingsDefaultportsV1"],
      }),
    }),
  });

export const { useGetLocationsPortscansettingsDefaultportsV1Query } = locationsPortscansettingsDefaultportsV1Api;

/** @unlinked A read on demand goes through `storedRecord`. */
export const { useLazyGetLocationsPortscansettingsDefaultportsV1Query } = locationsPortscansettingsDefaultportsV1Api;

/*
 * Adds the driver endpoints to the shared api. The details carry a tag that installing
 * invalidates, so a mounted view reads them again by itself. Uninstalling has no such effect, and
 * its caller has to reread them.
 */
import { api } from "~/services/api";
import { get, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export type DriverDetails = { enabled?: boolean; driverId?: string; primaryConnectionState?: string };
/** Each installation has a `driverId` of its own. */
export type InstalledDriver = { deviceId: string; driverId: string };
type DriverFile = { deviceId: string; fileName: string };

export const DRIVER_DETAILS = "driversDetailsV1";

/**
 * The tag type has to be added before the endpoints are injected, or their tags would not be known
 * to the types.
 */
export const driversApi = api.enhanceEndpoints({ addTagTypes: [DRIVER_DETAILS] }).injectEndpoints({
  endpoints: (build) => ({
    getDriversDetailsV1: build.query<{ results?: DriverDetails }, { deviceId: string }>({
      query: get("v1/drivers/details"),
      providesTags: [DRIVER_DETAILS],
    }),
    getDriversSearchV1: build.query<{ results?: { available?: boolean } }, DriverFile>({ query: get("v1/drivers/search") }),
    postDriversInstallV1: build.mutation<ServiceAnswer, DriverFile>({
      query: post("v1/drivers/install"),
      invalidatesTags: [DRIVER_DETAILS],
    }),
    postDriversUninstallV1: build.mutation<ServiceAnswer, InstalledDriver>({ query: post("v1/drivers/uninstall") }),
  }),
});

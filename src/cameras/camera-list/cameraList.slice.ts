/*
 * Adds the query that lists a location's cameras, with the address details and the connection
 * state that a screen needs for choosing among them.
 */
import { api } from "~/services/api";
import { getListUnder } from "~/services/requests";

export type CameraListEntry = { deviceId: string; name: string; ipAddress: string; macAddress: string; isConnected: boolean };

export const { useFetchCameraListQuery } = api.injectEndpoints({
  endpoints: (build) => ({
    fetchCameraList: build.query<{ cameras: CameraListEntry[] }, { locationId: string }>({
      query: getListUnder("cameras")("v1/oculin/cameras"),
    }),
  }),
});

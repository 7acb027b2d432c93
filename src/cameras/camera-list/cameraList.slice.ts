import { api } from "~/services/api";
import { get } from "~/services/requests";

export type CameraListEntry = { deviceId: string; name: string; ipAddress: string; macAddress: string; isConnected: boolean };

export const { useFetchCameraListQuery } = api.injectEndpoints({
  endpoints: (build) => ({
    fetchCameraList: build.query<{ cameras?: CameraListEntry[] }, { locationId: string }>({ query: get("v1/oculin/cameras") }),
  }),
});

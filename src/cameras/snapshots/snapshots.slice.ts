import { api } from "~/services/api";
import { get } from "~/services/requests";

/** `deviceId` is the agent, which fetches `internalPath` from the camera at `targetMac`. */
type RelayedSnapshotQuery = { deviceId?: string; protocol?: string; internalPath: string; targetMac?: string };

export const { useLazyGetDevicesSnapshotV1Query } = api.enhanceEndpoints({ addTagTypes: ["devicesSnapshotV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getDevicesSnapshotV1: build.query<{ url?: unknown }, RelayedSnapshotQuery>({
      query: get("v1/devices/snapshot"),
      providesTags: ["devicesSnapshotV1"],
      keepUnusedDataFor: 0,
    }),
  }),
});

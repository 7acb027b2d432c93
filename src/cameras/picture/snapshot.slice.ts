import { api } from "~/services/api";
import { get } from "~/services/requests";

/** `data` is the picture in base64. */
export type CameraSnapshot = { result: { mime: string; data: string } };

/** `streamId` is the stream or channel, counted from 0, as a decimal text. */
export type SnapshotQuery = { deviceId: string; streamId?: string };

export const { useGetOculinSnapshotV1Query, useLazyGetOculinSnapshotV1Query } = api.injectEndpoints({
  endpoints: (build) => ({
    /** Screens ask through `useCameraSnapshotQuery`, which checks the right. */
    getOculinSnapshotV1: build.query<CameraSnapshot, SnapshotQuery>({
      query: get("v1/oculin/snapshot"),
      transformResponse: ({ result }: { result?: Partial<CameraSnapshot["result"]> }) => ({
        result: { mime: result?.mime || "image/jpeg", data: result?.data ?? "" },
      }),
      // A picture of somebody's home goes with the screen that showed it.
      keepUnusedDataFor: 0,
    }),
  }),
});

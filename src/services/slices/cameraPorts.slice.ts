import { api } from "../api";
import { get } from "../requests";

/** `wsPort` is that of the camera's WebSocket service, which carries the live video. */
export type CameraPortConfig = Record<"httpPort" | "httpsPort" | "longPollingPort" | "netPort" | "rtspPort" | "wsPort", number>;

export const { useGetOculinPortconfigV1Query } = api.enhanceEndpoints({ addTagTypes: ["oculinPortconfigV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getOculinPortconfigV1: build.query<CameraPortConfig, { deviceId: string }>({
      query: get("v1/oculin/portconfig"),
      providesTags: ["oculinPortconfigV1"],
    }),
  }),
});

import { api } from "../api";
import { get } from "../requests";

/** `director` is the state of the program that runs the project: "locked", "parsing", "initializing" and others. */
export type KeysteadStatus = { statusInfo?: { director?: string } };

export const keysteadStatusV1Api = api.enhanceEndpoints({ addTagTypes: ["keysteadStatusV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadStatusV1: build.query<KeysteadStatus, { deviceId: string }>({
      query: get("v1/keystead/status"),
      providesTags: ["keysteadStatusV1"],
    }),
  }),
});

export const { useGetKeysteadStatusV1Query, useLazyGetKeysteadStatusV1Query } = keysteadStatusV1Api;

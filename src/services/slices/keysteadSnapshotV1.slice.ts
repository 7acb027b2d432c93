import { api } from "../api";
import { get } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/** Reading is an order: the service collects the controller's logs and mails the user a link. */
export const keysteadSnapshotV1Api = api.enhanceEndpoints({ addTagTypes: ["keysteadSnapshotV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadSnapshotV1: build.query<ServiceAnswer, { deviceId: string; async?: boolean }>({
      query: get("v1/keystead/snapshot"),
      providesTags: ["keysteadSnapshotV1"],
    }),
  }),
});

export const { useLazyGetKeysteadSnapshotV1Query } = keysteadSnapshotV1Api;

import { api } from "../api";
import { getList } from "../requests";
import type { ListQuery, PagedResult } from "../serviceAnswer";

export type ControllerHistoryEntry = { key: number | string; eventTime: string; subcategory: string; description: string };

export const keysteadDeviceIdHistoryV1Api = api.enhanceEndpoints({ addTagTypes: ["keysteadDeviceIdHistoryV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getKeysteadDeviceIdHistoryV1: build.query<PagedResult<ControllerHistoryEntry>, ListQuery & { deviceId: string }>({
      query: getList("v1/keystead/{deviceId}/history"),
      providesTags: ["keysteadDeviceIdHistoryV1"],
    }),
  }),
});

export const { useGetKeysteadDeviceIdHistoryV1Query } = keysteadDeviceIdHistoryV1Api;

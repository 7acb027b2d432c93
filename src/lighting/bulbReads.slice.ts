import { api } from "~/services/api";
import { get } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";
import type { Bulb, BulbGroup } from "./bulb";

type AtLocation = { locationId: string };
type GroupList = { response?: { groups?: BulbGroup[] } };

/** By its number of bulbs a group counts as empty, and may then be deleted. */
const withCount = (group: BulbGroup): BulbGroup => ({ total_devices: group.bulbs?.length, ...group });

// A bulb is either in a group or in the list of the ungrouped, so every change touches both.
export const BULBS = ["lightingBulbsV1"] as const;

export const bulbReadsApi = api.enhanceEndpoints({ addTagTypes: BULBS }).injectEndpoints({
  endpoints: (build) => ({
    getBulbGroups: build.query<GroupList, AtLocation>({
      query: get("v1/lighting/groups"),
      transformResponse: ({ response }: GroupList) => ({ response: { groups: (response?.groups ?? []).map(withCount) } }),
      providesTags: BULBS,
    }),
    getBulbGroupDetails: build.query<BulbGroup, AtLocation & { groupId: number }>({
      query: get("v1/lighting/groups/{groupId}"),
      transformResponse: withCount,
      providesTags: BULBS,
    }),
    getMeshBulbs: build.query<{ get_devices?: { devices?: Bulb[] } }, AtLocation & { provisionalOnly: boolean }>({
      query: get("v1/lighting/bulbs"),
      providesTags: BULBS,
    }),
  }),
});

export const { useGetBulbGroupsQuery, useGetBulbGroupDetailsQuery, useGetMeshBulbsQuery } = bulbReadsApi;

export const readBulbGroup = (locationId: string, groupId: number) =>
  storedRecord(bulbReadsApi.endpoints.getBulbGroupDetails, { locationId, groupId }).read();

import { api } from "~/services/api";
import { del, get, post, put } from "~/services/requests";
import { storedRecord } from "~/services/storedRecord";
import type { Bulb, BulbGroup, BulbGroupType } from "./bulb";

export const FLASH_SECONDS = 40;

export type ZigbeeMesh = { zservers?: { deviceId: string; name?: string }[]; join_window_open?: boolean };

export type SmartBulbRequirements = {
  response?: { registered?: boolean; needs_os_update?: boolean; sync_agent_installed?: boolean; smart_bulb_req_installed?: boolean };
};

/** The controller's verdict comes in a successful answer: `status` is 0 when the change was done. */
export type LightingAnswer = { status?: number; response?: { status?: number; group_id?: number } } | null;

export const isDone = (answer?: LightingAnswer) => answer?.status === 0 || answer?.response?.status === 0;

/** For the operations whose answer need not have a `status`. */
export const isRefused = (answer?: LightingAnswer) => Boolean(answer?.status ?? answer?.response?.status);

type AtLocation = { locationId: string };
type Ids = (number | string)[];
type Change<Fields> = AtLocation & Fields;

// A bulb is either in a group or in the list of the ungrouped, so every change touches both.
const BULBS = ["lightingBulbsV1"] as const;
const MESH = ["zigbeeInfoV1"] as const;

export const lightingApi = api.enhanceEndpoints({ addTagTypes: [...BULBS, ...MESH] }).injectEndpoints({
  endpoints: (build) => ({
    getSmartBulbRequirements: build.query<SmartBulbRequirements, AtLocation>({ query: get("v1/lighting/requirements") }),

    getBulbGroups: build.query<{ response?: { groups?: BulbGroup[] } }, AtLocation>({
      query: get("v1/lighting/groups"),
      providesTags: BULBS,
    }),
    getBulbGroupDetails: build.query<BulbGroup, AtLocation & { groupId: number }>({
      query: get("v1/lighting/groups/{groupId}"),
      providesTags: BULBS,
    }),
    createBulbGroup: build.mutation<LightingAnswer, Change<{ name: string; room: string; type: BulbGroupType }>>({
      query: post("v1/lighting/groups"),
      invalidatesTags: BULBS,
    }),
    updateBulbGroup: build.mutation<LightingAnswer, Change<{ id: number; name?: string; room?: string }>>({
      query: put("v1/lighting/groups"),
      invalidatesTags: BULBS,
    }),
    deleteBulbGroups: build.mutation<LightingAnswer, Change<{ ids: number[] }>>({
      query: del("v1/lighting/groups"),
      invalidatesTags: BULBS,
    }),
    addBulbsToGroup: build.mutation<LightingAnswer, Change<{ group_id: number; bulb_device_ids: Ids }>>({
      query: post("v1/lighting/groups/{group_id}/bulbs"),
      invalidatesTags: BULBS,
    }),
    ungroupBulbs: build.mutation<LightingAnswer, Change<{ group_id: number; bulb_device_ids: number[] }>>({
      query: del("v1/lighting/groups/{group_id}/bulbs"),
      invalidatesTags: BULBS,
    }),

    getMeshBulbs: build.query<{ get_devices?: { devices?: Bulb[] } }, AtLocation & { provisionalOnly: boolean }>({
      query: get("v1/lighting/bulbs"),
      providesTags: BULBS,
    }),
    renameBulb: build.mutation<LightingAnswer, Change<Pick<Bulb, "id" | "name">>>({
      query: put("v1/lighting/bulbs"),
      invalidatesTags: BULBS,
    }),
    removeBulbsFromMesh: build.mutation<LightingAnswer, Change<{ bulb_device_ids: number[] }>>({
      query: del("v1/lighting/bulbs"),
      invalidatesTags: BULBS,
    }),
    rebootBulb: build.mutation<LightingAnswer, Change<Pick<Bulb, "id">>>({ query: post("v1/lighting/bulbs/reboot") }),
    startBulbFlash: build.mutation<LightingAnswer, Change<{ bulb_or_group_ids: Ids; duration: number }>>({
      query: post("v1/lighting/flash"),
    }),
    stopBulbFlash: build.mutation<LightingAnswer, Change<{ bulb_or_group_ids: Ids }>>({ query: del("v1/lighting/flash") }),

    getZigbeeInfo: build.query<{ zigbee_info?: ZigbeeMesh }, AtLocation>({ query: get("v1/zigbee/info"), providesTags: MESH }),
    startZigbeeScan: build.mutation<LightingAnswer, Change<{ zigbee_scanner_id: string; timeout: number }>>({
      query: post("v1/zigbee/scan"),
      invalidatesTags: MESH,
    }),
    stopZigbeeScan: build.mutation<LightingAnswer, AtLocation>({ query: del("v1/zigbee/scan"), invalidatesTags: MESH }),
  }),
});

export const {
  useGetSmartBulbRequirementsQuery,
  useGetBulbGroupsQuery,
  useGetBulbGroupDetailsQuery,
  useCreateBulbGroupMutation,
  useUpdateBulbGroupMutation,
  useDeleteBulbGroupsMutation,
  useAddBulbsToGroupMutation,
  useUngroupBulbsMutation,
  useGetMeshBulbsQuery,
  useRenameBulbMutation,
  useRemoveBulbsFromMeshMutation,
  useRebootBulbMutation,
  useStartBulbFlashMutation,
  useStopBulbFlashMutation,
  useGetZigbeeInfoQuery,
  useStartZigbeeScanMutation,
  useStopZigbeeScanMutation,
} = lightingApi;

export const readBulbGroup = (locationId: string, groupId: number) =>
  storedRecord(lightingApi.endpoints.getBulbGroupDetails, { locationId, groupId }).read();

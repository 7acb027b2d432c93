/*
 * Adds the lighting and Zigbee endpoints to the shared api and exports their hooks. A mutation
 * passes its answer through a check of the controller's verdict, since a refusal can arrive in a
 * successful response. Those that change groups or bulbs then patch the cached lists on success
 * and invalidate the `BULBS` tags, so users see the change before a new read confirms it. Starting
 * or stopping a scan only invalidates the mesh information, and rebooting or flashing touches no
 * cached data.
 */
import { api } from "~/services/api";
import { patchOnSuccess } from "~/services/cachePatches";
import { accepted, del, get, post, put } from "~/services/requests";
import type { Bulb, BulbGroupType } from "./bulb";
import { bulbRenamed, bulbsMoved, bulbsRemoved, groupCreated, groupsDeleted, groupUpdated } from "./bulbPatches";
import { BULBS } from "./bulbReads.slice";

export const FLASH_SECONDS = 40;

/**
 * Both fields may be missing: the scan hook takes a missing `join_window_open` as closed and shows
 * `deviceId` where a name is missing.
 */
export type ZigbeeMesh = { zservers?: { deviceId: string; name?: string }[]; join_window_open?: boolean };

export type SmartBulbRequirements = {
  response?: { registered?: boolean; needs_os_update?: boolean; sync_agent_installed?: boolean; smart_bulb_req_installed?: boolean };
};

/**
 * The status may stand at the top or inside `response`, and the whole answer may be null, so the
 * checks below look in both places with optional chaining.
 */
type LightingAnswer = { status?: number; response?: { status?: number; group_id?: number } } | null;

// The controller's verdict comes in a successful answer: `status` is 0 when the change was done.
const isDone = (answer: unknown) => (answer as LightingAnswer)?.status === 0 || (answer as LightingAnswer)?.response?.status === 0;

/** For the operations whose answer need not have a `status`. */
const isNotRefused = (answer: unknown) => !((answer as LightingAnswer)?.status ?? (answer as LightingAnswer)?.response?.status);

/**
 * A null answer has no status and would pass `isNotRefused`, so a save also demands that there is
 * an answer. `{ response: { group_id: 501 } }` passes, while null and `{ status: 3 }` fail.
 */
const isSaved = (answer: unknown) => Boolean(answer) && isNotRefused(answer);

type AtLocation = { locationId: string };
type Ids = (number | string)[];
type Change<Fields> = AtLocation & Fields;

const MESH = ["zigbeeInfoV1"] as const;

export const lightingApi = api.enhanceEndpoints({ addTagTypes: [...BULBS, ...MESH] }).injectEndpoints({
  endpoints: (build) => ({
    getSmartBulbRequirements: build.query<SmartBulbRequirements, AtLocation>({ query: get("v1/lighting/requirements") }),

    createBulbGroup: build.mutation<LightingAnswer, Change<{ name: string; room: string; type: BulbGroupType }>>({
      query: accepted(post("v1/lighting/groups"), isSaved),
      // The new group's id is known only from the answer, so this waits for it before it builds
      // the patch. A failed request becomes undefined, since a rejection left uncaught here would
      // surface as an unhandled one.
      async onQueryStarted({ locationId, ...group }, mutation) {
        const id = await mutation.queryFulfilled.then(
          ({ data }) => data?.response?.group_id,
          () => undefined,
        );
        // Without an id there is nothing to patch with, and the new group appears only through the
        // reread that the invalidated tags cause.
        if (id !== undefined) patchOnSuccess(mutation, groupCreated(locationId, { ...group, id }));
      },
      invalidatesTags: BULBS,
    }),
    updateBulbGroup: build.mutation<LightingAnswer, Change<{ id: number; name?: string; room?: string }>>({
      query: accepted(put("v1/lighting/groups"), isSaved),
      // `change` holds just the fields that were sent, so a rename reaches the patch without a
      // `room`.
      onQueryStarted: ({ locationId, ...change }, mutation) => patchOnSuccess(mutation, groupUpdated(locationId, change)),
      invalidatesTags: BULBS,
    }),
    deleteBulbGroups: build.mutation<LightingAnswer, Change<{ ids: number[] }>>({
      query: accepted(del("v1/lighting/groups"), isDone),
      onQueryStarted: ({ locationId, ids }, mutation) => patchOnSuccess(mutation, groupsDeleted(locationId, ids)),
      invalidatesTags: BULBS,
    }),
    addBulbsToGroup: build.mutation<LightingAnswer, Change<{ group_id: number; bulb_device_ids: Ids }>>({
      query: accepted(post("v1/lighting/groups/{group_id}/bulbs"), isDone),
      // `group_id` fills the placeholder in the path and also tells the patch where the bulbs go.
      onQueryStarted: ({ locationId, bulb_device_ids, group_id }, mutation) =>
        patchOnSuccess(mutation, bulbsMoved(locationId, bulb_device_ids, Number(group_id))),
      invalidatesTags: BULBS,
    }),
    ungroupBulbs: build.mutation<LightingAnswer, Change<{ group_id: number; bulb_device_ids: number[] }>>({
      query: accepted(del("v1/lighting/groups/{group_id}/bulbs"), isNotRefused),
      // The patch needs no `group_id`: the bulbs go to "ungrouped" whatever group they were in.
      // The id serves only the request's path.
      onQueryStarted: ({ locationId, bulb_device_ids }, mutation) =>
        patchOnSuccess(mutation, bulbsMoved(locationId, bulb_device_ids, "ungrouped")),
      invalidatesTags: BULBS,
    }),

    renameBulb: build.mutation<LightingAnswer, Change<Pick<Bulb, "id" | "name">>>({
      query: accepted(put("v1/lighting/bulbs"), isDone),
      onQueryStarted: ({ locationId, ...bulb }, mutation) => patchOnSuccess(mutation, bulbRenamed(locationId, bulb)),
      invalidatesTags: BULBS,
    }),
    removeBulbsFromMesh: build.mutation<LightingAnswer, Change<{ bulb_device_ids: number[] }>>({
      query: accepted(del("v1/lighting/bulbs"), isNotRefused),
      // Unlike ungrouping, this takes the bulbs off the mesh, so the patch removes them instead of
      // moving them.
      onQueryStarted: ({ locationId, bulb_device_ids }, mutation) => patchOnSuccess(mutation, bulbsRemoved(locationId, bulb_device_ids)),
      invalidatesTags: BULBS,
    }),
    rebootBulb: build.mutation<LightingAnswer, Change<Pick<Bulb, "id">>>({ query: accepted(post("v1/lighting/bulbs/reboot"), isDone) }),
    startBulbFlash: build.mutation<LightingAnswer, Change<{ bulb_or_group_ids: Ids; duration: number }>>({
      query: accepted(post("v1/lighting/flash"), isDone),
    }),
    stopBulbFlash: build.mutation<LightingAnswer, Change<{ bulb_or_group_ids: Ids }>>({
      query: accepted(del("v1/lighting/flash"), isDone),
    }),

    getZigbeeInfo: build.query<{ zigbee_info?: ZigbeeMesh }, AtLocation>({ query: get("v1/zigbee/info"), providesTags: MESH }),
    startZigbeeScan: build.mutation<LightingAnswer, Change<{ zigbee_scanner_id: string; timeout: number }>>({
      query: accepted(post("v1/zigbee/scan"), isNotRefused),
      invalidatesTags: MESH,
    }),
    stopZigbeeScan: build.mutation<LightingAnswer, AtLocation>({
      query: accepted(del("v1/zigbee/scan"), isNotRefused),
      invalidatesTags: MESH,
    }),
  }),
});

/**
 * The toolkit derives these names from the endpoints' names, so renaming an endpoint renames its
 * hook. Tests that send a mutation by its name have to follow too.
 */
export const {
  useGetSmartBulbRequirementsQuery,
  useCreateBulbGroupMutation,
  useUpdateBulbGroupMutation,
  useDeleteBulbGroupsMutation,
  useAddBulbsToGroupMutation,
  useUngroupBulbsMutation,
  useRenameBulbMutation,
  useRemoveBulbsFromMeshMutation,
  useRebootBulbMutation,
  useStartBulbFlashMutation,
  useStopBulbFlashMutation,
  useGetZigbeeInfoQuery,
  useStartZigbeeScanMutation,
  useStopZigbeeScanMutation,
} = lightingApi;

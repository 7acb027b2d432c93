/*
 * Lays the stored group over the fixed slots, so that there is a row for each slot whether it is
 * filled or not. The writes go through `usePtzOperation`, which adds the device and reports the
 * outcome.
 */
import { ON_OPENING } from "~/services/useReadOnOpening";
import { GROUP_SLOTS, NOT_SET } from "./ptzRecords";
import {
  useDeletePtzGroupMutation,
  useGetPtzGroupQuery,
  useRunPtzGroupMutation,
  useSetPtzGroupSlotMutation,
  useStopPtzGroupMutation,
} from "./ptzSettings.slice";
import { usePtzOperation } from "./usePtzOperation";
import { usePtzTraceRead } from "./usePtzTraceRead";

/**
 * `closeModal` runs only after a slot has been filled successfully.
 */
export function usePtzGroup(deviceId: string, closeModal?: () => void) {
  const read = useGetPtzGroupQuery({ deviceId }, ON_OPENING);
  const { read: traceRead, numbered } = usePtzTraceRead(deviceId);
  const groups = read.currentData?.groups;
  // Shared by `setSlot` and `clearSlot`, which differ in their texts and in what the caller
  // passes; `traceId` 0 clears a slot.
  const slotMutation = useSetPtzGroupSlotMutation();

  // `isEmpty` stays false while the group is unread. In `rows`, `index` comes last so that the
  // slot's own number replaces a stored one that may be text.
  return {
    read,
    traceRead,
    isEmpty: groups?.length === 0,
    rows: GROUP_SLOTS.map((index) => ({ traceId: 0, traceName: NOT_SET, ...groups?.find((slot) => Number(slot.index) === index), index })),
    traceOptions: numbered.map(({ traceId, traceName }) => ({ value: traceId, label: traceName })),
    setSlot: usePtzOperation(slotMutation, {
      success: "New trace added successfully.",
      failure: "There was an issue adding a new trace. Please try again.",
      onSuccess: closeModal,
    }),
    clearSlot: usePtzOperation(slotMutation, {
      success: "Trace has been successfully deleted.",
      failure: "There was an issue deleting this trace. Please try again.",
    }),
    deleteGroup: usePtzOperation(useDeletePtzGroupMutation(), { success: "Group deleted successfully.", failure: "Error deleting group." }),
    runGroup: usePtzOperation(useRunPtzGroupMutation(), {
      success: "Group run is successful.",
      failure: "There was a problem running group. Please try again.",
    }),
    stopGroup: usePtzOperation(useStopPtzGroupMutation(), {
      success: "Group stop is successful.",
      failure: "There was a problem stopping group. Please try again.",
    }),
  };
}

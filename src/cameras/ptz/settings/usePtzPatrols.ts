/*
 * Combines the patrols stored on the camera with the fixed slots and gives each row its own
 * actions. Which slot is recording is held only in this hook's state: a successful start sets it,
 * and a successful save or cancel of the same slot clears it.
 */
import { useState } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { NOT_SET, PATROL_SLOTS } from "./ptzRecords";
import {
  useCancelPtzPatrolMutation,
  useDeletePtzPatrolMutation,
  useGetPtzPatrolsQuery,
  useRunPtzPatrolMutation,
  useSavePtzPatrolMutation,
  useStartPtzPatrolMutation,
  useStopPtzPatrolMutation,
} from "./ptzSettings.slice";
import { usePtzOperation } from "./usePtzOperation";

export type PtzPatrolRow = ReturnType<typeof usePtzPatrols>["rows"][number];

/**
 * The texts need two forms of the verb: "save" and "saving" give "Patrol save is successful" and
 * "There was a problem saving this patrol."
 */
const outcomes = (action: string, doing: string) => ({
  success: `Patrol ${action} is successful`,
  failure: `There was a problem ${doing} this patrol. Please try again.`,
});

export function usePtzPatrols() {
  const { deviceId } = useDeviceMatch().params;
  const read = useGetPtzPatrolsQuery({ deviceId }, ON_OPENING);
  // Holds one slot at most, so a start on another patrol moves the recording there.
  const [recordingSlot, setRecordingSlot] = useState<number>();
  /** By the time of its answer, the recording of another patrol may have begun. */
  const endRecording = (patrolId: number) => setRecordingSlot((slot) => (slot === patrolId ? undefined : slot));

  const start = usePtzOperation(useStartPtzPatrolMutation(), outcomes("start", "starting"));
  const save = usePtzOperation(useSavePtzPatrolMutation(), outcomes("save", "saving"));
  const cancel = usePtzOperation(useCancelPtzPatrolMutation(), outcomes("cancel", "canceling"));
  const run = usePtzOperation(useRunPtzPatrolMutation(), outcomes("run", "running"));
  const stop = usePtzOperation(useStopPtzPatrolMutation(), outcomes("stop", "stopping"));
  const remove = usePtzOperation(useDeletePtzPatrolMutation(), {
    success: "This patrol has been successfully deleted.",
    failure: "There was an issue deleting this patrol. Please try again.",
  });

  // Stored ids are compared as numbers, so "3" would match slot 3 too.
  const rows = PATROL_SLOTS.map((patrolId) => {
    const recorded = read.currentData?.patrols.find((patrol) => Number(patrol.patrolId) === patrolId);
    const patrolName = recorded?.patrolName ?? NOT_SET;
    return {
      patrolId,
      patrolName,
      isEmpty: !recorded,
      isRecording: recordingSlot === patrolId,
      // A start that fails leaves `recordingSlot` as it was.
      async startRecording() {
        if (await start({ patrolId })) setRecordingSlot(patrolId);
      },
      // Inside the method, `save` is the operation declared above, not the method itself. After a
      // failure the row goes on recording, so the user can try again.
      async save() {
        if (await save({ patrolId })) endRecording(patrolId);
      },
      async cancel() {
        if (await cancel({ patrolId })) endRecording(patrolId);
      },
      run: () => run({ patrolId }),
      stop: () => stop({ patrolId }),
      remove: () => remove({ patrolId, patrolName }),
    };
  });

  return { read, rows, recordingSlot };
}

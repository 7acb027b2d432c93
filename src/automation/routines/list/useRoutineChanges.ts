/*
 * Sends the switches and deletions of the routines list and reports their failures as snackbars.
 * Each answer is first turned into an outcome, and anything but done leads to a message. The list
 * itself is not changed here: new data arrives through the reads that the mutations invalidate.
 */
import { useCallback, useRef, useState } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { outcomeOf, type Routine } from "../routine";
import { useDeleteRoutine, useUpdateRoutine } from "../routines.slice";

/** The list's writes. Several run at once, so they are counted here: a mutation's own state knows only of the last. */
export function useRoutineChanges(deviceId: string, routines: Routine[]) {
  const [update] = useUpdateRoutine();
  const [remove] = useDeleteRoutine();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [updateCount, setUpdateCount] = useState(0);
  const [isDeleting, setIsDeleting] = useState(false);

  // A ref, because a second press can come before the next render, when state would still hold the
  // old set.
  const underWay = useRef(new Set<number>());
  const toggleRoutine = useCallback(
    async (routineId: number, enabled: boolean) => {
      // The switch moves only with the answer, so that a second press would send the same again.
      if (underWay.current.has(routineId)) return;
      underWay.current.add(routineId);
      setUpdateCount((count) => count + 1);
      // The mutation answers with an error instead of throwing, so the count and the set are put
      // right after a failure too.
      const outcome = outcomeOf(await update({ deviceId, routineId, enabled }));
      setUpdateCount((count) => count - 1);
      underWay.current.delete(routineId);
      if (outcome === "refused") enqueueErrorSnackbar(enabled ? "Failed to enable routine" : "Failed to disable routine");
      if (outcome === "lost") enqueueErrorSnackbar(enabled ? "Error enabling routine" : "Error disabling routine");
    },
    [deviceId, update, enqueueErrorSnackbar],
  );

  // An id that is missing, or that several routines share, has no certain name.
  const nameOf = (routineId: number) => {
    const matches = routines.filter(({ id }) => id === routineId);
    return matches.length === 1 ? matches[0].name : "Unknown";
  };

  async function sendDeletions(ids: number[]) {
    setIsDeleting(true);
    // Waits for all deletions, and the results keep the order of the ids, on which deleteRoutines
    // relies.
    const results = await Promise.all(ids.map((routineId) => remove({ deviceId, routineId })));
    setIsDeleting(false);
    return results.map(outcomeOf);
  }

  async function deleteRoutine(routineId: number) {
    const [outcome] = await sendDeletions([routineId]);
    if (outcome !== "done") enqueueErrorSnackbar("There was an error deleting the routine.");
  }

  async function deleteRoutines(ids: number[]) {
    const outcomes = await sendDeletions(ids);
    for (const id of ids.filter((_, index) => outcomes[index] !== "done")) {
      // Two failed routines may both be called Unknown, and the second message must not be dropped
      // as a duplicate.
      enqueueErrorSnackbar(`There was an error deleting selected routines. ${nameOf(id)}`, { preventDuplicate: false });
    }
  }

  return { toggleRoutine, deleteRoutine, deleteRoutines, nameOf, isUpdating: updateCount > 0, isDeleting };
}

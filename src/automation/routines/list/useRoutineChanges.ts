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

  const underWay = useRef(new Set<number>());
  const toggleRoutine = useCallback(
    /** Answers whether it succeeded. `name` is for a message that doesn't stand beside the routine's own switch. */
    async (routineId: number, enabled: boolean, name?: string) => {
      // The switch moves only with the answer, so that a second press would send the same again.
      if (underWay.current.has(routineId)) return true;
      underWay.current.add(routineId);
      setUpdateCount((count) => count + 1);
      const outcome = outcomeOf(await update({ deviceId, routineId, enabled }));
      setUpdateCount((count) => count - 1);
      underWay.current.delete(routineId);
      if (outcome === "done") return true;
      const refusal = enabled ? "Failed to enable routine" : "Failed to disable routine";
      const loss = enabled ? "Error enabling routine" : "Error disabling routine";
      enqueueErrorSnackbar([outcome === "refused" ? refusal : loss, name].filter(Boolean).join(". "));
      return false;
    },
    [deviceId, update, enqueueErrorSnackbar],
  );

  const nameOf = (routineId: number) => {
    const matches = routines.filter(({ id }) => id === routineId);
    return matches.length === 1 ? matches[0].name : "Unknown";
  };

  /** Answers those that have failed. */
  async function toggleRoutines(ids: number[], enabled: boolean) {
    const areDone = await Promise.all(ids.map((id) => toggleRoutine(id, enabled, nameOf(id))));
    return ids.filter((_, index) => !areDone[index]);
  }

  async function sendDeletions(ids: number[]) {
    setIsDeleting(true);
    const results = await Promise.all(ids.map((routineId) => remove({ deviceId, routineId })));
    setIsDeleting(false);
    return results.map(outcomeOf);
  }

  async function deleteRoutine(routineId: number) {
    const [outcome] = await sendDeletions([routineId]);
    if (outcome !== "done") enqueueErrorSnackbar("There was an error deleting the routine.");
  }

  /** Answers those that have failed. */
  async function deleteRoutines(ids: number[]) {
    const outcomes = await sendDeletions(ids);
    const failed = ids.filter((_, index) => outcomes[index] !== "done");
    for (const id of failed) {
      enqueueErrorSnackbar(`There was an error deleting selected routines. ${nameOf(id)}`, { preventDuplicate: false });
    }
    return failed;
  }

  return { toggleRoutine, toggleRoutines, deleteRoutine, deleteRoutines, nameOf, isUpdating: updateCount > 0, isDeleting };
}

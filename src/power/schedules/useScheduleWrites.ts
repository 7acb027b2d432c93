/*
 * Turns the grid's toggles, saves and deletions into writes of the whole list. Toggles gather in
 * waiting, and both the burst's timer and any save or removal end in write, which sends them
 * together with its own change. The toggles returned cover those under way and those still
 * waiting, so the grid can draw them before the unit has them.
 */
import { useState } from "react";
import { failureText } from "~/services/failure";
import { useBurst } from "~/ui/fields/useWaitingReport";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import {
  type EditedSchedule,
  ScheduleChangedError,
  type ScheduleFields,
  type ScheduleToggle,
  type SeenSchedule,
  without,
  withSaved,
  withToggles,
} from "./outletSchedule";
import { type ListChange, storedSchedules, useWriteSchedules } from "./schedules.slice";

const TOGGLE_QUIET_MS = 1500;
const TOGGLES_FAILED = "Failed to update schedule changes";

function saveFailure(failure: unknown) {
  const isTimeTaken = failureText(failure).includes("same time");
  return isTimeTaken ? "A schedule already exists for this time, please choose a different time" : "Unable to create schedule";
}

/** The grid's writes. Toggles wait for a quiet spell, or go out with whatever is written before its end. */
export function useScheduleWrites(deviceId: string) {
  const writeSchedules = useWriteSchedules(deviceId);
  const command = useCommand<ScheduleToggle[]>();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [waiting, setWaiting] = useState<ScheduleToggle[]>([]);
  // The change passes the list on as it is, because write itself applies the waiting toggles.
  const toggleWrite = useBurst(() => {
    write(
      (list) => list,
      "Schedule changes have been applied",
      () => TOGGLES_FAILED,
    );
  }, TOGGLE_QUIET_MS);

  async function write(change: ListChange, success: string, describeFailure: (failure: unknown) => string) {
    // Cancelling and emptying come before the send, so these toggles do not go out a second time.
    // The variable waiting still holds them below, since setting state does not alter the current
    // render's value.
    toggleWrite.cancel();
    setWaiting([]);
    const isWritten = await command.run({
      asked: waiting,
      // Toggles go first: they find their schedule by its fields, which an edit may alter and a
      // deletion removes. In the other order they would throw.
      send: () => writeSchedules((fresh) => change(withToggles(fresh, waiting))),
      success,
      failure: (failure) => (failure instanceof ScheduleChangedError ? failure.message : describeFailure(failure)),
      thenRead: storedSchedules(deviceId),
    });
    // Also where they only rode along. The same text is not shown twice.
    if (!isWritten && waiting.length > 0) enqueueErrorSnackbar(TOGGLES_FAILED);
    return isWritten;
  }

  return {
    isWriting: command.isBusy,
    /** Those that the list does not show yet, oldest first. */
    toggles: [...command.underWay.flat(), ...waiting],

    toggle(toggle: ScheduleToggle) {
      // Built from the latest state, so quick toggles in a row are all kept, in order.
      setWaiting((toggles) => [...toggles, toggle]);
      toggleWrite.later();
    },

    save(entered: ScheduleFields, edited?: EditedSchedule) {
      return write((list) => withSaved(list, entered, edited), "Schedule has been created", saveFailure);
    },

    remove(seen: SeenSchedule[]) {
      const change: ListChange = (list) => without(list, seen);
      if (seen.length > 1) return write(change, "Schedules have been deleted", () => "Unable to delete schedules");
      return write(change, "Schedule has been deleted", () => "Unable to delete schedule");
    },
  };
}

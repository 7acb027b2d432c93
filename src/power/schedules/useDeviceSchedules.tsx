/*
 * Keeps the state behind the schedules grid: the list as drawn, the open dialog and the selected
 * rows. The list is the last read with unfinished toggles laid over it, and the grid's positions
 * refer to that list. Before anything is kept or written, seenAt turns a position into the
 * schedule the user saw, so that useScheduleWrites can find it again in a newer list.
 */
import { useState } from "react";
import { capitalize } from "~/services/format/capitalize";
import { describeSchedule } from "~/services/format/describeSchedule";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetVoltaroAlloutletsconfigV1Query } from "../outlets/outlets.slice";
import { DeleteScheduleDialog } from "./DeleteScheduleDialog";
import { findSchedule, type OutletSchedule, type ScheduleFields, type SeenSchedule, showToggles } from "./outletSchedule";
import { ScheduleDialog } from "./ScheduleDialog";
import { useScheduleList } from "./schedules.slice";
import { useScheduleWrites } from "./useScheduleWrites";

/** `id` is the position in the list. */
export type ScheduleRow = OutletSchedule & { id: number; number: number; occurs: string };

export type ScheduleDialogKind = "add" | "edit" | "delete";

function toRow(schedule: OutletSchedule, position: number): ScheduleRow {
  const { days, date, time, recurring } = schedule;
  // The schedule at position 0 gets number 1. The id is good for this list alone.
  return { ...schedule, id: position, number: position + 1, occurs: capitalize(describeSchedule(days, date, time, recurring)) };
}

export function useDeviceSchedules(deviceId: string) {
  const read = useScheduleList(deviceId);
  const outletsRead = useGetVoltaroAlloutletsconfigV1Query({ deviceId }, { skip: !deviceId });
  const writes = useScheduleWrites(deviceId);
  const [dialog, setDialog] = useState<{ kind: ScheduleDialogKind; seen?: SeenSchedule }>();
  // Not positions: those move when an entry before them goes.
  const [selection, setSelection] = useState<SeenSchedule[]>([]);

  // currentData is empty while another device's list loads, so the previous unit's schedules are
  // not shown under the new id.
  const list = showToggles(read.currentData?.schedules ?? [], writes.toggles);
  const isBusy = read.isFetching || writes.isWriting;
  const close = () => setDialog(undefined);
  // Each opening makes a new object. If the user has opened another dialog while a write ran, the
  // comparison with the one it began from fails, and the new dialog stays open.
  const closeUnlessReplaced = () => setDialog((open) => (open === dialog ? undefined : open));

  function seenAt(position: number): SeenSchedule {
    if (!list[position]) throw new Error("Unable to find schedule with given id");
    return { schedule: list[position], position };
  }

  async function save(entered: ScheduleFields, shown: ScheduleFields) {
    // Without a seen schedule the second argument is undefined, and the entry is appended as new.
    if (await writes.save(entered, dialog?.seen && { ...dialog.seen, shown })) closeUnlessReplaced();
  }

  async function removeAskedFor(seen: SeenSchedule) {
    if (await writes.remove([seen])) closeUnlessReplaced();
  }

  async function handleDeleteSchedule(positions: number | number[]) {
    // Accepts one position or several: 2 becomes [2]. The selection is kept when the deletion
    // fails.
    if (await writes.remove([positions].flat().map(seenAt))) setSelection([]);
  }

  const asked = dialog?.kind === "delete" ? dialog.seen : undefined;
  const dialogs = asked ? (
    <DeleteScheduleDialog name={asked.schedule.name} isBusy={isBusy} onDelete={() => removeAskedFor(asked)} onClose={close} />
  ) : (
    dialog && (
      <ScheduleDialog
        deviceId={deviceId}
        schedule={dialog.seen?.schedule}
        outletsRead={outletsRead}
        isBusy={isBusy}
        onSave={save}
        onClose={close}
      />
    )
  );

  return {
    read,
    dialogs,
    schedules: list.map(toRow),
    isLoading: isFirstLoad(read),
    isBusy,
    selectedRowIds: selection.map((seen) => findSchedule(list, seen)).filter((position) => position >= 0),
    // With A, B and C listed and positions 0 and 2 selected, the loss of A leaves C selected at
    // position 1, and A drops out.
    setSelectedRowIds: (positions: number[]) => setSelection(positions.map(seenAt)),
    handleOpenDialog: (kind: ScheduleDialogKind, position?: number) =>
      setDialog({ kind, seen: position === undefined ? undefined : seenAt(position) }),
    handleToggleSchedule: (enabled: boolean, position: number) => writes.toggle({ ...seenAt(position), enabled }),
    handleDeleteSchedule,
  };
}

/*
 * Lets a week be painted in quarter hours and hands the result to the caller's `setSchedule`. The
 * stored items become cells per weekday, the day rows change those cells, and each render turns
 * them back into items, with the original entries kept for days that were not changed. The dialog
 * closes after a successful save and stays open with its painting after a failed one.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { WEEKDAYS } from "~/services/format/weekdays";
import { Resting } from "~/ui/form/Resting";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { type PaintMode, PaintModeChoice } from "../controls/PaintModeChoice";
import type { SetSchedule } from "./useSchedule";
import { WeeklyScheduleDayRow } from "./WeeklyScheduleDayRow";
import { changedDays, type EventScheduleItem, slotsToScheduleItems, weekOfSlots, withDaysOf } from "./weeklySchedule";

type Props = {
  open: boolean;
  setOpen(isOpen: boolean): void;
  data: EventScheduleItem[];
  setSchedule: SetSchedule;
  confirmText?: string;
  /** A week without an active quarter hour cannot be stored. */
  needsActiveSlot?: boolean;
};

/** Each opening starts from `data`. */
export function CustomScheduleDialog({ open, ...props }: Props) {
  // Closing unmounts the editor, which drops unsaved painting along with the rest of its state.
  return open && <WeekEditor {...props} />;
}

function WeekEditor({ setOpen, data, setSchedule, confirmText = "submit", needsActiveSlot }: Omit<Props, "open">) {
  // Absent after "clear all", which leaves nothing as it was.
  const [original, setOriginal] = useState<EventScheduleItem[] | undefined>(data);
  // Read on mounting only: if `data` changes while the dialog is open, neither the cells nor
  // `original` follow.
  const [week, setWeek] = useState(() => weekOfSlots(data));
  const [mode, setMode] = useState<PaintMode>("add");
  const [isSaving, setIsSaving] = useState(false);
  const isStillShown = useIsStillShown();
  // The entries of other days need not lie on quarter hours, and so do not go through the cells.
  const changed = original && changedDays(week, original);
  const painted = slotsToScheduleItems(week);
  // With Monday stored as 08:10 to 09:05 and only Friday painted, Monday's entry is taken from
  // `original` with its exact times and Friday's from the cells. After "clear all" the cells alone
  // decide.
  const items = original && changed ? withDaysOf(painted, changed, original) : painted;

  function clearAll() {
    // Without an original there are no changed days to pass on, so saving replaces every day,
    // including entries that were added elsewhere in the meantime.
    setOriginal(undefined);
    setWeek(weekOfSlots([]));
  }

  async function save() {
    setIsSaving(true);
    // `changed` goes along so that the other days can be taken from the schedule as it stands when
    // writing, which may be newer than `original`.
    const isSaved = await setSchedule(items, changed);
    setIsSaving(false);
    // The user may have left while the save was under way, so success alone is not enough to call
    // `setOpen`.
    if (isSaved && isStillShown()) setOpen(false);
  }

  return (
    <Dialog open fullWidth maxWidth={false} fullScreen={useIsBelow("sm")} onClose={() => setOpen(false)}>
      <Resting isResting={isSaving}>
        <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", gap: 2, px: 4, py: 2 }}>
          <DialogTitle sx={{ p: 0 }}>Set Custom Schedule</DialogTitle>
          <Stack direction="row" sx={{ alignItems: "center" }}>
            <PaintModeChoice labels={{ add: "Add", erase: "Remove" }} value={mode} onChange={setMode} />
            <Button size="small" variant="outlined" onClick={clearAll}>
              clear all
            </Button>
          </Stack>
        </Stack>
        <DialogContent tabIndex={0} sx={{ display: "grid", gap: 2, px: 4, py: 1 }}>
          {WEEKDAYS.map((day) => (
            <WeeklyScheduleDayRow
              key={day}
              dayOfWeek={day}
              settings={week[day]}
              add={mode === "add"}
              onChange={(change) => setWeek((last) => ({ ...last, [day]: change(last[day]) }))}
            />
          ))}
        </DialogContent>
      </Resting>
      <DialogActions>
        <Button variant="text" onClick={() => setOpen(false)}>
          cancel
        </Button>
        <Button disabled={needsActiveSlot && items.length === 0} loading={isSaving} onClick={save}>
          {confirmText}
        </Button>
      </DialogActions>
    </Dialog>
  );
}

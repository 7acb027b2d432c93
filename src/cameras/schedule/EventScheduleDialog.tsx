/*
 * Opens the week editor for one event type once the camera's schedule has been read. Nothing is
 * drawn while the read is under way. If it fails, a dialog with the failure appears in place of
 * the editor, so that an empty week cannot be saved over one that was never seen.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { CustomScheduleDialog } from "./CustomScheduleDialog";
import type { EventType } from "./eventSchedule.slice";
import { useSchedule } from "./useSchedule";

type Props = { deviceId: string; type: EventType; open: boolean; setOpen(isOpen: boolean): void };

/** Each opening reads the schedule anew. */
export function EventScheduleDialog({ open, ...props }: Props) {
  return open && <OpenedSchedule {...props} />;
}

function OpenedSchedule({ deviceId, type, setOpen }: Omit<Props, "open">) {
  const { read, hasFailed, items, setSchedule } = useSchedule({ deviceId, type });
  // Tested before the failure, so items that are there keep the editor open. An empty list counts
  // as read and opens an empty week, with "save" disabled until something is painted.
  if (items)
    return <CustomScheduleDialog open setOpen={setOpen} data={items} setSchedule={setSchedule} confirmText="save" needsActiveSlot />;
  if (!hasFailed) return null;
  return (
    <Dialog open onClose={() => setOpen(false)}>
      <DialogTitle>Set Custom Schedule</DialogTitle>
      <DialogContent>
        <WaitOrFailure read={read} text="The schedule could not be read." />
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={() => setOpen(false)}>
          cancel
        </Button>
      </DialogActions>
    </Dialog>
  );
}

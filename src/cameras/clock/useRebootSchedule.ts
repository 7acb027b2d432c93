/*
 * Reads a camera's reboot schedule and saves the user's edits to it. Edits are laid over what was
 * read, so the fields follow the user at once. `change` posts immediately and `typeTime` after a
 * quiet second, and both send all edits that are still unconfirmed. They are cleared once a post
 * has succeeded and the schedule has been read again.
 */
import { useState } from "react";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useWaitingReport } from "~/ui/fields/useWaitingReport";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useCommand } from "~/ui/writes/useCommand";
import type { CameraRebootSchedule } from "./cameraClock";
import { storedRebootSchedule, useGetOculinAutorebootV1Query, usePostOculinAutorebootV1Mutation } from "./cameraClock.slice";

type Edits = Partial<CameraRebootSchedule>;

const QUIET_MS = 1000;

export function useRebootSchedule(deviceId: string) {
  const read = useGetOculinAutorebootV1Query({ deviceId }, ON_OPENING);
  const [postSchedule] = usePostOculinAutorebootV1Mutation();
  const { run } = useCommand();
  // What the user has set and the device has not yet confirmed. It outlasts a failed save, and goes along with the next.
  const [edits, setEdits] = useState<Edits>({});
  const saving = useWaitingReport(save, QUIET_MS);
  useReadFailureMessage(read, "Unable to obtain reboot time");

  async function save(sent: Edits) {
    const stored = storedRebootSchedule(deviceId);
    // `sent` comes after `fresh`, so the user's edits win and untouched fields keep what the
    // device has now.
    const isSaved = await run({
      // A half-typed time is empty.
      send: () => stored.change((fresh) => postSchedule({ deviceId, ...fresh, ...sent, time: sent.time || fresh.time }).unwrap()),
      success: "Successfully updated scheduled reboot",
      failure: "Unable to update reboot time",
    });
    if (!isSaved) return;
    const isConfirmed = await stored.read().catch(() => false);
    // Compared by identity: an edit made during the post or the read is a new object and must
    // stay.
    if (isConfirmed) setEdits((latest) => (latest === sent ? {} : latest));
  }

  function edit(changes: Edits) {
    const next = { ...edits, ...changes };
    setEdits(next);
    return next;
  }

  return {
    read,
    schedule: read.currentData && { ...read.currentData, ...edits },
    change: (changes: Edits) => saving.now(edit(changes)),
    typeTime(time: string) {
      const next = edit({ time });
      // Clearing the field also cancels a waiting save, so a time that was just removed isn't
      // posted.
      if (time) saving.later(next);
      else saving.cancel();
    },
    // Dropping the empty time brings the stored one back, while other unconfirmed edits stay.
    leaveTime() {
      if (edits.time === "") setEdits(({ time: _halfTyped, ...others }) => others);
    },
  };
}

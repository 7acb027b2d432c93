/*
 * Holds the state behind the schedule form, for a new schedule and a stored one alike. The draft
 * is worked out on each render from a starting schedule with the user's changes laid over it, so
 * an answer that arrives late does not wipe out what was typed. Saving and deleting both go
 * through `finish`, which writes through the profile's list record and then returns to the
 * profile, or stays and opens an alert.
 */
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { useSiteZone } from "~/locations/useSiteZone";
import { isFailedRead, withLostAnswer } from "~/services/failure";
import { useTimeZones } from "~/services/time-zones/useTimeZones";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { profileAddress } from "../../clientServiceAddresses";
import { useDialogs, useFailureAlert } from "../../useDialogs";
import {
  createWirelessSchedule,
  deleteWirelessSchedule,
  storedSchedules,
  updateWirelessSchedules,
  useWirelessSchedules,
} from "./scheduleRequests";
import { defaultSchedule, isLimitReached, type ScheduleSettings, settingsOf } from "./WirelessSchedule";

/** The draft of a new schedule, or of the one with `scheduleId`, and its ways to the service. */
export function useScheduleEditor(profileId: string, scheduleId: string | undefined) {
  const ids = useLocationIds();
  const list = useWirelessSchedules(ids.customerId, profileId);
  const siteZone = useSiteZone();
  const [zones, , zonesRead] = useTimeZones();
  const [changes, setChanges] = useState<Partial<ScheduleSettings>>({});
  const [isWriting, setIsWriting] = useState(false);
  const { confirm, alert } = useDialogs();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const { returnTo, goBackOr } = useLeaveScreen();

  const stored = list.currentData?.items.find(({ wirelessScheduleId }) => wirelessScheduleId === scheduleId);
  // Counts as missing only once the list has been answered; before that the schedule is merely not
  // known yet.
  const isMissing = Boolean(scheduleId && list.currentData && !stored);
  useBreadcrumbName(scheduleId, stored?.scheduleName);
  useFailureAlert(
    isMissing || (isFailedRead(list) && !list.isFetching),
    "An Error Occurred",
    "The schedule could not be found. Please try again later.",
  );

  // A stored schedule has no start until the list is read. A new one starts at once, and takes the
  // site's zone when that becomes known, unless the user has already chosen another.
  const start = scheduleId ? stored : { ...defaultSchedule, timezone: siteZone ?? "" };
  const draft = start && zones.length > 0 ? { ...settingsOf(start), ...changes } : undefined;
  const profileEditor = profileAddress(ids, profileId);
  const leave = () => returnTo(profileEditor);

  async function finish(send: () => Promise<unknown>, success: string, failure: string) {
    setIsWriting(true);
    try {
      await storedSchedules(ids.customerId, profileId).write(send);
    } catch (reason) {
      // Cleared on failure only, so that the user can try again. After a success it stays set
      // while the screen is left.
      setIsWriting(false);
      return alert("Something went wrong", withLostAnswer(failure, reason));
    }
    enqueueSuccessSnackbar(success);
    leave();
  }

  async function save() {
    if (!draft) return;
    if (scheduleId) {
      const update = () => updateWirelessSchedules({ items: [{ wirelessScheduleId: scheduleId, ...draft }] });
      await finish(update, "Schedule updated successfully", "The schedule could not be saved. Please try again later.");
    } else {
      const creation = () => createWirelessSchedule(profileId, draft);
      await finish(creation, "Schedule created successfully", "The schedule could not be created. Please try again later.");
    }
  }

  async function remove() {
    const question = (
      <>
        Are you sure you want to delete <b>{draft?.scheduleName || "this schedule"}</b>?
      </>
    );
    if (!(await confirm("Delete Schedule?", question))) return;
    // A new schedule has nothing to delete at the service, so after the question the draft is
    // simply dropped.
    if (!scheduleId) return leave();
    const deletion = () => deleteWirelessSchedule(scheduleId);
    await finish(deletion, "Schedule successfully deleted", "The schedule could not be deleted. Please try again later.");
  }

  // For a new schedule the list is not among `reads`, so the form need not wait for it;
  // `isAtLimit` stays false until the list is there.
  return {
    reads: scheduleId ? [list, zonesRead] : [zonesRead],
    isMissing,
    isWriting,
    isAtLimit: Boolean(!scheduleId && list.currentData && isLimitReached(list.currentData)),
    zones,
    draft,
    // Merges into the latest changes, so two calls before the next render both count. A group in
    // `fields` replaces the earlier one whole.
    change: (fields: Partial<ScheduleSettings>) => setChanges((earlier) => ({ ...earlier, ...fields })),
    save,
    remove,
    leave,
    goBack: () => goBackOr(profileEditor),
  };
}

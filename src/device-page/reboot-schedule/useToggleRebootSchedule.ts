/*
 * Switches a device's reboot schedule on or off and keeps its days and time, by writing back a
 * fresh copy of the record with only `enabled` changed.
 */
import { useCommand } from "~/ui/writes/useCommand";
import { storedRebootSchedule, useAutoRebootSchedule, usePutAutoRebootScheduleMutation } from "./autoRebootSchedule.slice";

export function useToggleRebootSchedule(deviceId = "", skip = false) {
  // Unlike `data`, `currentData` is undefined while another device's schedule is loading, so a
  // toggle can't act on the previous device's.
  const { currentData: schedule, isFetching, isLoading } = useAutoRebootSchedule(deviceId, skip);
  const [putSchedule] = usePutAutoRebootScheduleMutation();
  const command = useCommand();

  async function handleToggle() {
    if (!schedule) return;
    const stored = storedRebootSchedule(deviceId);
    await command.run({
      // The new value is the opposite of what the user saw, not of the fresh record. If someone
      // else has switched it on meanwhile, a click on a switch that shows "off" still sends "on".
      send: () => stored.change((fresh) => putSchedule({ ...fresh, enabled: !schedule.enabled }).unwrap()),
      success: "Auto-Reboot updated successfully",
      failure: "Your changes couldn't be saved, please try again.",
      thenRead: stored,
    });
  }

  return { data: schedule, isFetching, isLoading, isUpdating: command.isBusy, handleToggle };
}

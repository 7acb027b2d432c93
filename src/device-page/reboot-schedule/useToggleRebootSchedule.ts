import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useAutoRebootSchedule, usePutAutoRebootScheduleMutation } from "./autoRebootSchedule.slice";

export function useToggleRebootSchedule(deviceId = "", skip = false) {
  const { currentData: schedule, isFetching, isLoading } = useAutoRebootSchedule(deviceId, skip);
  const [saveSchedule, { isLoading: isUpdating }] = usePutAutoRebootScheduleMutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function handleToggle() {
    if (!schedule) return;
    const { error } = await saveSchedule({ ...schedule, enabled: !schedule.enabled });
    if (error) enqueueErrorSnackbar("Your changes couldn't be saved, please try again.");
    else enqueueSuccessSnackbar("Auto-Reboot updated successfully");
  }

  return { data: schedule, isFetching, isLoading, isUpdating, handleToggle };
}

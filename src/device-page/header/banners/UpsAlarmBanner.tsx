import { useUpdateUpsAlarmSettings, useUpsAlarmSettings } from "~/power/ups/upsAlarmSettings.slice";
import { DeviceAlert } from "~/ui/banners/DeviceAlert";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { devicePolling } from "../../record/deviceQueryOptions";

/** For a UPS that has lost mains power. Its alarm can also be muted at the unit itself, hence the polling. */
export function UpsAlarmBanner({ deviceId }: { deviceId: string }) {
  const { currentData: alarm } = useUpsAlarmSettings({ deviceId }, devicePolling);
  const [updateAlarm] = useUpdateUpsAlarmSettings();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function mute() {
    const { error } = await updateAlarm({ deviceId, enabled: true, muted: true });
    if (error) enqueueErrorSnackbar("Unable to update UPS alarm, please try again.");
    else enqueueSuccessSnackbar("UPS Alarm updated successfully.");
  }

  if (!alarm?.enabled) return null;
  // Keyed, so that neither takes over the other's busy or closed state.
  return alarm.muted ? (
    <DeviceAlert key="muted" hasAutoClose variant="success" titleContent="Voltaro UPS Muted" content="Voltaro UPS alarm is muted" />
  ) : (
    <DeviceAlert
      key="sounding"
      hasSpinner
      variant="danger"
      titleContent="Voltaro UPS Alarm"
      content="Voltaro UPS Alarm is sounding"
      actionText="Mute Alarm"
      loadingText="Muting..."
      onClick={mute}
    />
  );
}

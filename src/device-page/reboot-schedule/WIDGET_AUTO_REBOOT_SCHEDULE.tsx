/*
 * Shows a device's reboot schedule as a card with a switch and a link to the page that edits it.
 * The toggle hook supplies the schedule and the switch's handler, and a second use of the same
 * query supplies the error state and the reload. An unsupported schedule and a failed read return
 * early with cards of their own, so the last card deals with a schedule that is loading, empty or
 * usable.
 */
import Box from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Switch from "@mui/material/Switch";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { ConfigurationToggle } from "../cards/ConfigurationToggle";
import type { WidgetProps } from "../WidgetProps";
import { useAutoRebootSchedule } from "./autoRebootSchedule.slice";
import { UnsupportedScheduleAlert } from "./UnsupportedScheduleAlert";
import { useToggleRebootSchedule } from "./useToggleRebootSchedule";

const TITLE = "Auto-Reboot Schedule";

/** "Monday, Wednesday and Friday" */
const dayList = new Intl.ListFormat("en-GB");
/**
 * The days arrive in capitals, so ["MONDAY", "FRIDAY"] reads "Monday and Friday".
 */
const describeDays = (days: string[]) => dayList.format(days.map((day) => day.charAt(0).toUpperCase() + day.slice(1).toLowerCase()));

// It covers the switch's place, or the second click of a double click would follow the row's link.
const saving = (
  <Box sx={{ position: "relative", display: "grid", placeItems: "center", width: 58, height: 38 }}>
    <CircularProgress size={28} aria-label="Saving" />
  </Box>
);

export default function AutoRebootScheduleWidget({ deviceId, deviceDetails: { connectionState } }: WidgetProps) {
  const { data: schedule, isUpdating, handleToggle } = useToggleRebootSchedule(deviceId);
  const { isError, refetch } = useAutoRebootSchedule(deviceId);
  const { enqueueErrorSnackbar } = useSnackbar();
  // In these two states the switch is disabled and a failed read offers no reload.
  const isAway = connectionState === "STATE3" || connectionState === "STATE4";
  const card = { link: true, title: TITLE, connectionState, disabled: isAway };

  if (schedule?.hasUnsupportedSchedule) {
    const refuse = () =>
      enqueueErrorSnackbar("This setting is not supported in Velmora. Additional configuration is available on the local UI.");
    return (
      <ConfigurationToggle {...card} onClick={refuse}>
        <UnsupportedScheduleAlert />
      </ConfigurationToggle>
    );
  }
  // A failed read counts only while there is no schedule to show. With one in hand, the card goes
  // on showing it.
  if (!schedule && isError) {
    return (
      <ConfigurationToggle {...card}>
        {!isAway && <ReadFailure text="The schedule could not be read." onReload={refetch} />}
      </ConfigurationToggle>
    );
  }

  // An empty list counts as no days, which disables the switch. The description below then looks
  // at `schedule` to tell an empty schedule from one that is still loading.
  const days = schedule?.weekdays?.length ? schedule.weekdays : undefined;
  const toggle = (
    <Switch
      checked={Boolean(schedule?.enabled)}
      disabled={isAway || !days}
      slotProps={{ input: { "aria-label": TITLE } }}
      onChange={handleToggle}
    />
  );
  return (
    <ConfigurationToggle
      {...card}
      linkTo="configure-auto-reboot-schedule"
      description={days ? describeDays(days) : schedule ? "No schedule configured" : "Loading..."}
      action={isUpdating ? saving : toggle}
    />
  );
}

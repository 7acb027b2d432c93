/*
 * Lets the user switch a camera's scheduled reboot on or off and pick its day and time. An
 * unreachable device gets the bare row; a reachable one gets the controls, whose values and
 * handlers come from `useRebootSchedule`. The switch and the day save at once, while a typed time
 * waits for a pause. No state is kept here: the fields show what the hook returns, with the user's
 * unconfirmed edits laid over the schedule that was read.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import { LinkWidget } from "~/device-page/cards/LinkWidget";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { TextField } from "~/ui/form/TextField";
import { choicesOf, inUpperCase } from "../controls/choices";
import { SettingSelect } from "../controls/SettingSelect";
import { REBOOT_DAYS } from "./cameraClock";
import { useRebootSchedule } from "./useRebootSchedule";

const roomOfFields = <Box sx={{ height: 52 }} />;
const ROW = { title: "Scheduled Reboot", description: "Schedule automatic reboot of the camera" };

export default function ScheduledRebootWidget({ deviceId, deviceDetails }: Pick<WidgetProps, "deviceId" | "deviceDetails">) {
  // The hook is called in `ScheduleControls`, so no schedule is read for an unreachable device.
  return isUnreachable(deviceDetails.connectionState) ? <LinkWidget {...ROW} /> : <ScheduleControls deviceId={deviceId} />;
}

function ScheduleControls({ deviceId }: { deviceId: string }) {
  const { read, schedule, change, typeTime, leaveTime } = useRebootSchedule(deviceId);
  // Until a schedule has been read there is no switch, so nobody can save over values that they
  // haven't seen.
  if (!schedule) {
    return (
      <LinkWidget {...ROW} connected loading={!read.error}>
        <WaitOrFailure read={read} text="The reboot schedule could not be read." wait={roomOfFields} />
      </LinkWidget>
    );
  }

  const { enabled, day, time } = schedule;
  const toggle = (
    <Switch checked={enabled} onChange={(_event, isOn) => change({ enabled: isOn })} slotProps={{ input: { "aria-label": ROW.title } }} />
  );
  return (
    <LinkWidget {...ROW} connected action={toggle}>
      <Stack direction="row" spacing={2} sx={{ maxWidth: 420, py: 1 }}>
        <SettingSelect
          label="Day"
          options={choicesOf(REBOOT_DAYS, inUpperCase)}
          value={day}
          disabled={!enabled}
          onChange={(chosen) => change({ day: chosen })}
        />
        <TextField
          type="time"
          label="Time"
          value={time}
          disabled={!enabled}
          onChange={(event) => typeTime(event.target.value)}
          onBlur={leaveTime}
          slotProps={{ inputLabel: { shrink: true } }}
        />
      </Stack>
    </LinkWidget>
  );
}

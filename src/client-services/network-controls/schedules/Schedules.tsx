/*
 * Lists a profile's schedules, each with a switch, an edit link and a delete button. Rows are
 * drawn from the `read` handed in, not from a request made here. Moving a switch sends nothing
 * from this component, as its value travels with the surrounding form; a delete goes to the
 * service as soon as it is confirmed, independent of that form's save. Afterwards the shared read
 * is fetched again.
 */
import PauseCircle from "@mui/icons-material/PauseCircleOutlined";
import PlayArrow from "@mui/icons-material/PlayArrow";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText, isFailedRead } from "~/services/failure";
import { WEEKDAYS } from "~/services/format/weekdays";
import { encodeSegment } from "~/services/requests";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Placeholder } from "~/ui/page/Placeholder";
import { ToggleCard } from "~/ui/setting-rows/ToggleCard";
import { useCommand } from "~/ui/writes/useCommand";
import { profileAddress } from "../../clientServiceAddresses";
import { useDialogs, useFailureAlert } from "../../useDialogs";
import type { OpeningQuery } from "../../useOpeningQuery";
import { deleteWirelessSchedule, storedSchedules } from "./scheduleRequests";
import { enabledField, type ScheduleList, type WirelessSchedule, type WirelessScheduleGroup, withoutSchedule } from "./WirelessSchedule";

/** A profile's schedules. Their switches are fields of the profile editor's form, which shares the `read`. */
export function Schedules({ profileId = "", read }: { profileId?: string; read: OpeningQuery<ScheduleList> }) {
  const ids = useLocationIds();
  const { confirm } = useDialogs();
  // The string is a schedule's id, passed as `asked` when a delete starts. Each row looks for its
  // own id in `underWay`, so only the button of the schedule being deleted shows progress.
  const deletions = useCommand<string>();
  // Waits until no fetch is running, so a failed read that is being tried again raises no alert in
  // the meantime.
  useFailureAlert(isFailedRead(read) && !read.isFetching, "Error", failureText(read.error));
  // Empty before the read has answered and also when it brought no data. The placeholder below
  // therefore asks `isFailedRead` as well, so that a failure is not presented as a profile without
  // schedules.
  const schedules = read.currentData?.items ?? [];

  // Nothing is sent unless the dialog is confirmed. The run is not awaited, so this promise
  // settles before the delete does; progress shows through `underWay` and errors through the
  // `failure` text.
  async function remove({ wirelessScheduleId, scheduleName }: WirelessSchedule) {
    const isWanted = await confirm("Delete Schedule?", `Are you sure you want to delete ${scheduleName}?`, {
      confirmButtonId: "deleteSchedule__confirmButton",
      closeButtonId: "deleteSchedule__closeButton",
      closeButtonContent: "Cancel",
    });
    if (!isWanted) return;
    deletions.run({
      asked: wirelessScheduleId,
      // The request and the function that takes the schedule out of a list use the same id, so
      // both concern the same schedule.
      send: () =>
        storedSchedules(ids.customerId, profileId).write(
          () => deleteWirelessSchedule(wirelessScheduleId),
          (list) => withoutSchedule(list, wirelessScheduleId),
        ),
      failure: (failure) => failureText(failure),
      autoHideDuration: 3000,
      thenRead: { read: read.refetch },
    });
  }

  // Editing is a link, so it can be opened in a new tab, while deleting is a plain button. The id
  // is encoded before it enters the path, since a character such as a slash would otherwise change
  // the route.
  const controlsOf = (schedule: WirelessSchedule) => (
    <>
      <IconButton
        aria-label="edit wireless schedule"
        color="primary"
        component={Link}
        to={profileAddress(ids, profileId, `edit-schedule/${encodeSegment(schedule.wirelessScheduleId)}/`)}
      >
        <FontIcon variant="edit" />
      </IconButton>
      <IconButton
        aria-label="delete wireless schedule"
        color="primary"
        loading={deletions.underWay.includes(schedule.wirelessScheduleId)}
        onClick={() => remove(schedule)}
      >
        <FontIcon variant="trash" />
      </IconButton>
    </>
  );

  // Rows are keyed by schedule id, not by position, so removing one leaves the switches of the
  // others with their own schedules.
  return (
    <Card noPadding>
      <CardHeader noMargin title="Schedules" />
      {schedules.map((schedule) => (
        <ToggleCard
          key={schedule.wirelessScheduleId}
          name={enabledField(schedule)}
          ariaLabel={`Enable ${schedule.scheduleName}`}
          defaultChecked={schedule.isEnabled}
          customControl={controlsOf(schedule)}
        >
          <Stack direction="row" sx={{ flexWrap: "wrap", columnGap: 8, rowGap: 2 }}>
            <Box sx={{ minWidth: 150 }}>
              <Typography variant="h5">Schedule Name</Typography>
              <Typography>{schedule.scheduleName}</Typography>
            </Box>
            <Days title="Weekdays" group={schedule.weekdays} />
            <Days title="Weekends" group={schedule.weekends} />
          </Stack>
        </ToggleCard>
      ))}
      <WaitOrFailure read={read} text="The schedules could not be loaded." wait={null} />
      {schedules.length === 0 && !isFailedRead(read) && (
        <Placeholder icon="calendar" description="Add a schedule to automatically control access to the assigned devices of this profile" />
      )}
    </Card>
  );
}

const timeLine = { display: "flex", alignItems: "center", gap: 1 };

/**
 * Accepts a missing or partial group: it then counts as off, with no day highlighted and no times,
 * and is drawn dimmed instead of failing.
 */
function Days({ title, group = {} }: { title: string; group?: Partial<WirelessScheduleGroup> }) {
  const { isEnabled = false, days = {} } = group;
  // One letter can stand for two days, as T does, so the row is exposed as an image whose label
  // lists the chosen days by name. The times are shown as the display texts that came with the
  // group, without conversion. For a group that is off, `isEnabled && …` yields false, which `sx`
  // skips, so the time lines keep their default color.
  return (
    <Box role="group" aria-label={title} aria-disabled={!isEnabled} sx={{ opacity: isEnabled ? 1 : 0.38 }}>
      <Typography variant="h5">{title}</Typography>
      <Stack direction="row" role="img" aria-label={WEEKDAYS.filter((day) => days[day]).join(", ")} sx={{ gap: 1, my: 0.5 }}>
        {WEEKDAYS.map((day) => (
          <Typography key={day} component="span" sx={days[day] ? { color: "ink.primary", fontWeight: 700 } : { color: "text.secondary" }}>
            {day[0].toUpperCase()}
          </Typography>
        ))}
      </Stack>
      <Typography variant="body2" sx={[timeLine, isEnabled && { color: "ink.error" }]}>
        <PauseCircle fontSize="small" titleAccess="Pause" />
        {group.pauseTimeDisplay}
      </Typography>
      <Typography variant="body2" sx={[timeLine, isEnabled && { color: "ink.primary" }]}>
        <PlayArrow fontSize="small" titleAccess="Resume" />
        {group.resumeTimeDisplay}
      </Typography>
    </Box>
  );
}

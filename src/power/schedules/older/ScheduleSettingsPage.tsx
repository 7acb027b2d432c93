/*
 * Reads the outlets, the schedules and the unit's clock together and then shows the form for a new
 * schedule or for the one at `index`. If the outlets or schedules cannot be read, the page shows
 * its failure text, whereas a failed clock gets a notice of its own with a way to the time
 * settings.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { Link, useParams } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { Placeholder } from "~/ui/page/Placeholder";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { storedOutletsConfig } from "../../outlets/outlets.slice";
import { storedSchedules } from "../schedules.slice";
import { readUnitClock } from "../unitClock";
import { ScheduleSettingsForm } from "./ScheduleSettingsForm";

export function ScheduleSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const { index } = useParams();
  // Counts the tries. Raising it changes the key of `SettingsPage`, which mounts the page anew and
  // so reads everything again.
  const [attempt, setAttempt] = useState(1);

  function read() {
    // Turns a failure into `undefined`; otherwise `Promise.all` would reject and hide the outlets
    // and schedules that were read.
    const clock = readUnitClock(deviceId).catch(() => undefined);
    return Promise.all([storedOutletsConfig(deviceId).read(), storedSchedules(deviceId).read(), clock]);
  }

  // `index` is in the key because the form takes its start values once; without it, going from one
  // schedule to another could keep the earlier entries.
  return (
    <SettingsPage
      key={`${index} ${attempt}`}
      title="Schedule Settings"
      description="Configure outlets to toggle power at a set time or on a recurring schedule"
      backTo={`${url}/configure`}
      read={read}
      failureText="The schedule settings could not be read."
    >
      {([{ outlets }, { schedules }, now], leave) => {
        if (!now) return <ClockFailure settingsAddress={`${url}/configure-time-settings`} onReload={() => setAttempt(attempt + 1)} />;
        // Without an `index` this is NaN, which finds no schedule, so the form opens for a new
        // one.
        const position = Number(index);
        const schedule = schedules[position];
        // Tests the string, and "0" is truthy, so the first schedule is handled like the others.
        // With two schedules, an index of 7 ends here.
        if (index && !schedule) return <Placeholder icon="calendar" description="This schedule does not exist." />;
        return <ScheduleSettingsForm outlets={outlets} edited={schedule && { schedule, position }} now={now} onDone={leave} />;
      }}
    </SettingsPage>
  );
}

/** A unit whose time zone is not valid fails every read of its clock. */
function ClockFailure({ settingsAddress, onReload }: { settingsAddress: string; onReload(): void }) {
  return (
    <Alert severity="error">
      <AlertTitle>Reset Time Zone</AlertTitle>
      The time zone you have selected is not valid. Please select a new one.
      <Stack direction="row" sx={{ flexWrap: "wrap", gap: 1, mt: 2 }}>
        <Button onClick={onReload}>Reload</Button>
        <Button component={Link} to={settingsAddress}>
          Reset Time Zone
        </Button>
      </Stack>
    </Alert>
  );
}

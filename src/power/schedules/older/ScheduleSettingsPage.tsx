import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Button from "@mui/material/Button";
import { Link, useParams } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { DevicesActions } from "~/services/facades/DevicesActions";
import { Placeholder } from "~/ui/page/Placeholder";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { storedOutletsConfig } from "../../outlets/outlets.slice";
import { storedSchedules } from "../schedules.slice";
import { ScheduleSettingsForm } from "./ScheduleSettingsForm";
import { unitMoment } from "./scheduleMoments";

export function ScheduleSettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const { index } = useParams();
  const isNew = index === undefined;

  function read() {
    const clock = DevicesActions.readDeviceTime(deviceId).then(({ data }) => unitMoment(data.currentTime));
    return Promise.all([
      storedOutletsConfig(deviceId).read(),
      storedSchedules(deviceId).read(),
      isNew ? clock.catch(() => undefined) : clock,
    ]);
  }

  return (
    <SettingsPage
      key={index}
      title="Schedule Settings"
      description="Configure outlets to toggle power at a set time or on a recurring schedule"
      backTo={`${url}/configure`}
      read={read}
      failureText="The schedule settings could not be read."
    >
      {([{ outlets }, { schedules }, now], leave) => {
        if (!now) return <TimeZoneAlert settingsAddress={`${url}/configure-time-settings`} />;
        const position = Number(index);
        const schedule = schedules[position];
        if (!isNew && !schedule) return <Placeholder icon="calendar" description="This schedule does not exist." />;
        return <ScheduleSettingsForm outlets={outlets} edited={schedule && { schedule, position }} now={now} onDone={leave} />;
      }}
    </SettingsPage>
  );
}

function TimeZoneAlert({ settingsAddress }: { settingsAddress: string }) {
  return (
    <Alert severity="error">
      <AlertTitle>Reset Time Zone</AlertTitle>
      <div>The time zone you have selected is not valid. Please select a new one.</div>
      <Button component={Link} to={settingsAddress} variant="contained" sx={{ mt: 2 }}>
        Reset Time Zone
      </Button>
    </Alert>
  );
}

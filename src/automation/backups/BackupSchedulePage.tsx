/*
 * Shows and saves the schedule of automatic project backups. A feature flag picks the owner, a
 * location or a controller; the owner's stored schedule is read, converted to one common shape and
 * given to the form as its defaults. On saving, the form's values are merged into the stored
 * answer and sent in the form in which that answer came. So the read has to succeed before
 * anything can be saved.
 */
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import { useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Checkbox } from "~/ui/form/Checkbox";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormToggleButtons } from "~/ui/form/FormToggleButtons";
import { FormV2 } from "~/ui/form/FormV2";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { CardFrame, CardHeading } from "../project-cards/cardParts";
import { DevicePageHeader } from "../system-management/DevicePageHeader";
import {
  type BackupSchedule,
  backupContents,
  PROJECT_DATA_LABEL,
  type ScheduleOwner,
  toBackupSchedule,
  toControllerForm,
  toLocationForm,
  weekdays,
} from "./backupSchedule";
import { storedBackupSchedule, usePutKeysteadBackupscheduleV1Mutation } from "./projectBackups.slice";

/**
 * Hours count from 0 to 23, and `|| 12` covers the two where the remainder is 0: 0 gives "12:00
 * AM", 12 gives "12:00 PM" and 15 gives "3:00 PM".
 */
const hours = Array.from({ length: 24 }, (_, hour) => ({ value: hour, label: `${hour % 12 || 12}:00 ${hour < 12 ? "AM" : "PM"}` }));

/** The newer project screens keep the schedule with the location, the older ones with the controller. */
export function BackupSchedulePage() {
  const { deviceId = "" } = useParams();
  const { locationId } = useLocationIds();
  const [isByLocation] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  // The owner is spread into the request when saving, so exactly one of the two ids is sent. It
  // also serves as the form's key: another owner remounts the form, which drops the choices made
  // for the former one.
  const owner = isByLocation ? { locationId } : { deviceId };
  return (
    <Stack spacing={3} sx={{ py: 3 }}>
      <DevicePageHeader title="Automatic Project Backups" />
      <ScheduleForm key={JSON.stringify(owner)} owner={owner} />
    </Stack>
  );
}

function ScheduleForm({ owner }: { owner: ScheduleOwner }) {
  const record = storedBackupSchedule(owner);
  // The conversion runs inside the read, so an answer without a schedule makes the read fail
  // instead of breaking the render. The raw answer is kept beside the converted one because saving
  // needs it for the merge.
  const read = useFreshRead(async () => {
    const stored = await record.read();
    return { stored, schedule: toBackupSchedule(stored) };
  });
  const [putSchedule] = usePutKeysteadBackupscheduleV1Mutation();
  const { run } = useCommand();
  if (!read.currentData) return <WaitOrFailure read={read} text="The backup schedule could not be read." />;

  const { stored } = read.currentData;
  // The answer's own form decides here and in save, not the flag. For a controller's answer the
  // contents shrink to the four under includeOptions, as cover art and screensavers have no place
  // in that form.
  const isByLocation = "backupSettings" in stored;
  const contents = backupContents.filter(({ scheduled }) => isByLocation || scheduled.startsWith("includeOptions"));

  function save(schedule: BackupSchedule) {
    const form = "backupSettings" in stored ? toLocationForm(schedule, stored) : toControllerForm(schedule, stored);
    return run({
      // unwrap turns a refused request into a rejection, which is what lets `failure` put it into
      // words.
      send: () => record.write(() => putSchedule({ ...owner, ...form }).unwrap()),
      success: "Backup schedule saved successfully.",
      failure: (failure) => failureText(failure, "Unknown error occurred trying save the backup schedule. Please try again"),
    });
  }

  return (
    <FormV2 defaultValues={read.currentData.schedule} onSuccess={save}>
      <Stack spacing={3} sx={{ maxWidth: 720 }}>
        <CardFrame>
          <CardHeading title="Schedule" />
          <FormField type="switch" name="enabled" label="Back up automatically" />
          <FormToggleButtons name="days" label="Days" options={weekdays} valueKey="value" labelKey="label" fullWidth />
          <FormField
            required
            type="select"
            name="hour"
            label="Time"
            options={hours}
            valueKey="value"
            labelKey="label"
            sx={{ maxWidth: 200, mt: 2 }}
          />
        </CardFrame>
        <CardFrame>
          <CardHeading title="Contents" description="What would you like to include in your backups?" />
          <Stack sx={{ gap: { xs: 1, sm: 0 } }}>
            <FormControlLabel disabled control={<Checkbox checked />} label={PROJECT_DATA_LABEL} />
            {contents.map(({ scheduled, label }) => (
              <FormField key={scheduled} type="checkbox" name={scheduled} label={label} />
            ))}
          </Stack>
        </CardFrame>
        <FormActions rightAligned showClose={false} isButtonEnabled sx={{ py: 0 }} />
      </Stack>
    </FormV2>
  );
}

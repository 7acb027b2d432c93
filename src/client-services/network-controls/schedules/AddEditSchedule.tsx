/*
 * Draws the page on which a profile's schedule is added or edited. The outer component checks that
 * the profile in the address exists; the inner one takes its draft, reads and actions from
 * `useScheduleEditor`. Fields and cards report partial changes through `change`, and the resulting
 * draft feeds both their values and the check behind the save button. No field value is kept in
 * this page itself.
 */
import CalendarToday from "@mui/icons-material/CalendarTodayOutlined";
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Card } from "~/ui/older/Card";
import { Input } from "~/ui/older/fields/Input";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useWirelessProfiles } from "../profile/useProfileEditor";
import { ScheduleCard } from "./ScheduleCard";
import { useScheduleEditor } from "./useScheduleEditor";
import { isValidSchedule, sharesDays, shownGroups } from "./WirelessSchedule";

const fieldRow = { display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "1fr 1fr auto" }, alignItems: "center", columnGap: 4 };

export function AddEditSchedule() {
  const { profileId = "", scheduleId } = useParams();
  const profiles = useWirelessProfiles(useLocationIds().customerId, profileId);
  // Only an answered, empty list means that there is no such profile. As long as `currentData` is
  // undefined the comparison is false, so the schedule page is drawn without waiting for this
  // read.
  if (profiles.currentData?.length === 0) {
    return (
      <Alert severity="error" sx={{ my: 3 }}>
        The profile could not be found.
      </Alert>
    );
  }
  // The router can move between two schedules without unmounting this component. A key made of
  // both ids forces a fresh `SchedulePage`, so a draft begun for one schedule does not carry over
  // to another. Without a schedule id the key ends in the word "undefined", which keeps adding
  // apart from editing.
  return <SchedulePage key={`${profileId} ${scheduleId}`} profileId={profileId} scheduleId={scheduleId} />;
}

/**
 * Shows one of three states below the limit warning: the missing-schedule message, the wait or
 * failure card while there is neither a draft nor a missing schedule, or the form once a draft
 * exists.
 */
function SchedulePage({ profileId, scheduleId }: { profileId: string; scheduleId?: string }) {
  const { reads, isMissing, isWriting, isAtLimit, zones, draft, change, save, remove, leave, goBack } = useScheduleEditor(
    profileId,
    scheduleId,
  );
  // The cards display what `shownGroups` makes of the draft, while their changes go back into the
  // draft as whole `weekdays` or `weekends` groups. Without a draft this is undefined, and the
  // form is not drawn.
  const groups = draft && shownGroups(draft);
  // Saving needs a draft, a valid one, and room under the limit. Before the draft arrives this is
  // undefined, which the negation in the footer turns into a disabled button.
  const canSave = draft && isValidSchedule(draft) && !isAtLimit;

  return (
    <PageContent
      header={
        <PageTitle
          backArrow
          backClickHandler={goBack}
          IconComponent={CalendarToday}
          title="Schedule Settings"
          description="Set up schedules to automatically add and remove devices from the network at specific times"
        />
      }
      onSubmit={save}
      footer={<FormActions rightAligned onCancel={leave} confirmButtonDisabled={!canSave} isLoading={isWriting} />}
      sx={{ overflow: "visible" }}
    >
      <Stack sx={{ gap: 3 }}>
        {isAtLimit && (
          <Alert severity="error">
            <AlertTitle>Limited number of schedules has been reached</AlertTitle>
            Please remove or edit existing schedules.
          </Alert>
        )}
        {isMissing && <Alert severity="error">The schedule could not be found.</Alert>}
        {!draft && !isMissing && (
          <Card>
            <WaitOrFailure read={reads} text="The schedule could not be loaded." />
          </Card>
        )}
        {draft && groups && (
          <>
            <Card>
              <Box sx={fieldRow}>
                <Input
                  name="scheduleName"
                  label="Schedule Name"
                  placeholder="Enter Schedule Name"
                  required
                  maxLength={16}
                  remainingChars
                  errorTooltip="Schedule Name is a required field."
                  value={draft.scheduleName}
                  onChange={(scheduleName) => change({ scheduleName })}
                />
                <LegacySelect
                  name="timezone"
                  label="Time Zone"
                  required
                  value={draft.timezone}
                  onChange={(timezone) => change({ timezone })}
                  getItemList={() => zones.map(({ name, label }) => ({ name: label, value: name }))}
                />
                <Button variant="text" color="error" disabled={isWriting} onClick={remove} sx={{ justifySelf: "start" }}>
                  Delete Schedule
                </Button>
              </Box>
            </Card>
            <ScheduleCard
              title="Weekdays"
              group={groups.weekdays}
              sharesDays={sharesDays(draft)}
              onChange={(weekdays) => change({ weekdays })}
            />
            <ScheduleCard
              title="Weekends"
              group={groups.weekends}
              sharesDays={sharesDays(draft)}
              onChange={(weekends) => change({ weekends })}
            />
          </>
        )}
      </Stack>
    </PageContent>
  );
}

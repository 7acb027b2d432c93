/*
 * Shows the form in which a wireless profile is created or edited; a profile id in the route makes
 * the difference. useProfileEditor supplies the reads and the actions, and the page joins name,
 * devices and schedules in one form whose submit is the editor's save. The form's lower part
 * appears once the reads it depends on have ended, even if some failed. A profile that is unread,
 * not found or paused is replaced by a notice, so nothing of it can be changed.
 */
import AccountCircle from "@mui/icons-material/AccountCircleOutlined";
import HelpIcon from "@mui/icons-material/HelpOutlined";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { FormActions } from "~/ui/form/FormActions";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { Input } from "~/ui/older/fields/Input";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { profileAddress } from "../../clientServiceAddresses";
import type { OpeningQuery } from "../../useOpeningQuery";
import { Schedules } from "../schedules/Schedules";
import { isLimitReached, type ScheduleList } from "../schedules/WirelessSchedule";
import { AskBeforeLeaving } from "./AskBeforeLeaving";
import { AssociatedDevices } from "./AssociatedDevices";
import { type ProfileValues, useProfileEditor } from "./useProfileEditor";

const progress = <LegacyProgress variant="horizontal" />;

/**
 * A failed read has ended too, so the page goes on without the clients or the schedules instead of
 * waiting for good. An empty list counts as data.
 */
const hasEnded = ({ currentData, error }: OpeningQuery<unknown>) => Boolean(currentData || error);

export function AddEditProfiles() {
  const { profileId } = useParams();
  // The key gives each profile a fresh page. Without it, moving from one id to another would carry
  // over isLoaded and whatever else the page holds in state.
  return <ProfilePage key={profileId} profileId={profileId} />;
}

function ProfilePage({ profileId }: { profileId?: string }) {
  const { profile, isPaused, clients, profiles, clientLists, schedules, isDeleting, hasChanges, save, remove, goBack, leave } =
    useProfileEditor(profileId);
  const [name, setName] = useFollowingState(profile?.name ?? "");
  // Once shown, the devices stay through another try of a failed read, and with them the user's ticks.
  const [isLoaded, setIsLoaded] = useState(false);
  // Setting state while rendering makes React render again at once, and the isLoaded test keeps
  // that from looping. A new profile waits for the client lists alone; an existing one must itself
  // have been read, and its schedules must have ended. Nothing sets this back to false.
  if (!isLoaded && hasEnded(clientLists) && (!profileId || (profile && hasEnded(schedules)))) setIsLoaded(true);
  // Spaces alone are no name: "  " trims to an empty string and keeps the form closed.
  const canSubmit = isLoaded && !isPaused && name.trim() !== "" && !isDeleting;

  // Tells apart a list that is still loading, one that failed, and one that was read but holds no
  // profile with this id. For a new profile there is nothing to look up, so this is falsy.
  const unreadProfile = profileId && !profile && (
    <WaitOrFailure
      read={profiles}
      text="The profile could not be loaded."
      wait={profiles.currentData ? <Alert severity="error">The profile could not be found.</Alert> : progress}
    />
  );
  const notice = unreadProfile || (isPaused && <Alert severity="warning">A paused wireless profile cannot be edited.</Alert>);

  // Saving also needs the schedules to have been read, which goes beyond canSubmit. On a new
  // profile this button therefore stays disabled even with a name and a device, and the form is
  // sent through Add Schedule instead.
  const footer = (
    <FormActions
      rightAligned
      onCancel={leave}
      closeButtonId="cancelFooter__button"
      confirmButtonId="confirmFooter__button"
      confirmButtonDisabled={!canSubmit || !schedules.currentData}
    />
  );

  // The key of AssociatedDevices changes once, from "false" to "true", when clients arrive after a
  // failed read; the selection then starts over with the full list. Schedules need a profile to
  // belong to, so a new one gets a submit button that saves first, while an existing one gets a
  // plain link guarded by AskBeforeLeaving.
  return (
    <PageContent<ProfileValues>
      header={<PageTitle backArrow backClickHandler={goBack} IconComponent={AccountCircle} title="Profile Settings" />}
      onSubmit={save}
      footer={footer}
      sx={{ overflow: "visible" }}
    >
      <Stack sx={{ gap: 3 }}>
        {notice || (
          <>
            <Card sx={{ display: "flex", flexWrap: "wrap", alignItems: "center", justifyContent: "space-between", columnGap: 4 }}>
              <Box sx={{ flex: "0 1 420px" }}>
                <Input
                  id="profileName__input"
                  name="profileName"
                  label="Profile First Name"
                  placeholder="Enter Profile First Name"
                  required
                  maxLength={16}
                  remainingChars
                  value={name}
                  onChange={setName}
                />
              </Box>
              {profileId && (
                <LegacyButton color="danger" variant="outlined" disabled={isDeleting} onClick={() => remove(profileId)}>
                  Delete Profile
                </LegacyButton>
              )}
            </Card>
            <WaitOrFailure read={clientLists} text="The wireless clients could not be loaded." wait={null} />
            {isLoaded ? (
              <>
                <AssociatedDevices
                  key={String(Boolean(clientLists.currentData))}
                  profileName={profile?.name}
                  profileDevices={profile?.devices ?? []}
                  clients={clients}
                />
                <AskBeforeLeaving hasChanges={hasChanges}>
                  {profileId ? (
                    <AddScheduleLink profileId={profileId} schedules={schedules.currentData} />
                  ) : (
                    <SubmitButton
                      id="addScheduleSubmit__button"
                      startIcon={<FontIcon variant="add" />}
                      disabled={!canSubmit}
                      sx={{ alignSelf: "flex-start" }}
                    >
                      Add Schedule
                    </SubmitButton>
                  )}
                  <Schedules profileId={profileId} read={schedules} />
                </AskBeforeLeaving>
              </>
            ) : (
              progress
            )}
          </>
        )}
      </Stack>
    </PageContent>
  );
}

/**
 * The link is closed both when the schedules are unknown and when the limit is reached, but the
 * explanation appears in the second case alone. With a limit of 3 and three schedules stored, the
 * button is disabled and the tooltip names the 3.
 */
function AddScheduleLink({ profileId, schedules }: { profileId: string; schedules?: ScheduleList }) {
  const address = profileAddress(useLocationIds(), profileId, "add-schedule");
  const hasRoom = schedules && !isLimitReached(schedules);
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
      <LegacyButton id="addSchedule__button" linkTo={address} disabled={!hasRoom}>
        <FontIcon variant="add" size="large" />
        Add Schedule
      </LegacyButton>
      {schedules && isLimitReached(schedules) && (
        <TooltipGlyph
          variant="more-info"
          icon={<HelpIcon color="primary" />}
          content={`The maximum number of schedules is ${schedules.limit}`}
        />
      )}
    </Stack>
  );
}

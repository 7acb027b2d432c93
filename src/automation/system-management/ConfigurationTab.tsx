/*
 * Lays out the maintenance cards of one controller, found by the route's deviceId among the
 * location's controllers. What useAutomationControllers reports decides which alerts show, whether
 * backups can be used and whether registration is offered. useProjectRegistration supplies the
 * registration buttons and their dialogs for the same row.
 */
import Stack from "@mui/material/Stack";
import { useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { RestoreProjectFromBackupCard } from "../backups/RestoreProjectFromBackupCard";
import { ProjectConfigurationCardList } from "../configuration-cards/ProjectConfigurationCardList";
import { AutomationControllerBanner, BelowControllerBanner } from "../controller/AutomationControllerBanner";
import { AutomationErrorAlert } from "../project/AutomationErrorAlert";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { ManagedElsewhereAlert } from "../project-cards/cardParts";
import { LocationDetailsMissingAlert } from "../project-settings/LocationDetailsMissingAlert";
import { useProjectRegistration } from "../project-settings/useProjectRegistration";
import { ControllerRegistrationButtons } from "../registration/ControllerRegistrationButtons";
import { PrimaryControllerPanel } from "./PrimaryControllerPanel";

/**
 * An element without content would still take up a gap in the stack, as the alerts' div does when
 * none of them shows.
 */
const cards = { gap: 3, "& > :empty": { display: "none" } };

/** The maintenance of the route's controller. The alerts of an unregistered one lead here. */
export function ConfigurationTab() {
  const { deviceId } = useParams();
  const automation = useAutomationControllers({ locationId: useLocationIds().locationId });

  // A row without a project keeps the cards, and the progress of a clearing, on the page.
  const row = [...automation.locationControllersWithProjects, ...automation.locationControllers].find((one) => one.deviceId === deviceId);
  // The row is undefined while the lists lack the route's controller. For one that is in both
  // lists, the entry with the project is found first.
  const registration = useProjectRegistration(automation, row);
  // Replaces the whole tab, banner included.
  if (automation.isDealerMappingError) return <ManagedElsewhereAlert />;

  // While loading there is no reason to show, yet backups stay off: "" and false. Once loaded, a
  // text gives that text and false, and an empty text gives true.
  const backupObstacle = automation.isLoading ? "" : automation.disableCardText("BackupSchedule", row);
  const canUseBackups = !automation.isLoading && !backupObstacle;
  // Being a constant, this check also tells TypeScript that row exists, which the uses of
  // row.registered below rely on.
  const canBeRegistered = row?.hasProject && !automation.hasAccountFailed;

  // The error alert is hidden while a new read runs. The configuration cards need only a row, not
  // a project. The registration dialogs stand outside BelowControllerBanner, so they don't depend
  // on what it shows.
  return (
    <Stack sx={cards}>
      <div>
        <AutomationErrorAlert show={automation.isError && !automation.isFetching} onRetry={automation.retry} />
        {!automation.dealerNotVerified && <AutomationControllerBanner isParentLoading={automation.isLoading} />}
        {canBeRegistered && !row.registered && registration.invalidLocation && <LocationDetailsMissingAlert />}
      </div>
      <BelowControllerBanner isParentLoading={automation.isLoading}>
        <Stack sx={cards}>
          <PrimaryControllerPanel enabled={canUseBackups}>
            <ReasonIcon reason={backupObstacle} />
            {canBeRegistered && (
              <ControllerRegistrationButtons {...registration.buttons} isControllerRegistered={row.registered} variant="outlined" />
            )}
          </PrimaryControllerPanel>
          <RestoreProjectFromBackupCard enabled={canUseBackups} />
          {row && <ProjectConfigurationCardList controller={row} offersNewProject />}
        </Stack>
      </BelowControllerBanner>
      {registration.registerDialogs}
    </Stack>
  );
}

import Button from "@mui/material/Button";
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
import { useRegisterFlow } from "../project-settings/useRegisterFlow";
import { useCustomerLocationValidation } from "../registration/useCustomerLocationValidation";
import { PrimaryControllerPanel } from "./PrimaryControllerPanel";

const cards = { gap: 3, "& > :empty": { display: "none" } };

/** The maintenance of the route's controller. The alerts of an unregistered one lead here, so it can be registered here too. */
export function ConfigurationTab() {
  const { deviceId } = useParams();
  const automation = useAutomationControllers({ locationId: useLocationIds().locationId });
  const { invalidCustomer, invalidLocation } = useCustomerLocationValidation();

  // A row without a project keeps the cards, and the progress of a clearing, on the page.
  const row = [...automation.locationControllersWithProjects, ...automation.locationControllers].find((one) => one.deviceId === deviceId);
  const locationMapped = Boolean(automation.automationAccountsResponse?.account);
  const flow = useRegisterFlow({ deviceId: row?.deviceId, projectType: row?.projectType, locationMapped });
  if (automation.isDealerMappingError) return <ManagedElsewhereAlert />;

  const backupObstacle = automation.isLoading ? "" : automation.disableCardText("BackupSchedule", row);
  const canUseBackups = !automation.isLoading && !backupObstacle;
  const needsRegistering = row?.hasProject && !row.registered && !automation.hasAccountFailed;
  const cannotRegister =
    automation.disableCard("ProjectSettings", row) || !row?.isConnected || automation.isError || invalidCustomer || invalidLocation;

  return (
    <Stack sx={cards}>
      <div>
        <AutomationErrorAlert show={automation.isError && !automation.isFetching} onRetry={automation.retry} />
        {!automation.dealerNotVerified && <AutomationControllerBanner isParentLoading={automation.isLoading} />}
        {needsRegistering && invalidLocation && <LocationDetailsMissingAlert />}
      </div>
      <BelowControllerBanner isParentLoading={automation.isLoading}>
        <Stack sx={cards}>
          <PrimaryControllerPanel enabled={canUseBackups}>
            <ReasonIcon reason={backupObstacle} />
            {needsRegistering && (
              <Button variant="outlined" disabled={cannotRegister || flow.transactionLoading} onClick={() => flow.register()}>
                Register
              </Button>
            )}
          </PrimaryControllerPanel>
          <RestoreProjectFromBackupCard enabled={canUseBackups} />
          {row && <ProjectConfigurationCardList controller={row} offersNewProject />}
        </Stack>
      </BelowControllerBanner>
      {flow.registerDialogs}
    </Stack>
  );
}

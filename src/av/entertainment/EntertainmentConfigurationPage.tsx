import Grid from "@mui/material/Grid";
import { AutomationControllerBanner } from "~/automation/controller/AutomationControllerBanner";
import { LinkYourAccountAlert } from "~/automation/partner-account/LinkYourAccountAlert";
import { LinkAccountReason } from "~/automation/partner-account/useDealerVerification";
import { AutomationErrorAlert } from "~/automation/project/AutomationErrorAlert";
import { useAutomationControllers } from "~/automation/project/useAutomationControllers";
import { AutomationProjectType, isOrrin } from "~/automation/projectTypes";
import { useLocationIds } from "~/locations/useLocationIds";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { CastlineSystemCard } from "../controller/CastlineSystemCard";

/** The systems that carry a location's audio and video: its AV-over-IP system and its Orrin projects. */
export function EntertainmentConfigurationPage() {
  const { locationId } = useLocationIds();
  const automation = useAutomationControllers({ locationId, projectType: AutomationProjectType.ORRIN });
  const { isLoading, isFetching, dealerNotVerified, locationControllersWithProjects: projects } = automation;

  // Another dealer's account and a dealer without a partner account each have a notice of their own.
  const isExplained = automation.isDealerMappingError || (dealerNotVerified && !automation.errorGettingDealerMappingInformation);
  const hasOnlyOtherProjects = projects.length > 0 && !projects.some(({ projectType }) => isOrrin(projectType));

  return (
    <>
      <AutomationErrorAlert show={automation.isError && !isLoading && !isFetching && !isExplained} onRetry={automation.retry} />
      <LinkYourAccountAlert show={dealerNotVerified} attemptedToAccess={LinkAccountReason.automationProject} />
      {!dealerNotVerified && !hasOnlyOtherProjects && <AutomationControllerBanner isParentLoading={isLoading} />}
      <Grid container spacing={3}>
        <Grid size={{ xs: 12, md: 6 }}>
          <CastlineSystemCard />
        </Grid>
        <Grid size={{ xs: 12, md: 6 }}>
          <NotBuiltYet title="Orrin Projects" />
        </Grid>
      </Grid>
    </>
  );
}

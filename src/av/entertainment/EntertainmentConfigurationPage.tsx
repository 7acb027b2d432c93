/*
 * Lays out a location's AV-over-IP card beside its project cards, with the progress bar, alerts
 * and banner above them. The location id drives `useAutomationControllers`, whose result feeds
 * `useProjectsView`. The progress bar, error alert, cards and invite dialog share that one view,
 * so they reflect the same state. The page keeps no state of its own.
 */
import Grid from "@mui/material/Grid";
import { AccountMappingStatusAlert } from "~/automation/account-mapping/AccountMappingStatusAlert";
import { AutomationControllerBanner } from "~/automation/controller/AutomationControllerBanner";
import { LinkYourAccountAlert } from "~/automation/partner-link/LinkYourAccountAlert";
import { LinkAccountReason } from "~/automation/partner-link/useDealerVerification";
import { AutomationErrorAlert } from "~/automation/project/AutomationErrorAlert";
import { useAutomationControllers } from "~/automation/project/useAutomationControllers";
import { ProjectCards } from "~/automation/project-cards/AutomationProjectCardList";
import { RefreshProgress } from "~/automation/project-cards/cardParts";
import { ProjectsInviteDialog, useProjectsView } from "~/automation/project-cards/useProjectsView";
import { AutomationProjectType, isOrrin } from "~/automation/projectTypes";
import { useLocationIds } from "~/locations/useLocationIds";
import { CastlineSystemCard } from "../controller/CastlineSystemCard";

/** The systems that carry a location's audio and video: its AV-over-IP system and its Orrin projects. */
export function EntertainmentConfigurationPage() {
  const { locationId } = useLocationIds();
  const automation = useAutomationControllers({ locationId, projectType: AutomationProjectType.ORRIN });
  // An unverified dealer gets the alert to link an account in place of the controller banner; the
  // two are not shown together.
  const { dealerNotVerified, locationControllersWithProjects: projects } = automation;
  const view = useProjectsView(automation, AutomationProjectType.ORRIN);
  // The length check is needed because `some` is false for an empty list. A location without
  // projects therefore does not count as having only other ones, and can still show the banner.
  const hasOnlyOtherProjects = projects.length > 0 && !projects.some(({ projectType }) => isOrrin(projectType));

  return (
    <>
      <AccountMappingStatusAlert locationId={locationId} />
      <RefreshProgress isShown={view.isBusy} />
      <AutomationErrorAlert {...view.errorNotice} />
      <LinkYourAccountAlert show={dealerNotVerified} attemptedToAccess={LinkAccountReason.automationProject} />
      {!dealerNotVerified && !hasOnlyOtherProjects && <AutomationControllerBanner isParentLoading={view.isLoading} />}
      <Grid container spacing={3}>
        <Grid size={{ xs: 12, md: 6 }}>
          <CastlineSystemCard />
        </Grid>
        <ProjectCards view={view} size={{ xs: 12, md: 6 }} />
      </Grid>
      <ProjectsInviteDialog view={view} />
    </>
  );
}

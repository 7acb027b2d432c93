/*
 * Puts together the screen of one project type: alerts, then a grid of cards, then the combined
 * view and the invite dialog. A single `view` object, made from the controllers that were read,
 * feeds nearly all of them, so they agree on what is loading, verified or refused. ProjectCards
 * turns that view into grid items: a card to start a project, a card for a project in the way, and
 * a card for each project.
 */
import Grid, { type GridProps } from "@mui/material/Grid";
import { useLocationIds } from "~/locations/useLocationIds";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { AccountMappingStatusAlert } from "../account-mapping/AccountMappingStatusAlert";
import { AutomationControllerBanner } from "../controller/AutomationControllerBanner";
import { LinkYourAccountAlert } from "../partner-link/LinkYourAccountAlert";
import { LinkAccountReason } from "../partner-link/useDealerVerification";
import { AutomationErrorAlert } from "../project/AutomationErrorAlert";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { isOrrin } from "../projectTypes";
import { AutomationProjectCard } from "./AutomationProjectCard";
import { availabilityOf } from "./availability";
import { CombinedProjectView } from "./CombinedProjectView";
import { HALF, RefreshProgress } from "./cardParts";
import { SystemAlreadyExistsCard, SystemNotConfiguredCard } from "./emptyStateCards";
import { useProjectAddresses } from "./useProjectAddresses";
import { ProjectsInviteDialog, type ProjectsView, useProjectsView } from "./useProjectsView";

/** One summary card for each project of the type, or the card that starts one. */
export function AutomationProjectCardList({ projectType }: { projectType: string }) {
  const { locationId } = useLocationIds();
  // The controllers' read goes straight into the view; the parts below take their state from the
  // view and don't read the controllers again here.
  const view = useProjectsView(useAutomationControllers({ locationId, projectType }), projectType);
  // When combined, the grid gets a copy of the view with no projects, so a project isn't shown
  // twice. Its set-up and already-exists cards still appear, and CombinedProjectView gets the
  // unchanged view.
  const [isCombined] = useSplitTreatment(FeatureFlag.ktInternationalAccounts);

  return (
    <>
      <AccountMappingStatusAlert locationId={locationId} />
      <RefreshProgress isShown={view.isBusy} />
      <AutomationErrorAlert {...view.errorNotice} />
      <LinkYourAccountAlert show={!view.isVerified} attemptedToAccess={LinkAccountReason.automationProject} />
      {view.isVerified && <AutomationControllerBanner isParentLoading={view.isLoading} />}
      <Grid container spacing={3}>
        <ProjectCards view={isCombined ? { ...view, projects: [] } : view} size={isOrrin(projectType) ? 12 : HALF} />
      </Grid>
      {isCombined && <CombinedProjectView view={view} />}
      <ProjectsInviteDialog view={view} />
    </>
  );
}

/** The items of a grid. */
export function ProjectCards({ view, size }: { view: ProjectsView; size: GridProps["size"] }) {
  // `setUp` goes to the card that starts a project, `management` to the project cards, which add
  // their own device id to it.
  const { setUp, management } = useProjectAddresses();
  // These values are the same for all the cards, whereas availability is asked for each
  // controller, so one project can be closed while its neighbour stays open.
  const { projectType, locationId, upgrade, isDealerMappingError } = view;
  return (
    <>
      {view.addController && (
        <Grid size={size}>
          <SystemNotConfiguredCard {...view.addController} redirectionPath={setUp} projectType={projectType} />
        </Grid>
      )}
      {view.projectInTheWay && (
        <Grid size={size}>
          <SystemAlreadyExistsCard projectType={view.projectInTheWay.projectType} />
        </Grid>
      )}
      {view.projects.map((controller, index) => (
        <Grid key={controller.deviceId} size={size}>
          <AutomationProjectCard
            order={index + 1}
            manage={{ ...availabilityOf(view.checks, "ProjectSettings", controller), redirectionPath: management }}
            {...{ controller, upgrade, locationId, isDealerMappingError }}
          />
        </Grid>
      ))}
    </>
  );
}

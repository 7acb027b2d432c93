import { useLocationIds } from "~/locations/useLocationIds";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { useAutomationControllers } from "../project/useAutomationControllers";
import { InviteUserToUpgradeDialog } from "../subscriptions/InviteUserToUpgradeDialog";
import { useUpgradeInviteState } from "../subscriptions/useUpgradeInviteState";
import { type ActionChecks, availabilityOf } from "./availability";

type Automation = ActionChecks &
  Pick<
    ReturnType<typeof useAutomationControllers>,
    | "locationControllersWithProjects"
    | "dealerNotVerified"
    | "errorGettingDealerMappingInformation"
    | "isDealerMappingError"
    | "isLoading"
    | "isFetching"
    | "isError"
    | "areRowsIncomplete"
    | "retry"
  >;

export type ProjectsView = ReturnType<typeof useProjectsView>;

/** What a category shows of the location's projects of one type, whichever generation draws it. */
export function useProjectsView(automation: Automation, projectType: string) {
  const { locationId } = useLocationIds();
  const invite = useUpgradeInviteState(locationId);
  const { locationControllersWithProjects: allProjects, isDealerMappingError, isError } = automation;

  const isVerified = !automation.dealerNotVerified;
  const isLoading = automation.isLoading || invite.isLoading;
  const isBusy = isLoading || automation.isFetching;
  const isReady = isVerified && !isLoading;
  const ownProjects = allProjects.filter((row) => row.projectType === projectType);
  // Another dealer's account and a dealer without a partner account each have a notice of their own.
  const isExplained = isDealerMappingError || (!isVerified && !automation.errorGettingDealerMappingInformation);
  const upgrade = {
    disabled: invite.inviteUpgradeDisabled,
    disabledDescription: invite.infoMessage,
    onClick: () => invite.setInviteUpgradeOpened(true),
  };

  return {
    projectType,
    locationId,
    invite,
    isVerified,
    isLoading,
    isBusy,
    isDealerMappingError,
    errorNotice: { show: isError && !isBusy && !isExplained, onRetry: automation.retry },
    /** Present while the location has no project at all. */
    addController: isReady && allProjects.length === 0 ? availabilityOf(automation, "AddController") : undefined,
    /** The other brand's project, where it is the only kind. */
    projectInTheWay: isReady && ownProjects.length === 0 ? allProjects.at(0) : undefined,
    projects: (isReady && !automation.areRowsIncomplete) || isDealerMappingError ? ownProjects : [],
    checks: automation as ActionChecks,
    /** Absent where the Zephra invite has taken its place: there is no dialog behind it then. */
    upgrade: invite.zephraInviteUpgradeEnabled ? undefined : upgrade,
  };
}

/** The dialog behind the view's `upgrade`. */
export function ProjectsInviteDialog({ view: { invite, locationId } }: { view: ProjectsView }) {
  const { enqueueErrorSnackbar } = useSnackbar();
  if (invite.zephraInviteUpgradeEnabled) return null;

  function close() {
    invite.setInviteUpgradeOpened(false);
    invite.refetch().catch(() => enqueueErrorSnackbar("Failed to refetch upgrade invite status"));
  }

  const modifyInvite = invite.inviteStatus === "PENDING";
  return <InviteUserToUpgradeDialog open={invite.inviteUpgradeOpened} close={close} locationId={locationId} modifyInvite={modifyInvite} />;
}

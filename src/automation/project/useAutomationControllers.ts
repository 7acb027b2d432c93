import { use } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { useDealerVerification } from "../partner-link/useDealerVerification";
import { isOrrin } from "../projectTypes";
import { useClearProjectMutation, useDeleteV2AccountsAutomationRegistrationMutation } from "../registration/registration.slice";
import type { AutomationController } from "./controllerRows";
import { type AutomationProjectAction, ownershipObstacle, type ProjectSituation, unavailableReason } from "./projectActions";
import { isDirectorBusy } from "./projectStatus";
import { useAutomationProjectStatus } from "./useAutomationProjectStatus";
import { useControllerRows } from "./useControllerRows";

/** A location's controllers, and for each action on their project whether it is available and why not. */
export function useAutomationControllers({ locationId, projectType }: { locationId: string; projectType?: string }) {
  const { controllers, ...rows } = useControllerRows(locationId);
  const status = useAutomationProjectStatus({ locationId });
  const dealer = useDealerVerification();
  const isSharedIn = use(LocationContext).customerData?.isSharedIn;
  // Shared by the location's screens: a card waits for the request that a dialog has sent.
  const [clearProject, clearing] = useClearProjectMutation({ fixedCacheKey: `clearProject-${locationId}` });
  const [unregister, unregistering] = useDeleteV2AccountsAutomationRegistrationMutation({ fixedCacheKey: `unregister-${locationId}` });

  const account = rows.automationAccountsResponse?.account;
  const hasAccountController = Boolean(account?.controllerId);
  // An Orrin project needs a linked partner account, but not a certified one.
  const needsNoCertification = isOrrin(projectType ?? account?.projectType) && dealer.dealerMappingExistsButNotKTCertified;
  const dealerNotVerified = dealer.dealerNotVerified && !needsNoCertification;
  const isLoading = rows.isLoading || dealer.isLoadingDealerMapping || (hasAccountController && status.deviceKTStatusIsLoading);
  const isFetching = rows.isFetching || dealer.isFetchingDealerMapping || clearing.isLoading || unregistering.isLoading;
  const isError = rows.isError || dealer.errorGettingDealerMappingInformation;

  const situation: ProjectSituation = {
    controllers,
    account,
    hasAccountFailed: rows.hasAccountFailed,
    isManagedElsewhere: rows.isDealerMappingError,
    isSharedIn,
    dealerNotVerified,
    neededUpdateStatus: status.deviceOsUpdateRequired ? status.deviceOsFirmwareUpdateStatus : undefined,
    isSecondaryControllerUpdating: status.isSecondaryControllerUpdating,
    isLocked: hasAccountController && isDirectorBusy(status.deviceKTStatus),
    isError,
  };
  const disableCardText = (action: AutomationProjectAction, row?: AutomationController) => unavailableReason(action, row, situation);
  // An unregistration ends a completed handoff.
  const afterUnregistration =
    account?.inviteStatus === "COMPLETE" ? { ...situation, account: { ...account, inviteStatus: undefined } } : situation;

  return {
    ...rows,
    getAutomationControllersOnLocation: () => rows.locationControllers,
    disableCardText,
    /** Why the project can't be cleared, by a flow that unregisters the controller first. */
    clearObstacle: (row?: AutomationController) => unavailableReason("ClearProject", row, afterUnregistration),
    /** The same for a flow that is to try it on a controller in any state. */
    ownershipObstacle: (row: AutomationController) => ownershipObstacle(row, afterUnregistration),
    disableCard: (action: AutomationProjectAction, row?: AutomationController) =>
      isLoading || isFetching || disableCardText(action, row) !== "",
    dealerNotVerified,
    errorGettingDealerMappingInformation: dealer.errorGettingDealerMappingInformation,
    clearProject,
    deleteV2AccountsAutomationRegistration: unregister,
    automationDeviceId: status.deviceId,
    automationDeviceIsOffline: status.deviceIsOffline,
    automationDeviceOsUpdateRequired: status.deviceOsUpdateRequired,
    automationDeviceDetails: status.deviceDetails,
    automationDeviceOsFirmwareUpdateStatus: status.deviceOsFirmwareUpdateStatus,
    enableCustomerHandoff: status.enableCustomerHandoff,
    isMismatchBetweenCloudServiceAndController: status.isMismatchBetweenCloudServiceAndController,
    isSecondaryControllerUpdating: status.isSecondaryControllerUpdating,
    isLoading,
    isFetching,
    isError,
    retry() {
      rows.retry();
      dealer.retryDealerMapping();
    },
  };
}

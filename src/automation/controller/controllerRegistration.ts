/*
 * Decides from two reports, the controller's and the cloud account's, whether a registration is
 * consistent. Missing reports count as "not registered" or "no project", so the caller must say
 * through `canDetectMismatch` when the comparison means anything.
 */
import type { AutomationAccount } from "~/services/slices/automationAccounts.slice";
import type { AutomationControllerListItem } from "~/services/slices/automationControllers.slice";

/**
 * Case does not matter, and a missing type gives false.
 */
export const isAutomationControllerType = (type = "") => ["KEYSTEAD", "KT", "ORRIN"].includes(type.toUpperCase());

type Findings = {
  deviceId: string;
  controller?: Pick<AutomationControllerListItem, "hasProject" | "registered" | "directorStatus">;
  account?: Pick<NonNullable<AutomationAccount["account"]>, "controllerId" | "hasRegisteredController">;
  /** Both sides have answered, and the controller is connected. */
  canDetectMismatch: boolean;
};

/** Compares what a controller says of its registration with what the location's cloud account says. */
export function compareRegistration({ deviceId, controller, account, canDetectMismatch }: Findings) {
  const hasProject = Boolean(controller?.hasProject);
  const onController = Boolean(controller?.registered);
  const inCloud = Boolean(account?.hasRegisteredController);

  const hasLegacyRegistration = onController && !account;
  const isStandingBy = controller?.directorStatus === "disabled" && !onController;
  // For device "me" without a project, an account bound to "other" makes it a secondary. So does a
  // missing account, as undefined differs from "me".
  const isSecondaryController = !hasProject && (isStandingBy || account?.controllerId !== deviceId);
  // An account that names no controller is not a conflict, just unbound.
  const hasCloudControllerIdConflict = hasProject && Boolean(account?.controllerId) && account?.controllerId !== deviceId;
  // A legacy registration has no account to disagree with, so it is exempt from the first test.
  const disagree = (inCloud !== onController && !hasLegacyRegistration) || hasCloudControllerIdConflict;

  return {
    canDetectMismatch,
    hasCloudControllerIdConflict,
    hasLegacyRegistration,
    hasMismatchBetweenCloudServiceAndController: canDetectMismatch && !isSecondaryController && disagree,
    hasProject,
    isRegisteredInCloudServices: inCloud,
    isRegisteredOnController: onController,
    isSecondaryController,
  };
}

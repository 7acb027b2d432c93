/*
 * Ranks everything that could be said about a project and returns the first notice that applies,
 * or undefined. The order of the checks is the priority, so moving a line changes what users see.
 * General states of the project come first, then updateNotice, then handoffNotice, and the last
 * two also weigh where the user stands.
 */
import type { AutomationProjectStatus } from "../project/useAutomationProjectStatus";
import { AutomationProjectType, isOrrin, projectCategory, projectTypeOf } from "../projectTypes";

export type Notice =
  | "severalProjects"
  | "locked"
  | "updating"
  | "mismatch"
  | "orrinUpdateNeeded"
  | "updateAvailable"
  | "invitedWithoutProject"
  | "invitedWithoutRegistration"
  | "handoffForbidden"
  | "handoffPossible";

/** Where the banner stands. `deviceId` and `categoryId` are the route's. */
export type BannerPlace = { pathname: string; deviceId?: string; categoryId?: string; isSharedIn?: boolean; showKTUpdateAlert: boolean };

/**
 * Matches the five listed tabs only, so an address ending in "update-firmware" is not a
 * controller's own page here.
 */
const DEVICE_TAB = /^\/customers\/[^/]+\/[^/]+\/device\/[^/]+\/(details|configure|automation|activities|notes)$/;

/**
 * Uses || so that an empty project type also falls back to the type of the device.
 */
export const registrationTypeOf = ({ automationAccountResponse, deviceDetails }: AutomationProjectStatus) =>
  projectTypeOf(automationAccountResponse?.account?.projectType || deviceDetails?.type);

function updateNotice(status: AutomationProjectStatus, { pathname, deviceId, showKTUpdateAlert }: BannerPlace): Notice | undefined {
  // A controller's own page offers the update in its header.
  const isOnControllerPage =
    DEVICE_TAB.test(pathname) && [status.deviceDetails, ...status.secondaryControllers].some((one) => one?.deviceId === deviceId);
  // A project ready for the handoff skips the update notice, which leaves room for the handoff
  // notice.
  if (!status.deviceOsUpdateRequired || status.enableCustomerHandoff || isOnControllerPage) return undefined;
  if (isOrrin(status.automationAccountResponse?.account?.projectType)) return "orrinUpdateNeeded";
  // Compared as a number: "10.1" gives 10 and passes 4, whereas as text "10" would sort before
  // "4". Missing firmware counts as 0.
  const majorVersion = Number(status.deviceDetails?.firmware?.match(/^\d+/)?.[0] ?? 0);
  return showKTUpdateAlert || majorVersion >= 4 ? "updateAvailable" : undefined;
}

function handoffNotice(status: AutomationProjectStatus, { pathname, deviceId, categoryId, isSharedIn }: BannerPlace): Notice | undefined {
  if (status.invitationExistsNoProject) return "invitedWithoutProject";
  const type = registrationTypeOf(status);
  const isOwnCategory = (type === AutomationProjectType.KT || isOrrin(type)) && categoryId === projectCategory(type);
  // Outside the categories the notice shows everywhere; inside them, only in the category of the
  // project's own type.
  if (status.invitationExistsControllerUnregistered && (isOwnCategory || !categoryId)) return "invitedWithoutRegistration";

  if (pathname.includes("manage-access") || !status.enableCustomerHandoff) return undefined;
  if (!isSharedIn) return "handoffPossible";
  // In a shared location the refusal appears on the primary's page alone.
  return deviceId === status.deviceId ? "handoffForbidden" : undefined;
}

export function mostUrgentNotice(status: AutomationProjectStatus, place: BannerPlace): Notice | undefined {
  if (status.isLoadingAccountsAutomation || status.deviceKTStatusIsLoading) return undefined;
  // Stands before the offline check, so several projects are reported even while the first
  // controller is offline.
  if (status.numberOfAutomationProjects > 1) return "severalProjects";
  // An offline controller silences the rest, except during an update, when its progress still
  // matters.
  if (status.deviceIsOffline && !status.isOSUpdateInProgress) return undefined;
  if (status.isProjectLocked) return "locked";
  // The primary's record reports the update of a secondary controller too.
  if (status.isOSUpdateInProgress) return "updating";
  if (status.isMismatchBetweenCloudServiceAndController) return "mismatch";
  // The handoff is considered only when no update notice applies.
  return updateNotice(status, place) ?? handoffNotice(status, place);
}

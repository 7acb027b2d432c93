/*
 * Decides whether an action on a location's automation project is available and, if not, gives the
 * sentence that says why. unavailableReason asks about sharing, the dealer, the connection, the
 * registration, passing states and validity in that order, and the first obstacle found is the
 * answer. ownershipObstacle uses just the sharing and registration parts, for clearing. The caller
 * assembles the ProjectSituation, and an empty string means that nothing stands in the way.
 */
import { FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import { getEnvironmentValue } from "~/services/environment";
import { isInviteExpired } from "../account/invitation";
import { type AutomationController, type ControllerSources, isRegisteredOutside } from "./controllerRows";

export const AutomationProjectAction = {
  ClearProject: "ClearProject",
  ProjectSettings: "ProjectSettings",
  BackupSchedule: "BackupSchedule",
  AddController: "AddController",
  TerminalCommands: "TerminalCommands",
  ControllerLogs: "ControllerLogs",
  AutomationDeviceDetails: "AutomationDeviceDetails",
} as const;
export type AutomationProjectAction = keyof typeof AutomationProjectAction;

export type ProjectSituation = Pick<ControllerSources, "controllers" | "account" | "hasAccountFailed"> & {
  /** The account could not be read because it is another dealer's. */
  isManagedElsewhere?: boolean;
  isSharedIn?: boolean;
  dealerNotVerified?: boolean;
  /** Of the update that the project's controller needs, if it needs one. */
  neededUpdateStatus?: FirmwareUpdateStatus;
  isSecondaryControllerUpdating?: boolean;
  isLocked?: boolean;
  isError?: boolean;
};

type Row = Pick<AutomationController, "deviceId" | "isConnected" | "registered" | "hasProject" | "controllerValidationState">;

const UNREAD = "Controllers data cannot be retrieved from the server. Please try again later.";

/** What these may do hangs on the project's registration and handoff. */
const needsAccount: AutomationProjectAction[] = ["ProjectSettings", "BackupSchedule", "ClearProject"];

/**
 * An action without a text here, such as TerminalCommands, is not stopped by sharing and goes on
 * to the other checks.
 */
const sharedLocationTexts: Partial<Record<AutomationProjectAction, string>> = {
  AddController: "Unable to add a project in a shared location.",
  ProjectSettings: "Unable to view a project in a shared location.",
  ClearProject: "Unable to clear project in a shared location.",
};

function registrationObstacle(action: AutomationProjectAction, row: Row | undefined, situation: ProjectSituation) {
  const { account } = situation;
  // Must precede the registration check: a row without its account has registered false, and
  // BackupSchedule would then blame the controller for a failed read.
  if (situation.hasAccountFailed && needsAccount.includes(action)) {
    return situation.isManagedElsewhere ? "This system is being managed by another Professional Integrator." : UNREAD;
  }
  if (action === "BackupSchedule" && !row?.registered) return "Controller is not registered";
  if (isRegisteredOutside(row?.deviceId, situation)) {
    const portal = getEnvironmentValue("CUSTOMER_PORTAL_HOST") || "the Keystead customer portal";
    if (action === "ProjectSettings") return `This project should be managed via ${portal}.`;
    if (action === "ClearProject") return "The controller is registered via Loomwright and can not be cleared via Velmora.";
  }
  // The handoff belongs to the account's own controller and matters to clearing alone, so other
  // rows and actions leave here.
  if (action !== "ClearProject" || !row || row.deviceId !== account?.controllerId) return undefined;
  // An expired invitation can still carry PENDING; testing that first would name the wrong kind of
  // handoff to cancel.
  if (isInviteExpired(account)) return "Customer handoff started. To clear the project, you must first cancel the expired handoff.";
  if (account.inviteStatus === "PENDING")
    return "Customer handoff started. To clear the project, you must first cancel the pending handoff.";
  // A flow that unregisters first doesn't meet this: useAutomationControllers hands it a situation
  // whose COMPLETE status has been removed.
  if (account.inviteStatus === "COMPLETE") {
    return "The project was handed off to a customer. Unregistration must be done, then the project can be cleared.";
  }
  return undefined;
}

function passingObstacle({ neededUpdateStatus, isSecondaryControllerUpdating, isLocked }: ProjectSituation) {
  // An update is named before the lock, so WAITING together with isLocked gives the queue text.
  if (neededUpdateStatus === FirmwareUpdateStatus.InProgress) return "Automation controller update is in progress";
  if (neededUpdateStatus === FirmwareUpdateStatus.Waiting) return "Automation controller update is in queue";
  if (isSecondaryControllerUpdating) return "A firmware update is in progress on one or more controllers. Please wait until it completes.";
  return isLocked ? "The project is locked." : undefined;
}

function isInvalidFor(action: AutomationProjectAction, row?: Row): boolean {
  // Without a row this is false, which makes ProjectSettings and ClearProject invalid; the
  // remaining actions are refused only for a row that exists on the account's word.
  const isValid = row?.controllerValidationState === "ValidState";
  const isOnlyInAccount = row?.controllerValidationState === "InvalidControllerNoBrokerController";
  // Settings stay open for a project that only the account has, provided that the account calls it
  // registered.
  if (action === "ProjectSettings") return !isValid && !(isOnlyInAccount && row.registered);
  if (action === "ClearProject") return !isValid;
  return isOnlyInAccount && ["BackupSchedule", "TerminalCommands", "ControllerLogs"].includes(action);
}

/** Why the project isn't the dealer's to clear, whatever its controller is doing; empty when it is. */
export const ownershipObstacle = (row: Row, situation: ProjectSituation): string =>
  (situation.isSharedIn && sharedLocationTexts.ClearProject) || registrationObstacle("ClearProject", row, situation) || "";

/** Why the action is not available on this controller now; empty when it is. */
export function unavailableReason(action: AutomationProjectAction, row: Row | undefined, situation: ProjectSituation): string {
  const sharedText = situation.isSharedIn && sharedLocationTexts[action];
  if (sharedText) return sharedText;
  if (action === "AddController" && situation.dealerNotVerified) return "Dealer is not Verified.";
  // Compares with false, so a missing row is not taken for a disconnected one. ProjectSettings
  // returns as available at this point: on a disconnected controller neither the registration nor
  // a lock is looked at.
  if (action !== "AddController" && row?.isConnected === false) return action === "ProjectSettings" ? "" : "Controller is not connected.";

  // A lasting reason goes before a passing one: clearing a locked project with a COMPLETE
  // invitation reports the handoff.
  const obstacle = registrationObstacle(action, row, situation) ?? passingObstacle(situation);
  if (obstacle) return obstacle;
  // Comes after the passing states, so AddController with both a lock and an error says that the
  // project is locked.
  if (action === "AddController" && situation.isError) return UNREAD;
  // A missing row isn't caught here; it falls to the validity check and gets that text instead.
  if (action === "ClearProject" && row?.hasProject === false) return "The controller has no project.";
  return isInvalidFor(action, row) ? "Project is in invalid state." : "";
}

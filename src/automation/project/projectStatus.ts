import { type DeviceFacts, FirmwareUpdateStatus } from "~/services/devices/deviceDetails";
import type { AutomationAccountRecord } from "~/services/slices/automationAccounts.slice";
import type { AutomationControllerListItem } from "~/services/slices/automationControllers.slice";
import type { KeysteadStatus } from "../controller/controllerFacts.slice";

const DIRECTOR_STATES = ["connected", "disabled", "initializing", "parsing", "locked"] as const;

/** The state of the program on a controller that runs the project. */
export type DirectorStatus = (typeof DIRECTOR_STATES)[number] | "unknown";

export const directorStatusOf = (status?: KeysteadStatus): DirectorStatus =>
  DIRECTOR_STATES.find((state) => state === status?.statusInfo?.director) ?? "unknown";

/** So often whoever shows a busy director asks whether it still is. */
export const LOCK_POLL_MS = 15_000;

export const isDirectorBusy = (status?: KeysteadStatus) => ["locked", "parsing", "initializing"].includes(directorStatusOf(status));

export const isUpdatingOs = (device?: DeviceFacts) =>
  device?.firmwareUpdateStatus === FirmwareUpdateStatus.InProgress || device?.firmwareUpdateStatus === FirmwareUpdateStatus.Waiting;

type Controllers = AutomationControllerListItem[];

export const firstWithProject = (controllers: Controllers = []) => controllers.find(({ hasProject }) => hasProject);

/** A controller that only the account knows of counts as a project too. */
export function countProjects(controllers?: Controllers, account?: AutomationAccountRecord): number {
  if (!controllers) return 0;
  const isUnlisted = account?.controllerId && !controllers.some(({ deviceId }) => deviceId === account.controllerId);
  return controllers.filter(({ hasProject }) => hasProject).length + (isUnlisted ? 1 : 0);
}

export function isReadyForHandoff(controllers: Controllers = [], account?: AutomationAccountRecord): boolean {
  if (!account?.hasRegisteredController || (account.inviteStatus ?? "NOT_SENT") !== "NOT_SENT") return false;
  const isRegistered = controllers.some((one) => one.deviceId === account.controllerId && one.hasProject && one.registered);
  return isRegistered && countProjects(controllers, account) === 1;
}

/** Whether the cloud account and the controllers tell different stories of the registration. */
export function registrationsDiffer(controllers: Controllers = [], account?: AutomationAccountRecord): boolean {
  if (!account || controllers.length === 0) return false;
  const primary = firstWithProject(controllers);
  if (!primary || Boolean(primary.registered) !== Boolean(account.hasRegisteredController)) return true;
  return Boolean(primary.registered) && (account.controllerId !== primary.deviceId || account.projectType !== primary.projectType);
}

import dayjs from "dayjs";
import { serviceNow } from "~/services/serviceClock";

export const CommandStatus = {
  Available: "AVAILABLE",
  AvailableWithErrors: "AVAILABLE_WITH_ERRORS",
  Executing: "EXECUTING",
  Waiting: "WAITING",
  Unavailable: "UNAVAILABLE",
  Done: "DONE",
  DoneWithErrors: "DONE_WITH_ERRORS",
} as const;

export type CommandStep = {
  deviceId: string;
  action: string;
  /** Seconds before the next step starts. */
  delay: number;
  continueOnFail: boolean;
  outlets?: number[];
  ports?: number[];
};

/** What the editor writes of a command. */
export type CommandSettings = {
  name: string;
  icon: string;
  locationId: string;
  /** Seconds for which it can't be run again. */
  delayAfterRun: number;
  steps: CommandStep[];
};

/** One button of the end-user app. `status` is a `CommandStatus`, or a further text of the service. */
export type ClientCommand = CommandSettings & { commandId: string; status?: string; lastRun?: string; displayOrder: number };

export type DeviceCommandOption = {
  title: string;
  type: string;
  /** Its last key is the name that a step stores. */
  actions: Record<string, unknown>;
  /** The paths that describe the device's outlets or ports. */
  sources?: string[];
};

export type CommandDevice = {
  deviceId: string;
  deviceName: string;
  brand?: string;
  class: string;
  type?: string;
  hasUps?: boolean;
  connected: boolean;
  commands?: DeviceCommandOption[];
};

export const MAX_STEPS = 5;

export const isAvailable = (status = "") => status.includes("AVAILABLE") && status !== CommandStatus.Unavailable;

export const isDone = (status = "") => status.includes("DONE");

export const isRunning = (status = "") => status === CommandStatus.Executing || status === CommandStatus.Waiting;

/** NaN for a command without a last run, which is then neither before nor after any time. */
const restEndsAt = ({ lastRun, delayAfterRun }: ClientCommand) => Date.parse(lastRun ?? "") + delayAfterRun * 1000;

export function shownStatus(command: ClientCommand, now = serviceNow()): string {
  const status = command.status ?? "";
  if (!command.steps.length) return CommandStatus.Unavailable;
  return isDone(status) && restEndsAt(command) < now ? status.replace("DONE", "AVAILABLE") : status;
}

/** Its status is about to change without anybody's doing. */
export const isChanging = (command: ClientCommand, now = serviceNow()) =>
  isRunning(command.status) || (isDone(command.status) && restEndsAt(command) > now);

/** "Never" arrives as a date of long ago. */
export const hasRunBefore = (lastRun: string | undefined) => Boolean(lastRun) && dayjs(lastRun).year() >= 2019;

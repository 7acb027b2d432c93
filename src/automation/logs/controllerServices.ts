export type ControllerService = {
  name?: string;
  /** "enabled", "disabled", or "none" for a service that cannot be switched. */
  status: string;
  logger?: { level?: string; type?: string; destination?: string };
};

/** An empty `logLevel` cannot be changed. */
export type ControllerServiceRow = Record<"id" | "name" | "status" | "logLevel" | "loggerType" | "loggerDestination", string>;

export type ServiceSettings = Pick<ControllerServiceRow, "status" | "logLevel">;

export const isSwitchable = (status: string) => status === "enabled" || status === "disabled";
export const statusOf = (isEnabled: boolean) => (isEnabled ? "enabled" : "disabled");

export const allLogLevels = ["default", "trace", "debug", "info", "warn", "error", "fatal"];

const COMMON_LEVELS = ["default", "debug", "info", "warn", "error"];
const levelsByService = new Map([["director", allLogLevels]]);

/** The level that is set is always among them, even one that this table doesn't know. */
export function logLevelsOf(serviceName: string, current: string): string[] {
  const levels = levelsByService.get(serviceName) ?? COMMON_LEVELS;
  return levels.includes(current) ? levels : [...levels, current];
}

/** The answer repeats the request's "deviceId" among the services. */
export function toServiceRows(services: ControllerService[]): ControllerServiceRow[] {
  return services
    .filter(({ name }) => name !== "deviceId")
    .map(({ name = "", status, logger }) => ({
      id: name,
      name,
      status,
      logLevel: logger?.level ?? "",
      loggerType: logger?.type ?? "",
      loggerDestination: logger?.destination ?? "",
    }))
    .sort((a, b) => Number(a.name > b.name) - Number(a.name < b.name));
}

import { isOnline, isUnreachable } from "~/services/devices/ConnectionState";
import type { PowerUnitStatus } from "~/services/slices/powerUnitStatus.slice";

export type OutletMethod = "NORMAL" | "ENABLED" | "DISABLED" | "RESET_ONLY";

/** What an installer can set of an outlet. */
export type OutletOptions = {
  /** From 1. */
  number: number;
  name?: string;
  outletMethod?: OutletMethod;
  /** Seconds. */
  powerOnDelay?: number;
};

export type OutletConfig = OutletOptions & {
  methodOptions?: OutletMethod[];
  amperage?: number;
  /** A double socket. */
  dualBay?: boolean;
  /** Degrees. */
  clockwiseRotation?: number;
};

export const outletName = ({ number, name }: Pick<OutletConfig, "number" | "name">) => name || `Outlet ${number}`;

/** The unit's outlets, and those that a stored record names though the unit doesn't list them. */
export function withNamed(outlets: OutletConfig[], numbers: number[]): OutletConfig[] {
  const unlisted = numbers.filter((number) => !outlets.some((outlet) => outlet.number === number));
  return [...outlets, ...unlisted.map((number) => ({ number }))];
}

export type OutletControlsRecord = Partial<PowerUnitStatus> & { outlets?: OutletConfig[] };

export type OutletView = ReturnType<typeof outletView>;

const isOnBattery = (unit: OutletControlsRecord) => Boolean(unit.hasUps && unit.powerLost);

/** Later reads win, except over a lost connection: a unit that has gone answers nothing, and its last status says "connected". */
export function overlayReads(device: OutletControlsRecord, ...reads: OutletControlsRecord[]): OutletControlsRecord {
  return Object.assign({}, device, ...reads, isUnreachable(device.connectionState) && { connectionState: device.connectionState });
}

/** `index` is the outlet's place in the status lists. */
export function outletView(unit: OutletControlsRecord, outlet: OutletConfig, index = outlet.number - 1) {
  const isOn = unit.outletStatus?.[index] ?? false;
  const isOcpTriggered = unit.ocpTriggered?.[index] ?? false;
  const deciamps = unit.outletCurrent?.[index];
  const watts = unit.outletPower?.[index];
  const connected = isOnline(unit.connectionState) && !isOnBattery(unit);
  const isUsable = connected && outlet.outletMethod !== "DISABLED";
  return {
    ...outlet,
    name: outletName(outlet),
    isOn,
    isOcpTriggered,
    connected,
    currentText: typeof deciamps === "number" ? `${(deciamps / 10).toFixed(1)}A` : "",
    powerText: typeof watts === "number" ? `${watts}W` : "",
    iconVariant: unit.international ? "power-outlet-c13" : outlet.amperage === 20 ? "power-outlet-20a" : "power-outlet",
    canToggle: isUsable && outlet.outletMethod !== "RESET_ONLY",
    canReset: isUsable && isOn && !isOcpTriggered,
  };
}

export function resetAllState(unit: OutletControlsRecord): "hidden" | "disabled" | "enabled" {
  if (!unit.outlets?.length || !unit.outletStatus?.length) return "hidden";
  return isUnreachable(unit.connectionState) || isOnBattery(unit) || unit.outletStatus.includes(false) ? "disabled" : "enabled";
}

const refusalReasons: Record<number, string> = {
  503: "The power unit is not connected.",
  2004: "Its mode does not allow it. The mode can be changed under Outlet Options.",
};

export function outletCommandErrorMessage(code: number, outletNumber: number, direction: "on" | "off") {
  return `Unable to turn ${direction} outlet ${outletNumber}. ${refusalReasons[code] ?? "Please try again."}`;
}

const modeNotes: Partial<Record<OutletMethod, string>> = { RESET_ONLY: "Network Device (Reset Only)", DISABLED: "Disabled" };

/** What a list of choices says beside an outlet whose mode limits it. */
export const outletModeNote = (method: OutletMethod | undefined) => (method && modeNotes[method]) ?? "";

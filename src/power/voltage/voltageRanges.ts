/** `max` holds the lowest and the highest acceptable value. */
export type Band = { max: [low: number, high: number]; units: string };

/** The entry whose `nominalVoltage` is 0 is the fallback, and no choice. */
export type NominalVoltageRange = { nominalVoltage?: number; safeVoltage: Band; current: Band; power: Band };

/** As the unit lists it. One that lacks a band bounds nothing. */
export type ListedRange = Partial<NominalVoltageRange>;

export const isWhole = (range: ListedRange | undefined): range is NominalVoltageRange =>
  Boolean(range?.safeVoltage && range.current && range.power);

/** `safeVoltageValue` is the chosen nominal voltage. */
export type SafeVoltage = { safeVoltageControl?: boolean; safeVoltageValue?: number };

export type ThresholdName = "voltage" | "power" | "current";

/** The bands outside which a unit is reported as limited. `setPowerType` notifies when it runs on battery. */
export type PowerThresholds = Record<`${ThresholdName}${"Under" | "Over"}`, number> &
  Record<`setSafe${Capitalize<ThresholdName>}` | "setPowerType", boolean> &
  Record<`${ThresholdName}Unit`, string>;

export const SAFE_VOLTAGE_DISABLED = -1;
export const NO_VOLTAGE_SELECTED = -2;

export function shownInputVoltage({ safeVoltageControl, safeVoltageValue = NO_VOLTAGE_SELECTED }: SafeVoltage) {
  if (!safeVoltageControl) return SAFE_VOLTAGE_DISABLED;
  return safeVoltageValue < 0 ? NO_VOLTAGE_SELECTED : safeVoltageValue;
}

export const rangeOf = (ranges: ListedRange[], volts: number | undefined) =>
  ranges.filter(isWhole).find(({ nominalVoltage = 0 }) => nominalVoltage === volts);

/** The limits to which a change of the input voltage sets the thresholds back. */
export function fullBands({ safeVoltage, current, power }: NominalVoltageRange) {
  const [voltageUnder, voltageOver] = safeVoltage.max;
  const [currentUnder, currentOver] = current.max;
  const [powerUnder, powerOver] = power.max;
  return { voltageUnder, voltageOver, currentUnder, currentOver, powerUnder, powerOver };
}

type Unit = SafeVoltage & { international?: boolean; ranges: ListedRange[] };

/** The range that bounds the thresholds. */
export function chosenRange({ international, ranges, safeVoltageControl, safeVoltageValue }: Unit, isNewerLayout: boolean) {
  if (international && (safeVoltageControl || !isNewerLayout)) return rangeOf(ranges, safeVoltageValue);
  const range = ranges.at(international ? 3 : 0);
  return isWhole(range) ? range : undefined;
}

export function inputVoltageText(isEnabled: boolean, range: NominalVoltageRange | undefined) {
  if (!isEnabled) return "Input Voltage: Disabled";
  const [low, high] = range?.safeVoltage.max ?? [-1, -1];
  return low === -1 && high === -1 ? "Input Voltage: Enabled" : `Input Voltage: Enabled at ${low}v - ${high}v`;
}

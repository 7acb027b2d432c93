import { type OutletConfig, type OutletMethod, outletModeNote, outletName } from "../outlets/outlet";
import {
  type DisplayUnit,
  displayUnitOf,
  type Sensor,
  sensorsOf,
  type TemperatureSensorConfig,
  toShownThreshold,
  toStoredThreshold,
} from "./temperatureSensor";

export const MAX_ACTIONS = 6;

/** The stored `actionType` of every action but "none": each listed outlet then has its own. */
export const OUTLET_ACTION_MARKER = "outlet";

type ActionConfig<Outlet> = { actionType: string; outlets: Outlet[]; button: string; name: string };

export type AlarmActionConfig = ActionConfig<{ number: number; outletAction: string }>;

/** The action, and the return action that runs once the temperature is back. */
export type ActionPhase = "active" | "inactive";

type Slot<Config> = Record<`${ActionPhase}ActionConfig`, Config> &
  Partial<Record<`${ActionPhase}ThresholdTime`, number>> &
  Record<`${ActionPhase}Action`, string> & {
    sensor: number;
    name: string;
    type: "over_threshold" | "under_threshold" | "unconfigured";
    enabled: boolean;
    /** Its place among the unit's slots, by which the states are counted. A new action has none. */
    slot?: number;
  };

/** `threshold` is in tenths of a degree Celsius, the two times are seconds; `activeAction` identifies the slot. */
export type TemperatureAlarm = Slot<AlarmActionConfig | undefined> & { threshold?: number };

export type TemperatureAlarmSet = { alarms: TemperatureAlarm[]; uuid: string; deviceId: string; deviceModel?: string; deviceName?: string };

export type OutletOption = {
  id: string;
  value: string;
  number: number;
  label: string;
  action?: OutletMethod;
  disabled?: boolean;
  hasError?: boolean;
  secondaryText?: string;
};

/** `actionType` is "none", "on", "off" or "reset". */
type FormActionConfig = ActionConfig<OutletOption>;

/** `threshold` is in the display unit, and a text once it has been typed. */
export type FormAction = Slot<FormActionConfig> & { threshold: number | string; displayUnit: DisplayUnit };

export type TemperatureSensorFormValues = Record<`actionsDataSensor${1 | 2}`, FormAction[]> & {
  displayUnit: DisplayUnit;
  sensors: Sensor[];
};

export type TemperatureRecords = { sensorRecord: TemperatureSensorConfig; alarmSet: TemperatureAlarmSet; outlets: OutletConfig[] };

export function outletOption(outlet: OutletConfig): OutletOption {
  const { number, outletMethod } = outlet;
  return {
    id: String(number),
    value: String(number),
    number,
    label: outletName(outlet),
    action: outletMethod,
    disabled: outletMethod === "DISABLED",
    hasError: outletMethod === "RESET_ONLY",
    secondaryText: outletModeNote(outletMethod),
  };
}

const ALERT_ONLY = { actionType: "none", outlets: [], button: "", name: "" };

const wholeConfig = (config: AlarmActionConfig | undefined): AlarmActionConfig => ({ ...ALERT_ONLY, ...config });

const chosenAction = ({ actionType, outlets }: AlarmActionConfig) => outlets[0]?.outletAction ?? actionType;

function toFormConfig(stored: AlarmActionConfig | undefined, outlets: OutletConfig[]): FormActionConfig {
  const config = wholeConfig(stored);
  const optionOf = (number: number) => outletOption(outlets.find((outlet) => outlet.number === number) ?? { number });
  return { ...config, actionType: chosenAction(config), outlets: config.outlets.map(({ number }) => optionOf(number)) };
}

export function toFormActions({ sensorRecord, alarmSet, outlets }: TemperatureRecords): FormAction[] {
  const displayUnit = displayUnitOf(sensorRecord);
  return alarmSet.alarms.map((alarm) => ({
    ...alarm,
    displayUnit,
    threshold: alarm.threshold === undefined ? "" : toShownThreshold(alarm.threshold, displayUnit),
    activeActionConfig: toFormConfig(alarm.activeActionConfig, outlets),
    inactiveActionConfig: toFormConfig(alarm.inactiveActionConfig, outlets),
  }));
}

export const isConfigured = ({ type }: Pick<TemperatureAlarm, "type">) => type !== "unconfigured";

export function toFormValues(records: TemperatureRecords): TemperatureSensorFormValues {
  const actions = toFormActions(records);
  return {
    displayUnit: displayUnitOf(records.sensorRecord),
    sensors: sensorsOf(records.sensorRecord),
    actionsDataSensor1: actions.filter(({ sensor }) => sensor === 1),
    actionsDataSensor2: actions.filter(({ sensor }) => sensor === 2),
  };
}

export function newAction(sensor: number, count: number, displayUnit: DisplayUnit): FormAction {
  return {
    sensor,
    name: "Action",
    threshold: 0,
    type: "over_threshold",
    activeThresholdTime: 15,
    inactiveThresholdTime: 15,
    activeActionConfig: ALERT_ONLY,
    inactiveActionConfig: ALERT_ONLY,
    activeAction: `newAdd${count}${Math.random()}`,
    inactiveAction: "",
    enabled: true,
    displayUnit,
  };
}

const numbersOf = (outlets: { number: number }[]) => String(outlets.map(({ number }) => number));

function toStoredConfig(config: FormActionConfig, before: AlarmActionConfig | undefined) {
  const { actionType: chosen, outlets } = config;
  const held = wholeConfig(before);
  const isUnchanged = chosenAction(held) === chosen;
  if (isUnchanged && numbersOf(held.outlets) === numbersOf(outlets)) return before;
  if (chosen === "none") return { ...config, outlets: [] };
  // The form shows one action for all outlets, where the unit may hold one for each.
  const own = isUnchanged ? held.outlets : [];
  const withAction = ({ number }: OutletOption) => own.find((outlet) => outlet.number === number) ?? { number, outletAction: chosen };
  return { ...config, actionType: OUTLET_ACTION_MARKER, outlets: outlets.map(withAction) };
}

/** The form has none of these. */
export const isOfOtherSensor = ({ sensor }: TemperatureAlarm) => sensor !== 1 && sensor !== 2;

/** The unit's actions as they are entered. `stored` are those that it has by now. */
export function toAlarms({ displayUnit, actionsDataSensor1, actionsDataSensor2 }: TemperatureSensorFormValues, stored: TemperatureAlarm[]) {
  const entered = [...actionsDataSensor1, ...actionsDataSensor2].map((action) => {
    const before = stored.find(({ activeAction }) => activeAction === action.activeAction);
    const configs = before ?? { activeActionConfig: ALERT_ONLY, inactiveActionConfig: ALERT_ONLY };
    const alarm = {
      ...action,
      displayUnit,
      threshold: action.threshold === "" ? "" : toStoredThreshold(Number(action.threshold), displayUnit),
      activeActionConfig: toStoredConfig(action.activeActionConfig, configs.activeActionConfig),
      inactiveActionConfig: toStoredConfig(action.inactiveActionConfig, configs.inactiveActionConfig),
    };
    // The field of a value that the unit has left out holds an empty text, and its switch says "off".
    const isHeld = ([name, value]: [string, unknown]) => value || value === 0 || !before || name in before;
    return Object.fromEntries(Object.entries(alarm).filter(isHeld)) as TemperatureAlarm;
  });
  return [...entered, ...stored.filter(isOfOtherSensor)].map(({ slot: _slot, ...alarm }) => alarm);
}

export function hasOutletConflict({ actionType, outlets }: FormActionConfig) {
  return !["none", "reset"].includes(actionType) && outlets.some(({ action }) => action === "RESET_ONLY" || action === "DISABLED");
}

export function durationText(seconds: number) {
  if (seconds < 60) return `${seconds} seconds`;
  return seconds === 60 ? "1 minute" : `${seconds / 60} minutes`;
}

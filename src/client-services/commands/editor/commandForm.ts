/*
 * Translates between the editor's flat form values and the command that is saved, and picks out
 * what the device and action choices can offer. Each step's fields carry its id in their names,
 * built by stepField and found again by the pattern in readCommandForm, so the two must change
 * together. Reading goes from field names to step ids, and then through readStep for each id in
 * ascending order.
 */
import type { CommandDevice, CommandSettings, CommandStep } from "../ClientCommand";

export const DEFAULT_ACTION = "reboot";

type FormValues = Record<string, unknown>;

export const stepField = (stepId: number, part: "device" | "action" | "items" | "delay" | "stored") => `step${stepId}-${part}`;

/**
 * Cuts off decimals, so "180.7" gives 180. An empty text gives 0, while a missing value gives NaN.
 */
const wholeNumber = (text: unknown) => Math.trunc(Number(text));

/**
 * Gives a list of one step, or an empty one when no device is chosen, so that flatMap drops such
 * steps.
 */
function readStep(values: FormValues, stepId: number): CommandStep[] {
  const deviceId = values[stepField(stepId, "device")];
  if (!deviceId) return [];
  const action = String(values[stepField(stepId, "action")] ?? DEFAULT_ACTION);
  const stored = values[stepField(stepId, "stored")] as CommandStep | undefined;
  // The order of the spreads decides: stored values override the default for continueOnFail, and
  // the form's values override the stored ones. With the same action a stored retries of 2 is
  // kept; with another action the spread of false adds nothing.
  const step: CommandStep = {
    continueOnFail: true,
    ...(stored?.action === action && stored),
    deviceId: String(deviceId),
    action,
    delay: wholeNumber(values[stepField(stepId, "delay")]),
  };
  const items = values[stepField(stepId, "items")];
  // The action's name tells which list it needs: resetOutlets fills outlets, switchPortsOnr70
  // fills ports, and reboot fills neither even if items are left in the form.
  if (Array.isArray(items) && action.includes("Outlets")) step.outlets = items.map(wholeNumber);
  if (Array.isArray(items) && action.includes("Ports")) step.ports = items.map(wholeNumber);
  return [step];
}

/** Throws when a value is of the wrong kind. Steps go in the order of their ids, which have gaps where one was removed. */
export function readCommandForm(values: FormValues, chosenLocationId: string): CommandSettings {
  const { icon, commandName: name, commandLocation, delayAfterRun } = values;
  if (typeof icon !== "string" || typeof name !== "string" || typeof delayAfterRun !== "number") {
    throw new Error("The command's form is incomplete");
  }
  // Each step has one device field, so counting those finds each id once.
  const stepIds = Object.keys(values).flatMap((field) => field.match(/^step(\d+)-device$/)?.[1] ?? []);
  const steps = stepIds
    .map(Number)
    .sort((one, other) => one - other)
    .flatMap((stepId) => readStep(values, stepId));
  return { delayAfterRun, icon, locationId: typeof commandLocation === "string" ? commandLocation : chosenLocationId, name, steps };
}

const isText = (value: unknown) => typeof value === "string";

/**
 * Brand and type may be missing but not be of another kind; the name must be text because the sort
 * below calls localeCompare on it.
 */
const isUsable = ({ deviceId, deviceName, brand, type, class: deviceClass }: CommandDevice) =>
  [deviceId, deviceName].every((text) => isText(text) && text !== "") && [deviceClass, brand ?? "", type ?? ""].every(isText);

export const offeredDevices = (devices: CommandDevice[]) =>
  devices.filter(isUsable).sort((one, other) => one.deviceName.localeCompare(other.deviceName));

export type DeviceAction = { name: string; title: string; type: string };

export const actionsOf = (device: CommandDevice | undefined): DeviceAction[] =>
  (device?.commands ?? []).flatMap(({ actions, title, type }) => {
    // The action is named by the last key: { reboot: true } gives "reboot". An option without keys
    // is left out.
    const name = Object.keys(actions ?? {}).at(-1);
    return name ? [{ name, title, type }] : [];
  });

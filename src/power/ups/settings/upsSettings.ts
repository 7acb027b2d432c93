import { outletName } from "../../outlets/outlet";
import { storedOutletsConfig } from "../../outlets/outlets.slice";
import { storedUpsAlarm } from "../upsAlarmSettings.slice";
import { type OutletPriority, storedUpsConfig } from "../upsConfig.slice";

export type OutletPriorityRow = OutletPriority & { name?: string };

/** The pages that show these pass on what they don't know, so that a field added here and in `readUpsSettings` is stored by each. */
export type UpsSettingsValues = { upsAlarmEnabled: boolean; voltageRange?: string; outlets: OutletPriorityRow[] };

/** What the forms start from. */
export async function readUpsSettings(deviceId: string): Promise<UpsSettingsValues> {
  const [{ outlets }, upsConfig, alarm] = await Promise.all([
    storedOutletsConfig(deviceId).read(),
    storedUpsConfig(deviceId).read(),
    storedUpsAlarm(deviceId).read(),
  ]);
  if (!outlets.length || !upsConfig.outlets.length) throw new Error("The unit has listed no outlets.");
  return {
    upsAlarmEnabled: alarm.enabled === true,
    voltageRange: upsConfig.voltageRange || undefined,
    outlets: outlets.map((outlet) => ({
      number: outlet.number,
      name: outletName(outlet),
      disconnectOption: priorityOf(upsConfig.outlets, outlet.number),
    })),
  };
}

const priorityOf = (outlets: OutletPriority[], number: number) => outlets.find((outlet) => outlet.number === number)?.disconnectOption;

/** The unit's priorities with those that were chosen anew. A select without a choice holds an empty text, which is no priority. */
export function withPriorities(fresh: OutletPriority[], loaded: OutletPriority[], entered: OutletPriority[]): OutletPriority[] {
  const chosen = entered.filter(({ number, disconnectOption }) => disconnectOption && disconnectOption !== priorityOf(loaded, number));
  const added = chosen.filter(({ number }) => !fresh.some((outlet) => outlet.number === number));
  const changed = fresh.map((outlet) => ({ ...outlet, disconnectOption: priorityOf(chosen, outlet.number) ?? outlet.disconnectOption }));
  return [...changed, ...added.map(({ number, disconnectOption }) => ({ number, disconnectOption }))];
}

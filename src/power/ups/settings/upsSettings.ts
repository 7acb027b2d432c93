import { storedOutletsConfig } from "../../outlets/outlets.slice";
import { storedUpsAlarm } from "../upsAlarmSettings.slice";
import { type OutletPriority, storedUpsConfig } from "../upsConfig.slice";

export type OutletPriorityRow = OutletPriority & { name?: string };

/** The pages that show these pass on what they don't know, so that a field added here and in `readUpsSettings` is stored by each. */
export type UpsSettingsValues = { upsAlarmEnabled: boolean; voltageRange?: string; outlets: OutletPriorityRow[] };

/** What the forms start from. The unit lists its outlets and their priorities in the same order. */
export async function readUpsSettings(deviceId: string): Promise<UpsSettingsValues> {
  const [{ outlets }, upsConfig, alarm] = await Promise.all([
    storedOutletsConfig(deviceId).read(),
    storedUpsConfig(deviceId).read(),
    storedUpsAlarm(deviceId).read(),
  ]);
  if (!outlets?.length || !upsConfig.outlets?.length) throw new Error("The unit has listed no outlets.");
  return {
    upsAlarmEnabled: alarm.enabled === true,
    voltageRange: upsConfig.voltageRange || undefined,
    outlets: outlets.map(({ number, name }, index) => ({ number, name, disconnectOption: upsConfig.outlets[index]?.disconnectOption })),
  };
}

/** A select without a choice holds an empty text, which is no priority. */
export const outletPriorities = (rows: OutletPriorityRow[]): OutletPriority[] =>
  rows.map(({ number, disconnectOption }) => ({ number, disconnectOption: disconnectOption || undefined }));

import { builtInDefaults } from "./builtInDefaults";
import type { FeatureFlag } from "./FeatureFlag";
import { type FlagClient, useFlagClient } from "./FlagContext";
import { isDebugSwitchOn, isForcedOn, storedDebugValue } from "./flagOverrides";

export type FlagAnswer = [isOn: boolean, isReady: boolean, treatment: string | undefined];

export function treatmentOf({ treatments }: FlagClient, flag: FeatureFlag): string {
  if (treatments) return treatments[flag] ?? "off";
  return builtInDefaults.has(flag) ? "on" : "off";
}

/** Off and not ready until the flags have settled, and so outside a `FlagProvider`. */
export function useSplitTreatment(flag: FeatureFlag): FlagAnswer {
  const client = useFlagClient();
  if (isForcedOn(flag)) return [true, client.isSettled, "on"];
  if (!client.isSettled) return [false, false, undefined];

  const treatment = treatmentOf(client, flag);
  const debugValue = isDebugSwitchOn() ? storedDebugValue(flag) : undefined;
  return [debugValue ?? treatment === "on", true, treatment];
}

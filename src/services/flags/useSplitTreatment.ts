import { builtInDefaults } from "./builtInDefaults";
import { FeatureFlag } from "./FeatureFlag";
import { type FlagClient, useFlagClient } from "./FlagContext";
import { isDebugSwitchOn, isForcedOn, storedDebugValue, WHATS_NEW_KEY } from "./flagOverrides";
import { StorageService } from "./StorageService";

export type FlagAnswer = [isOn: boolean, isReady: boolean, treatment: string | undefined];

export function treatmentOf({ treatments }: FlagClient, flag: FeatureFlag): string {
  if (treatments) return treatments[flag] ?? "off";
  return builtInDefaults.has(flag) ? "on" : "off";
}

/** "What's New" brings the newer generation of every screen ahead of its roll-out, for as long as the service offers the switch. */
function isOptedIn(client: FlagClient, flag: FeatureFlag) {
  return (
    builtInDefaults.has(flag) &&
    treatmentOf(client, FeatureFlag.betaFeaturesToggle) === "on" &&
    StorageService.getItem(WHATS_NEW_KEY) === true
  );
}

/** Off and not ready until the flags have settled, and so outside a `FlagProvider`. */
export function useSplitTreatment(flag: FeatureFlag): FlagAnswer {
  const client = useFlagClient();
  if (isForcedOn(flag)) return [true, client.isSettled, "on"];
  if (!client.isSettled) return [false, false, undefined];

  const treatment = treatmentOf(client, flag);
  const debugValue = isDebugSwitchOn() ? storedDebugValue(flag) : undefined;
  return [debugValue ?? (treatment === "on" || isOptedIn(client, flag)), true, treatment];
}

import { useEffect, useState } from "react";
import { builtInDefaults } from "./builtInDefaults";
import type { FeatureFlag } from "./FeatureFlag";
import { useFlagClient } from "./FlagContext";
import { FLAG_TIMEOUT_MS } from "./FlagProvider";
import { isForcedOn } from "./flagOverrides";
import type { FlagAnswer } from "./useSplitTreatment";

type Options = {
  fallbackValue?: boolean;
  /** Milliseconds after which the fallback value stays, whatever the service then says. */
  timeout?: number;
};

/** For screens that cannot wait: has a value at once, and takes the service's when it comes in time. Ready only with the service. */
export function useResilientSplitTreatment(
  flag: FeatureFlag,
  { fallbackValue = false, timeout = FLAG_TIMEOUT_MS }: Options = {},
): FlagAnswer {
  const { isSettled, treatments } = useFlagClient();
  const [isTooLate, setIsTooLate] = useState(false);

  useEffect(() => {
    if (isSettled) return;
    const timer = setTimeout(() => setIsTooLate(true), timeout);
    return () => clearTimeout(timer);
  }, [isSettled, timeout]);

  const isHeldOn = builtInDefaults.has(flag) || isForcedOn(flag);
  const isOn = isHeldOn || (treatments && !isTooLate ? treatments[flag] === "on" : fallbackValue);
  return treatments ? [isOn, true, isOn ? "on" : "off"] : [isOn, false, undefined];
}

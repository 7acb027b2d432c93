import { useEffect, useMemo } from "react";
import { FeatureFlag } from "./FeatureFlag";
import { type FlagClient, useFlagClient } from "./FlagContext";
import { isDebugSwitchOn, storedDebugValue } from "./flagOverrides";
import { StorageService } from "./StorageService";
import { treatmentOf } from "./useSplitTreatment";

/** The debug panel's view of the flags, and the keeper of their stored debug values. */
export class SplitService {
  constructor(private readonly client: FlagClient) {}

  hasDebug() {
    return isDebugSwitchOn() || this.isOnAtService(FeatureFlag.debuggingEnabled);
  }

  /** A plain call, not a hook. */
  useSplit(flag: FeatureFlag) {
    return isDebugSwitchOn() ? (storedDebugValue(flag) ?? false) : this.isOnAtService(flag);
  }

  /** Debugging starts from what the service says; what a developer has chosen since stays. */
  initializeSplitStates() {
    if (!this.hasDebug()) return;
    for (const flag of Object.values(FeatureFlag)) {
      if (storedDebugValue(flag) === undefined) this.bypass(flag, this.isOnAtService(flag));
    }
  }

  bypass(flag: FeatureFlag, isOn: boolean) {
    StorageService.setItem(flag, isOn);
  }

  private isOnAtService(flag: FeatureFlag) {
    return treatmentOf(this.client, flag) === "on";
  }
}

/** Absent until the flags have settled. Seeds the debug values once the service has answered. */
export function useSplitService(): SplitService | undefined {
  const client = useFlagClient();
  const service = useMemo(() => (client.isSettled ? new SplitService(client) : undefined), [client]);
  useEffect(() => {
    if (client.treatments) service?.initializeSplitStates();
  }, [client, service]);
  return service;
}

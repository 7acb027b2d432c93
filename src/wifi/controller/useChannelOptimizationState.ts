import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetOrbChannelOptimizationQuery } from "./managedController.slice";
import { lastAnswer } from "./useManagedControllerList";
import { useSkylaneNetworksLocalStorageState } from "./useSkylaneNetworksLocalStorageState";

/** Should the controller report several, the first holds. */
const MODES = ["compatibility", "interoperability", "performance"] as const;

export function useChannelOptimizationState({ locationId = "", controllerId = "", skip = false } = {}) {
  const read = useGetOrbChannelOptimizationQuery({ deviceId: controllerId }, { skip: skip || !controllerId });
  const settings = controllerId ? lastAnswer(read) : undefined;
  const waits = useSkylaneNetworksLocalStorageState(locationId);
  return {
    channelOptimizationMode: MODES.find((mode) => settings?.[mode]) ?? ("" as const),
    countryCode: settings?.countryCode,
    isLoadingChannelOpt: isFirstLoad(read),
    /** Until the wait is cleared, whether or not its time has passed. */
    isOptimizationUpdateInProgress: Boolean(waits.optimizationUpdateEndDate),
    optimizationUpdateEndDate: waits.optimizationUpdateEndDate,
    beginOptimizationUpdateCountdown: waits.beginOptimizationUpdateCountdown,
    clearOptimizationUpdateCountdown: waits.clearOptimizationUpdateCountdown,
  };
}

import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";

/** Routers of the current platform have content filtering only behind its flag; all others always. */
export function useOffersContentFiltering(platform: string | undefined): [isOffered: boolean, isKnown: boolean] {
  const [isFlagOn, isReady] = useSplitTreatment(FeatureFlag.routerR70ShowContentFiltering);
  return platform?.toUpperCase() === "R70" ? [isFlagOn, isReady] : [true, true];
}

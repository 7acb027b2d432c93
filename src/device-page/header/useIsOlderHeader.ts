import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";

/** Both generations of the header are drawn alike; a few of the older one's actions behave differently. */
export function useIsOlderHeader(): boolean {
  const [isNewer] = useSplitTreatment(FeatureFlag.newDeviceHeader);
  return !isNewer;
}

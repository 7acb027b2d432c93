import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";

/** A widget takes the newer look when its caller asks for it, or everybody does. */
export function useNewerLook(v2 = false) {
  const [isOnForAll] = useSplitTreatment(FeatureFlag.newDeviceDetails);
  return v2 || isOnForAll;
}

import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";

/** Whether devices of this type can be backed up and restored. */
export function useKeepsBackups(type = "") {
  const [coversNetworking] = useSplitTreatment(FeatureFlag.networkingBackupRestore);
  return type === "VOLTARO" || (coversNetworking && ["SWITCH", "ROUTER_HUB"].includes(type));
}

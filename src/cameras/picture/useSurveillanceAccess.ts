import { use } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { useUser } from "~/services/session/UserContext";

/** Who may see and edit a camera's picture here. Until the location's header has been read, nobody may. */
export function useSurveillanceAccess() {
  const { locationHeaderData } = use(LocationContext);
  const { user } = useUser();
  const isAccessKnown = Boolean(locationHeaderData);
  const isHandoffComplete = Boolean(locationHeaderData?.surveillance?.isHandoffComplete);
  return {
    isAccessKnown,
    isHandoffComplete,
    isDealerAccessEnabled: isAccessKnown && !isHandoffComplete,
    // Whoever acts as a dealer is still an operations user.
    notOpsAccount: !user?.isOps && !user?.impersonatorName,
  };
}

export function useSnapshotRight(): "unknown" | "granted" | "denied" {
  const { locationData, isLocationMissing } = use(LocationContext);
  const { isAccessKnown, isHandoffComplete, notOpsAccount } = useSurveillanceAccess();
  if (isHandoffComplete || !notOpsAccount || isLocationMissing) return "denied";
  if (!isAccessKnown || !locationData) return "unknown";
  return locationData.canGrabSnapshots ? "granted" : "denied";
}

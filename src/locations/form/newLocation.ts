import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUpdateLocationAutoClaimMutation } from "~/services/slices/locations.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { LocationFormValues } from "./LocationFormValues";

/** The step after a create. It never fails: the location exists by now, and a second save would create another. */
export function useFirstAutoClaim() {
  const [hasAutoClaim] = useSplitTreatment(FeatureFlag.singleDeviceTakeover);
  const [updateAutoClaim] = useUpdateLocationAutoClaimMutation();
  const { enqueueErrorSnackbar } = useSnackbar();

  return async (locationId: string | undefined, { autoClaimEnabled }: LocationFormValues) => {
    if (!hasAutoClaim || !locationId) return;
    const { error } = await updateAutoClaim({ locationId, disable: !autoClaimEnabled });
    if (error) enqueueErrorSnackbar("The auto-claim setting could not be saved. You can change it under Location Details.");
  };
}

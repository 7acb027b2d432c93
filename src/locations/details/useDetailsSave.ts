import { use } from "react";
import { toCustomerContact } from "~/customers/form/customerValues";
import { failureText } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { usePutCustomersV2Mutation } from "~/services/slices/customers.slice";
import {
  usePutLocationsV2Mutation,
  useUpdateLocationAutoClaimMutation,
  useUpdateReleaseTierMutation,
} from "~/services/slices/locations.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { toLocationUpdate } from "../form/locationValues";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { type FieldGroup, isPartialFailure, type LocationDetailsValues } from "./locationDetails";

/** Sends the groups at once, reports the outcome and reads the records again. Answers the groups that were refused. */
export function useDetailsSave() {
  const { customerId, locationId } = useLocationIds();
  const { reloadLocationData, reloadCustomerData } = use(LocationContext);
  const [hasAutoClaim] = useSplitTreatment(FeatureFlag.singleDeviceTakeover);
  const [updateLocation] = usePutLocationsV2Mutation();
  const [updateCustomer] = usePutCustomersV2Mutation();
  const [updateReleaseTier] = useUpdateReleaseTierMutation();
  const [updateAutoClaim] = useUpdateLocationAutoClaimMutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  return async (groups: FieldGroup[], values: LocationDetailsValues) => {
    const requests: Record<FieldGroup, () => Promise<{ error?: unknown }> | undefined> = {
      location: () => updateLocation(toLocationUpdate(locationId, values)),
      customer: () => updateCustomer({ customerId, ...toCustomerContact(values) }),
      releaseTier: () => updateReleaseTier({ locationId, releaseTier: values.releaseTier }),
      firmwareReleaseTier: () => updateReleaseTier({ locationId, firmwareReleaseTier: values.firmwareReleaseTier }),
      autoClaimDiscoveredDevices: () => (hasAutoClaim ? updateAutoClaim({ locationId, disable: !values.autoClaimEnabled }) : undefined),
    };
    const outcomes = await Promise.all(groups.map((group) => requests[group]()));
    const refused = groups.filter((_, index) => outcomes[index]?.error && !isPartialFailure(outcomes[index].error));
    if (refused.length === 0) enqueueSuccessSnackbar("Location details updated successfully");
    else {
      const { error } = outcomes[groups.indexOf(refused[0])] ?? {};
      enqueueErrorSnackbar(failureText(error, "Unable to update location details. Please try again."));
    }

    await reloadLocationData?.();
    await reloadCustomerData?.();
    return refused;
  };
}

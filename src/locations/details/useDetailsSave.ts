/*
 * Saves an edited location details form through separate requests, one for each group of changed
 * fields. The caller passes the groups and the entered values; every request runs to its end
 * before one message sums up the outcome. Then the location and the customer are read again, after
 * a failure too, because some of the groups may have been stored.
 */
import { use } from "react";
import { useCustomerUpdate } from "~/customers/form/useCustomerUpdate";
import { failureText } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useUpdateLocationAutoClaimMutation, useUpdateReleaseTierMutation } from "~/services/slices/locations.slice";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useLocationUpdate } from "../form/useLocationUpdate";
import { LocationContext } from "../LocationContext";
import { useLocationIds } from "../useLocationIds";
import { type FieldGroup, isPartialFailure, type LocationDetailsValues } from "./locationDetails";

/** Sends the groups at once, reports the outcome and reads the records again. Answers the groups that were refused. */
export function useDetailsSave(shown: Partial<LocationDetailsValues>) {
  const { customerId, locationId } = useLocationIds();
  const { reloadLocationData, reloadCustomerData } = use(LocationContext);
  const [hasAutoClaim] = useSplitTreatment(FeatureFlag.singleDeviceTakeover);
  const updateLocation = useLocationUpdate({ customerId, locationId });
  const updateCustomer = useCustomerUpdate(customerId);
  const [updateReleaseTier] = useUpdateReleaseTierMutation();
  const [updateAutoClaim] = useUpdateLocationAutoClaimMutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  return async (groups: FieldGroup[], values: LocationDetailsValues) => {
    // Each entry is a function, so nothing is sent until its group is picked below. The `Record`
    // type makes a new group without a request a type error.
    const requests: Record<FieldGroup, () => Promise<unknown> | false> = {
      location: () => updateLocation(shown, values),
      customer: () => updateCustomer(shown, values),
      // `unwrap` makes a refused mutation reject. Without it the promise would resolve with an
      // error inside and count as a success below.
      releaseTier: () => updateReleaseTier({ locationId, releaseTier: values.releaseTier }).unwrap(),
      firmwareReleaseTier: () => updateReleaseTier({ locationId, firmwareReleaseTier: values.firmwareReleaseTier }).unwrap(),
      // With the flag off this yields `false`, which settles as fulfilled. The service is asked to
      // disable, hence the negation.
      autoClaimDiscoveredDevices: () => hasAutoClaim && updateAutoClaim({ locationId, disable: !values.autoClaimEnabled }).unwrap(),
    };
    const outcomes = await Promise.allSettled(groups.map((group) => requests[group]()));
    // Mapped rather than filtered, to keep the positions of `groups`: if the second of two
    // requests is refused, this is `[undefined, outcome]` and the next line picks the second
    // group.
    const failures = outcomes.map((outcome) => (outcome.status === "rejected" && !isPartialFailure(outcome.reason) ? outcome : undefined));
    const refused = groups.filter((_, index) => failures[index]);
    // Only the first failure's reason reaches the message, however many groups were refused.
    const reason = failures.find(Boolean)?.reason;
    if (refused.length === 0) enqueueSuccessSnackbar("Location details updated successfully");
    else enqueueErrorSnackbar(failureText(reason, "Unable to update location details. Please try again."));

    await reloadLocationData?.();
    await reloadCustomerData?.();
    return refused;
  };
}

/*
 * Saves a location form, as a create or an update depending on whether there is a location id, and
 * reports the outcome in a snackbar. The caller runs `save` and watches `nextPage` for where to go
 * next. Failures from either path end in the one catch in `save`, so the helpers simply let them
 * through.
 */
import { useRef, useState } from "react";
import { carriedOut } from "~/services/carriedOut";
import { failureText, withLostAnswer } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { type LocationIds, locationAddress } from "~/services/session/addresses";
import { locationsApi, usePostLocationsV3Mutation, useUpdateLocationAutoClaimMutation } from "~/services/slices/locations.slice";
import { storedRecord } from "~/services/storedRecord";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { LocationFormValues } from "./LocationFormValues";
import { toLocationFields } from "./locationValues";
import { useFirstAutoClaim } from "./newLocation";
import { useLocationUpdate } from "./useLocationUpdate";

/** Creates the location when `locationId` is empty, else updates the one whose values are `shown`. `nextPage` is set once it is saved. */
export function useLocationSave({ customerId, locationId }: LocationIds, shown: LocationFormValues) {
  const [hasAutoClaim] = useSplitTreatment(FeatureFlag.singleDeviceTakeover);
  const [createLocation] = usePostLocationsV3Mutation();
  const updateLocation = useLocationUpdate({ customerId, locationId });
  const [updateAutoClaim] = useUpdateLocationAutoClaimMutation();
  const sendFirstAutoClaim = useFirstAutoClaim();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const [nextPage, setNextPage] = useState<string>();
  // A ref, so that the same object reaches `carriedOut` on each save and changing it causes no
  // render.
  const wasLost = useRef(false);

  async function create(values: LocationFormValues) {
    const location = { ...toLocationFields(values), customerId, locationId, timezoneId: values.timezone };
    // Looks for the location among those the customer has by now. Name and first address line must
    // both be equal, and the first match is taken.
    async function find() {
      const { items } = await storedRecord(locationsApi.endpoints.getLocationsV3, { customerId }).read();
      return items.find(({ name, addressV2 }) => name === location.name && addressV2?.address1 === location.addressV2.address1);
    }
    const created = await carriedOut<{ locationId: string }>(() => createLocation(location).unwrap(), find, wasLost);
    // Has to wait for the create, as it needs the new id. Without an id it returns at once.
    await sendFirstAutoClaim(created?.locationId, values);
    return created?.locationId ?? "";
  }

  async function update(values: LocationFormValues, isAutoClaimChanged: boolean) {
    // The two requests start together, and one rejection is enough for `save` to show an error,
    // even if the other request went through.
    await Promise.all([
      updateLocation(shown, values),
      hasAutoClaim && isAutoClaimChanged && updateAutoClaim({ locationId, disable: !values.autoClaimEnabled }).unwrap(),
    ]);
    return locationId;
  }

  // Resolves after a failure too, so a caller can tell success by `nextPage` and not by a
  // rejection.
  async function save(values: LocationFormValues, isAutoClaimChanged = false) {
    try {
      const savedId = await (locationId ? update(values, isAutoClaimChanged) : create(values));
      enqueueSuccessSnackbar(locationId ? "Location successfully updated!" : "Location successfully created!");
      setNextPage(locationAddress({ customerId, locationId: savedId }, "dashboard"));
    } catch (failure) {
      enqueueErrorSnackbar(withLostAnswer(failureText(failure, "Something went wrong. Please try again later."), failure));
    }
  }

  return { save, nextPage };
}

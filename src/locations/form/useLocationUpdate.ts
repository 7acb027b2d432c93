import { refreshOlderLists } from "~/customers/older/pagedLists";
import type { LocationIds } from "~/services/session/addresses";
import type { Location } from "~/services/slices/Location";
import { locationsApi, usePutLocationsV2Mutation } from "~/services/slices/locations.slice";
import { storedRecord } from "~/services/storedRecord";
import type { LocationFormValues } from "./LocationFormValues";
import { toLocationUpdate, withEditedLocation } from "./locationValues";

/** Saves what was changed in a location's form, which has `shown` this record. Rejects with the failure. */
export function useLocationUpdate(ids: LocationIds) {
  const [updateLocation] = usePutLocationsV2Mutation();
  return (shown: Partial<Location>, entered: LocationFormValues) =>
    storedRecord(locationsApi.endpoints.getLocationsV3, ids).change(async ({ items: [fresh = shown] }) => {
      await updateLocation(toLocationUpdate(ids.locationId, withEditedLocation(fresh, shown, entered))).unwrap();
      refreshOlderLists();
    });
}

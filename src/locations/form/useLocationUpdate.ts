import { refreshOlderLists } from "~/customers/older/pagedLists";
import type { LocationIds } from "~/services/session/addresses";
import { locationsApi, usePutLocationsV2Mutation } from "~/services/slices/locations.slice";
import { storedRecord } from "~/services/storedRecord";
import type { LocationFormValues } from "./LocationFormValues";
import { toLocationUpdate, withEditedLocation } from "./locationValues";

/** Saves what was changed in a location's form, which has `shown` these values as the stored ones. Rejects with the failure. */
export function useLocationUpdate(ids: LocationIds) {
  const [updateLocation] = usePutLocationsV2Mutation();
  return (shown: Partial<LocationFormValues>, entered: LocationFormValues) =>
    storedRecord(locationsApi.endpoints.getLocationsV3, ids).change(async ({ items: [fresh] }) => {
      const values = fresh ? withEditedLocation(fresh, shown, entered) : entered;
      await updateLocation(toLocationUpdate(ids.locationId, values)).unwrap();
      refreshOlderLists();
    });
}

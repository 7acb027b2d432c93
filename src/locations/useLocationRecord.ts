import type { LocationIds } from "~/services/session/addresses";
import { useGetLocationsV3Query } from "~/services/slices/locations.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";

/** Shares the workspace's cached read. Without a location, as in the inventory, nothing is asked. */
export function useLocationRecord(locationId: string | undefined, customerId: string | undefined) {
  const { currentData, isLoading } = useGetLocationsV3Query({ customerId, locationId }, { skip: !locationId });
  return { data: currentData?.items.at(0), isLoading };
}

/**
 * For a screen that saves the location or decides by it: there is no `data` before the read made on opening has answered. It is read
 * again when the tab is returned to, or a form would write back what has been changed in another one.
 */
export function useFreshLocation({ customerId, locationId }: Partial<LocationIds>) {
  const read = useGetLocationsV3Query({ customerId, locationId }, { ...ON_OPENING, refetchOnFocus: true, skip: !locationId });
  const progress = useReadOnOpening(read);
  return {
    data: progress === "answered" ? read.currentData?.items.at(0) : undefined,
    isLoading: Boolean(locationId) && progress === "waiting",
    hasFailed: progress === "failed",
    refetch: read.refetch,
  };
}

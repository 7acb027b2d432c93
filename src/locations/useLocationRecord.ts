import { useGetLocationsV3Query } from "~/services/slices/locationsV3.slice";

/** Shares the workspace's cached read. Without a location, as in the inventory, nothing is asked. */
export function useLocationRecord(locationId: string | undefined, customerId: string | undefined) {
  const { currentData, isLoading } = useGetLocationsV3Query({ customerId, locationId }, { skip: !locationId });
  return { data: currentData?.items.at(0), isLoading };
}

import { type Room, useGetLocationsRoomsV1Query } from "~/services/slices/locationsRoomsV1.slice";

/** Keeps the location's rooms read and polled. Nothing before the first answer. */
export function useLocationRoomsSubscription(locationId = ""): Room[] | undefined {
  const freshness = { skip: !locationId, pollingInterval: 120_000, refetchOnMountOrArgChange: 10 };
  return useGetLocationsRoomsV1Query({ locationId }, freshness).currentData?.items;
}

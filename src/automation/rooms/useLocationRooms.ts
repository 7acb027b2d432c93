import { createContext, use } from "react";
import { type Room, useGetLocationsRoomsV1Query } from "~/services/slices/rooms.slice";

/** Pages of a customer whose names stand where a location's id would. */
const NO_LOCATION = ["", "more-locations", "location-info"];

export function useLocationRooms(locationId = "", freshness?: { pollingInterval?: number; refetchOnMountOrArgChange: number }) {
  return useGetLocationsRoomsV1Query({ locationId }, { skip: NO_LOCATION.includes(locationId), ...freshness });
}

/** True below a page that keeps the rooms read itself: the lists that come and go on it need not ask again. */
export const RoomsKeptContext = createContext(false);

/** Keeps the location's rooms read and polled. Nothing before the first answer. */
export function useLocationRoomsSubscription(locationId?: string): Room[] | undefined {
  const freshness = use(RoomsKeptContext) ? undefined : { pollingInterval: 120_000, refetchOnMountOrArgChange: 10 };
  return useLocationRooms(locationId, freshness).currentData?.items;
}

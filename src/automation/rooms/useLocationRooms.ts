import { type Room, useGetLocationsRoomsV1Query } from "~/services/slices/locationsRoomsV1.slice";

/** Pages of a customer whose names stand where a location's id would. */
const NO_LOCATION = ["", "more-locations", "location-info"];

export function useLocationRooms(locationId = "", freshness?: { pollingInterval?: number; refetchOnMountOrArgChange: number }) {
  return useGetLocationsRoomsV1Query({ locationId }, { skip: NO_LOCATION.includes(locationId), ...freshness });
}

/** Keeps the location's rooms read and polled. Nothing before the first answer. */
export function useLocationRoomsSubscription(locationId?: string): Room[] | undefined {
  return useLocationRooms(locationId, { pollingInterval: 120_000, refetchOnMountOrArgChange: 10 }).currentData?.items;
}

import { isFirstLoad } from "~/services/isFirstLoad";
import { type ManagedControllerList, useGetManagedControllerListQuery } from "./managedController.slice";

/** A read that is paused keeps its last answer. */
export function lastAnswer<Answer>(read: { isUninitialized: boolean; data?: Answer; currentData?: Answer }) {
  return read.isUninitialized ? read.data : read.currentData;
}

export const activeControllerOf = (list?: ManagedControllerList) =>
  list?.velmoraWapList?.find(({ role }) => role === "master")?.deviceId ?? "";

/** After a failure it asks again only at the interval, since a controller that is rebuilding fails until it is back. */
export function useManagedControllerList(locationId = "", skip = false, refetchIntervalMs = 0) {
  const read = useGetManagedControllerListQuery({ locationId }, { skip: skip || !locationId, pollingInterval: refetchIntervalMs });
  return { ...read, data: lastAnswer(read), hasError: Boolean(read.error), isLoading: isFirstLoad(read) };
}

/** The controller alone, for a device's page or row, which needs nothing else of the site. Empty when there is none. */
export function useWifiControllerId(locationId = "", skip = false) {
  const { currentData, isLoading } = useManagedControllerList(locationId, skip);
  return { controllerId: activeControllerOf(currentData), isLoading };
}

import { isFirstLoad } from "~/services/isFirstLoad";
import { store } from "~/services/store";
import { type ManagedControllerList, managedControllerApi, useGetManagedControllerListQuery } from "./managedController.slice";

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

/** The controller's id for a command; empty when there is none. Rejects when nobody can tell. */
export async function readWifiControllerId(locationId: string) {
  const read = managedControllerApi.endpoints.getManagedControllerList.initiate({ locationId }, { subscribe: false });
  return activeControllerOf(await store.dispatch(read).unwrap());
}

/** The controller alone, for a device's page, which needs nothing else of the site. Empty when there is none. */
export function useWifiControllerId(locationId = "", skip = false) {
  const { currentData, isLoading } = useManagedControllerList(locationId, skip);
  return { controllerId: activeControllerOf(currentData), isLoading };
}

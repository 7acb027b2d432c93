import { useGetManagedControllerListQuery } from "./managedController.slice";

/** One of a site's managed access points is the controller, through which the service reaches them all. */
export function useManagedWifiController(locationId = "", skip = false) {
  const { currentData: list, isLoading, isError } = useGetManagedControllerListQuery({ locationId }, { skip: skip || !locationId });
  const activeControllerId = list?.velmoraWapList?.find(({ role }) => role === "master")?.deviceId ?? "";
  return { activeControllerId, controllerId: activeControllerId, orbWapList: list?.orbWapList ?? [], isLoading, hasError: isError };
}

import { useGetSolvaneStatusV2Query } from "~/services/slices/displayStatus.slice";

/** An outdoor display obeys the service only after the key on its screen has been entered. */
export function isSolvaneDisplay(device?: { brand?: string; type?: string }): boolean {
  return device?.brand === "Solvane" && device.type === "TELEVISION";
}

/** `data` is true when the display holds a valid key, and absent while that is not known. */
export function useSolvaneAuthorizationStatus(deviceId: string, skip = false) {
  const read = useGetSolvaneStatusV2Query({ deviceId }, { skip: skip || !deviceId });
  // Only the first try counts. The page takes its widgets away while this loads, and each asks again when it comes back.
  return { data: read.currentData?.isAuthenticated, isLoading: read.isLoading && !read.error, read };
}

/** The whole of the same answer; no `data` after a failed read. */
export function useSolvaneDisplayStatus(deviceId: string, skip = false) {
  const { currentData, isLoading, isError } = useGetSolvaneStatusV2Query({ deviceId }, { skip: skip || !deviceId });
  return { data: isError ? undefined : currentData, isLoading };
}

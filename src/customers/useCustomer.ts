/*
 * Finds one customer by id through the customer list, filtered to that id, and takes the first
 * item of the answer. The first hook accepts what the cache holds, while the fresh one reads again
 * on opening and on focus, and withholds the customer until that read has been answered.
 */
import { isFailedRead } from "~/services/failure";
import { filterPair } from "~/services/filters";
import type { ListQuery } from "~/services/serviceAnswer";
import { type CustomerQuery, useGetCustomersV2Query } from "~/services/slices/customers.slice";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";

/** `data` stays empty for an id that no customer has. Without an id nothing is read. */
export function useCustomer(customerId: string | undefined, options?: Pick<ListQuery, "search" | "offset" | "limit">) {
  const query = { filter: filterPair("customerId", customerId ?? ""), ...options };
  const read = useGetCustomersV2Query(query, { skip: !customerId });
  const { currentData, isFetching, refetch } = read;
  // `currentData` is empty after a change of id, so the previous customer is not shown under the
  // new one. Reading the same customer again does not count as loading.
  return { data: currentData?.items.at(0), isLoading: isFetching && !currentData, hasFailed: isFailedRead(read), refetch };
}

/** As `useFreshLocation`, for the customer. */
export function useFreshCustomer(customerId: string | undefined, options?: Pick<CustomerQuery, "loclimit">) {
  const query = { filter: filterPair("customerId", customerId ?? ""), ...options };
  const read = useGetCustomersV2Query(query, { ...ON_OPENING, refetchOnFocus: true, skip: !customerId });
  const progress = useReadOnOpening(read);
  // While the read is waiting or has failed, a cached record is held back.
  return {
    data: progress === "answered" ? read.currentData?.items.at(0) : undefined,
    isLoading: Boolean(customerId) && progress === "waiting",
    hasFailed: progress === "failed",
    refetch: read.refetch,
  };
}

import { filterPair } from "~/services/filters";
import type { ListQuery } from "~/services/serviceAnswer";
import { useGetCustomersV2Query } from "~/services/slices/customersV2.slice";

/** `data` stays empty for an id that no customer has. Without an id nothing is read. */
export function useCustomer(customerId: string | undefined, options?: Pick<ListQuery, "search" | "offset" | "limit">) {
  const query = { filter: filterPair("customerId", customerId ?? ""), ...options };
  const { currentData, isFetching, isError, refetch } = useGetCustomersV2Query(query, { skip: !customerId });
  return { data: currentData?.items.at(0), isLoading: isFetching && !currentData, hasFailed: isError && !currentData, refetch };
}

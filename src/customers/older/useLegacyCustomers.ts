/*
 * Keeps the search text and the chosen filter of the older customer list, and supplies its pages,
 * bells and filter labels. Search and filter are part of the query key, so a change of either
 * leads to a separately cached list, and the bells work on that same key. The filter is settled
 * once, by the user or by the first finished counts, and then stays until the user picks another.
 */
import { useDeferredValue, useState } from "react";
import { CustomersActions } from "~/services/facades/CustomersActions";
import type { Customer } from "~/services/slices/Customer";
import { type CustomerListFilter, customerFilterText } from "./CustomerListFilter";
import { useGetCustomersCountsV1Query } from "./customerCounts.slice";
import { CUSTOMER_LIST, usePagedList } from "./pagedLists";
import { useBells } from "./useBells";

const FILTER_KEY = "customerList-table-filterBy";

/**
 * The first entry is the fallback, so its place matters. Each count names a field of the counts
 * answer.
 */
export const FILTERS = [
  { id: "moreLocations__all", name: "All", value: "all", count: "customerCount" },
  { id: "customerList__sharedIn", name: "Shared With", value: "isSharedIn", count: "sharedInCount" },
  { id: "customerList__sharedOut", name: "Shared Out", value: "isSharedOut", count: "sharedOutCount" },
  { id: "customerList__firmware", name: "Firmware Update", value: "hasFirmwareUpdates", count: "firmwareUpdateCount" },
  { id: "customerList__attention", name: "Needs Attention", value: "hasOfflineDevices", count: "needsAttentionCount" },
  { id: "customerList__pro", name: "Pro Locations", value: "licenseType", count: "proLocationsCount" },
] as const;

/**
 * Stands outside the hook to keep one identity, since the paged list recomputes its rows when this
 * function changes.
 */
const idOf = (customer: Customer) => customer.customerId;

export function useLegacyCustomers() {
  const [typed, setSearch] = useState("");
  const search = useDeferredValue(typed);
  const counts = useGetCustomersCountsV1Query(undefined, { refetchOnMountOrArgChange: true });
  const [chosen, setChosen] = useState<CustomerListFilter>();
  // The last choice comes back only while some customer needs attention.
  const wanted = chosen ?? (counts.currentData?.needsAttentionCount ? sessionStorage.getItem(FILTER_KEY) : undefined);
  // A stored value that matches no filter, like no value at all, ends at the first entry.
  const filter = FILTERS.find(({ value }) => value === wanted) ?? FILTERS[0];
  // Later counts lead nobody to another list.
  if (!chosen && counts.currentData && !counts.isFetching) setChosen(filter.value);

  const queryKey = [CUSTOMER_LIST, search, filter.value];
  const list = usePagedList({
    queryKey,
    idOf,
    refetchInterval: 300_000,
    // The offset is the number of rows loaded so far: after a full first page of 100 it is 100.
    readPage: async (offset) =>
      (await CustomersActions.readv2({ filter: customerFilterText(filter.value), search, offset, limit: 100 })).data,
  });

  return {
    list,
    bells: useBells(queryKey),
    setSearch,
    filter,
    labelOf: ({ name, count }: (typeof FILTERS)[number]) => (counts.currentData ? `${name} (${counts.currentData[count] ?? 0})` : name),
    chooseFilter(value: CustomerListFilter) {
      sessionStorage.setItem(FILTER_KEY, value);
      setChosen(value);
    },
  };
}

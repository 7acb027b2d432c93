import { createContext, use, useState } from "react";
import { maxListLimit } from "~/services/allPages";
import { customersApi, useGetCustomersV2Query } from "~/services/slices/customers.slice";
import { store } from "~/services/store";
import { pendingCustomersApi, useGetPendingCustomersV1Query } from "../pending/pendingCustomers.slice";

const WHOLE_LIST = { limit: maxListLimit };

/** True during the visit for which the rows were read ahead. */
export const CustomerListReadAhead = createContext(false);

/** Asks for the rows before their page is drawn; for the pending requests too, which would otherwise push them down a moment later. */
export function readCustomerListAhead() {
  store.dispatch(customersApi.util.prefetch("getCustomersV2", WHOLE_LIST, {}));
  store.dispatch(pendingCustomersApi.util.prefetch("getPendingCustomersV1", WHOLE_LIST, {}));
}

export function usePendingCustomers() {
  const [wasReadAhead] = useState(use(CustomerListReadAhead));
  return useGetPendingCustomersV1Query(WHOLE_LIST, { refetchOnMountOrArgChange: wasReadAhead ? false : 5 });
}

/** All customers, read anew at every visit. */
export function useCustomerList() {
  const [wasReadAhead] = useState(use(CustomerListReadAhead));
  return useGetCustomersV2Query(WHOLE_LIST, { refetchOnMountOrArgChange: !wasReadAhead });
}

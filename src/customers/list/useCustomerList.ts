import { createContext, use, useState } from "react";
import { maxListLimit } from "~/services/allPages";
import { customersV2Api, useGetCustomersV2Query } from "~/services/slices/customersV2.slice";
import { pendingCustomersV1Api, useGetPendingCustomersV1Query } from "~/services/slices/pendingCustomersV1.slice";
import { store } from "~/services/store";

const WHOLE_LIST = { limit: maxListLimit };

/** True during the visit for which the rows were read ahead. */
export const CustomerListReadAhead = createContext(false);

/** Asks for the rows before their page is drawn; for the pending requests too, which would otherwise push them down a moment later. */
export function readCustomerListAhead() {
  store.dispatch(customersV2Api.util.prefetch("getCustomersV2", WHOLE_LIST, {}));
  store.dispatch(pendingCustomersV1Api.util.prefetch("getPendingCustomersV1", WHOLE_LIST, {}));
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

import { createContext, use, useState } from "react";
import { maxListLimit } from "~/services/allPages";
import { customersV2Api, useGetCustomersV2Query } from "~/services/slices/customersV2.slice";
import { store } from "~/services/store";

const WHOLE_LIST = { limit: maxListLimit };

/** True during the visit for which the rows were read ahead. */
export const CustomerListReadAhead = createContext(false);

/** Asks for the rows before their page is drawn. */
export function readCustomerListAhead() {
  store.dispatch(customersV2Api.util.prefetch("getCustomersV2", WHOLE_LIST, {}));
}

/** All customers, read anew at every visit. */
export function useCustomerList() {
  const [wasReadAhead] = useState(use(CustomerListReadAhead));
  return useGetCustomersV2Query(WHOLE_LIST, { refetchOnMountOrArgChange: !wasReadAhead });
}

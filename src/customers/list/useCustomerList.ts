import { useEffect, useState } from "react";
import { maxListLimit } from "~/services/allPages";
import { customersV2Api, useGetCustomersV2Query } from "~/services/slices/customersV2.slice";
import { store } from "~/services/store";

const WHOLE_LIST = { limit: maxListLimit };

let isReadAhead = false;

/** Asks for the rows before their page is drawn. The answer serves the page's next visit. */
export function readCustomerListAhead() {
  isReadAhead = true;
  store.dispatch(customersV2Api.util.prefetch("getCustomersV2", WHOLE_LIST, {}));
}

/** All customers, read anew at every visit. */
export function useCustomerList() {
  const [refetchOnMountOrArgChange] = useState(!isReadAhead);
  useEffect(() => {
    isReadAhead = false;
  }, []);
  return useGetCustomersV2Query(WHOLE_LIST, { refetchOnMountOrArgChange });
}

import { useEffect, useState } from "react";
import { useLocation } from "react-router";
import { readCustomerListAhead } from "~/customers/list/useCustomerList";
import { RoutePath } from "~/services/session/RoutePath";

const LEADS_TO_LIST = ["/", RoutePath.login, RoutePath.customers];

/** Most sessions begin on the customer list. Its code and its rows need not wait for the flags, as the frame must. */
export function useCustomerListHeadStart(isOps: boolean | undefined) {
  const { pathname } = useLocation();
  const [startsOnList] = useState(!isOps && LEADS_TO_LIST.includes(pathname));

  useEffect(() => {
    if (!startsOnList) return;
    readCustomerListAhead();
    // A failure shows when the route asks again.
    Promise.allSettled([import("~/customers/CustomersRouter"), import("~/customers/list/CustomerListPage")]);
  }, [startsOnList]);
}

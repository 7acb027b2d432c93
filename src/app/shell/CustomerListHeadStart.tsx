import { type ReactNode, useEffect, useState } from "react";
import { useLocation } from "react-router";
import { CustomerListReadAhead, readCustomerListAhead } from "~/customers/list/useCustomerList";
import { RoutePath } from "~/services/session/RoutePath";

const LEADS_TO_LIST = ["/", RoutePath.login, RoutePath.customers];

/** Most sessions begin on the customer list. Its code and its rows need not wait for the flags, as the frame must. */
export function CustomerListHeadStart({ isOps, children }: { isOps?: boolean; children: ReactNode }) {
  const leadsToList = LEADS_TO_LIST.includes(useLocation().pathname);
  const [isAhead, setIsAhead] = useState(!isOps);
  if (isAhead && !leadsToList) setIsAhead(false);

  useEffect(() => {
    if (!isAhead) return;
    readCustomerListAhead();
    // A failure shows when the route asks again.
    Promise.allSettled([import("~/customers/CustomersRouter"), import("~/customers/list/CustomerListPage")]);
  }, [isAhead]);

  return <CustomerListReadAhead value={isAhead}>{children}</CustomerListReadAhead>;
}

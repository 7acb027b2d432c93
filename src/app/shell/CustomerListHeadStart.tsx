import { type ReactNode, useEffect, useState } from "react";
import { useLocation } from "react-router";
import { CustomerListReadAhead, readCustomerListAhead } from "~/customers/list/useCustomerList";
import { RoutePath } from "~/services/session/RoutePath";
import { openAhead } from "../openAhead";

const LEADS_TO_LIST = ["/", RoutePath.login, RoutePath.customers];

/** Most sessions begin on the customer list. Its rows, and the code of any first screen, need not wait for the flags, as the frame must. */
export function CustomerListHeadStart({ isOps, children }: { isOps?: boolean; children: ReactNode }) {
  const { pathname } = useLocation();
  const leadsToList = LEADS_TO_LIST.includes(pathname);
  const [isAhead, setIsAhead] = useState(!isOps);
  if (isAhead && !leadsToList) setIsAhead(false);

  useEffect(() => {
    if (!isAhead) return;
    readCustomerListAhead();
    openAhead(RoutePath.customers);
  }, [isAhead]);

  return <CustomerListReadAhead value={isAhead}>{children}</CustomerListReadAhead>;
}

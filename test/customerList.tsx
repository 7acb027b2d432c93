import { CustomerListPage } from "~/customers/list/CustomerListPage";
import { openScreens } from "./screens";
import { service } from "./service";

/** The customer list of a dealer who has only these sample customers. */
export function openCustomerList(customerIds: string[], { phone = false } = {}) {
  const { customers } = service.world;
  for (const id of customers.keys()) if (!customerIds.includes(id)) customers.delete(id);
  return openScreens([{ path: "/customers", element: <CustomerListPage /> }], { path: "/customers", phone });
}

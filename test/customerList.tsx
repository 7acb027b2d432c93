import { Route, Routes } from "react-router";
import { CustomerListPage } from "~/customers/list/CustomerListPage";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { withFlags } from "./flags";
import { renderInApp } from "./render";
import { service } from "./service";

/** The customer list of a dealer who has only these sample customers. Wherever it leads, nothing is drawn. */
export function openCustomerList(customerIds: string[], { phone = false } = {}) {
  const { customers } = service.world;
  for (const id of customers.keys()) if (!customerIds.includes(id)) customers.delete(id);
  const page = (
    <DialogProvider>
      <Routes>
        <Route path="/customers" element={<CustomerListPage />} />
        <Route path="*" element={null} />
      </Routes>
    </DialogProvider>
  );
  return renderInApp(withFlags(page), { path: "/customers", phone });
}

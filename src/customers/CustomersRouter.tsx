import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { CustomersProvider } from "./CustomersContext";
import { FirstLocation } from "./FirstLocation";

const LocationWorkspace = lazyScreen(() => import("~/locations/LocationWorkspace"), "LocationWorkspace");
const CustomerListPage = lazyScreen(() => import("./list/CustomerListPage"), "CustomerListPage");

/** A fixed word outranks an id: "edit" is never a location, "add" never a customer. */
const routes: RouteConfigEntry[] = [
  { path: ":customerId/more-locations/*", element: <NotBuiltYet title="Locations" /> },
  { path: ":customerId/users/*", element: <NotBuiltYet title="Users" /> },
  { path: ":customerId/location-info/*", element: <NotBuiltYet title="Add Location" /> },
  { path: ":customerId/edit/*", element: <NotBuiltYet title="Edit Customer" /> },
  { path: ":customerId/:locationId/*", element: <LocationWorkspace /> },
  { path: "add", element: <NotBuiltYet title="Add Customer" /> },
  { path: ":customerId", element: <FirstLocation /> },
  { path: "", element: <CustomerListPage /> },
];

export function CustomersRouter() {
  return (
    <BaseLayout page="customers">
      <CustomersProvider>
        <GeneratedRoutes config={routes} />
      </CustomersProvider>
    </BaseLayout>
  );
}

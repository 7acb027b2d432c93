/*
 * Maps the addresses of the customers area to their pages, inside one layout and one provider of
 * scroll positions. A bare customer address goes to FirstLocation, which redirects to the page
 * that suits the customer's locations. Most pages are loaded on demand, the redirect comes with
 * the router itself.
 */
import { BaseLayout } from "~/ui/page/BaseLayout";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { CustomersProvider } from "./CustomersContext";
import { FirstLocation } from "./FirstLocation";

/**
 * The text after each import has to equal the name of the module's export, since these pages have
 * no default export to fall back on.
 */
const CustomerUsersPage = lazyScreen(() => import("~/client-services/access/CustomerUsersPage"), "CustomerUsersPage");
const LocationWorkspace = lazyScreen(() => import("~/locations/LocationWorkspace"), "LocationWorkspace");
const AddLocationPage = lazyScreen(() => import("~/locations/form/AddLocationPage"), "AddLocationPage");
const CustomerFormPage = lazyScreen(() => import("./form/CustomerFormPage"), "CustomerFormPage");
const CustomerPage = lazyScreen(() => import("./page/CustomerPage"), "CustomerPage");
const CustomerListPage = lazyScreen(() => import("./list/CustomerListPage"), "CustomerListPage");

/** A fixed word outranks an id: "edit" is never a location, "add" never a customer. */
const routes: RouteConfigEntry[] = [
  { path: ":customerId/more-locations/*", element: <CustomerPage /> },
  { path: ":customerId/users/*", element: <CustomerUsersPage /> },
  { path: ":customerId/location-info/*", element: <AddLocationPage /> },
  { path: ":customerId/location-info/:locationId", element: <AddLocationPage /> },
  { path: ":customerId/edit/*", element: <CustomerFormPage /> },
  { path: ":customerId/:locationId/*", element: <LocationWorkspace /> },
  { path: "add", element: <CustomerFormPage /> },
  { path: ":customerId", element: <FirstLocation /> },
  { path: "", element: <CustomerListPage /> },
];

/**
 * The provider stands above the routes so that it stays mounted while pages change. Its map of
 * left offsets lives in its state; inside a single page it would be lost on leaving, and a list
 * could not return to where it was.
 */
export function CustomersRouter() {
  return (
    <BaseLayout page="customers">
      <CustomersProvider>
        <GeneratedRoutes config={routes} />
      </CustomersProvider>
    </BaseLayout>
  );
}

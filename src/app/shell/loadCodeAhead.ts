import { matchPath } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";

const LOCATION = `${RoutePath.customers}/:customerId/:locationId`;

const customers = () => import("~/customers/CustomersRouter");
const workspace = () => import("~/locations/LocationWorkspace");
const device = () => import("~/device-page/DeviceRoutes");

/** The addresses at which sessions usually begin, with the nested screens of each. */
const NESTED_SCREENS: Record<string, (() => Promise<unknown>)[]> = {
  [RoutePath.customers]: [customers, () => import("~/customers/list/CustomerListPage")],
  [`${LOCATION}/dashboard`]: [customers, workspace, () => import("~/locations/dashboard/LocationDashboardPage")],
  [`${LOCATION}/devices`]: [customers, workspace, () => import("~/devices/list/DeviceManagementList")],
  [`${LOCATION}/device/*`]: [customers, workspace, device],
  [`${RoutePath.inventory}/device/*`]: [() => import("~/devices/inventory/InventoryRoutes"), device],
};

/** Fetches an address's screens side by side; the routes would ask for each only once the one around it is drawn. */
export function loadCodeAhead(pathname: string) {
  const [, screens = []] = Object.entries(NESTED_SCREENS).find(([pattern]) => matchPath(pattern, pathname)) ?? [];
  // A failure shows when the route asks again.
  Promise.allSettled(screens.map((load) => load()));
}

import { matchPath } from "react-router";
import type { DeviceFacts } from "~/services/devices/deviceDetails";
import { isSampleDevice } from "~/services/devices/sampleBulbs";
import { filterPair } from "~/services/filters";
import { forgetReadsAhead, readAhead } from "~/services/readAhead";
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
  [`${LOCATION}/device/:deviceId/*`]: [customers, workspace, device],
  [`${RoutePath.inventory}/device/:deviceId/*`]: [() => import("~/devices/inventory/InventoryRoutes"), device],
};

/** What is opened by hand later starts from a read of its own. */
function forgetWithFirstTouch() {
  for (const type of ["pointerdown", "keydown"]) addEventListener(type, forgetReadsAhead, { once: true, capture: true });
}

/**
 * Reads what an address names, and fetches its code side by side; the frames would ask for each only once they are drawn.
 * `openWidgetsAhead` does so for what a device's record names, and whoever asks first gets the early answer.
 */
export function openAhead(pathname: string) {
  forgetWithFirstTouch();
  // The announcements stand above everything, so the shell waits for them.
  readAhead("/v1/banners", {});
  for (const [pattern, screens] of Object.entries(NESTED_SCREENS)) {
    const match = matchPath(pattern, pathname);
    if (!match) continue;
    const { customerId, locationId, deviceId, "*": tab } = match.params as Record<string, string | undefined>;
    // What fails here is asked for again by the screen, which says so.
    if (deviceId && !isSampleDevice(deviceId)) openDeviceAhead(deviceId, tab).catch(() => {});
    if (locationId) readAhead("/v3/locations", { customerId, locationId });
    if (locationId) readAhead("/v1/locations/header", { locationId });
    if (customerId) readAhead("/v2/customers", { filter: filterPair("customerId", customerId) });
    // The session's own reads go first.
    setTimeout(() => Promise.allSettled(screens.map((load) => load())));
    return;
  }
}

async function openDeviceAhead(deviceId: string, tab: string | undefined) {
  const reading = readAhead<DeviceFacts>("/v1/devices/details", { deviceId });
  const { openWidgetsAhead } = await import("~/device-page/openWidgetsAhead");
  const record = await reading;
  if (record) openWidgetsAhead(deviceId, record, tab);
}

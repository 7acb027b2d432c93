/*
 * Lays out the pages of one location below a shared provider. `LocationWorkspace` takes the ids
 * and keeps one provider per location; `WorkspacePages` reads the context and decides between
 * moving to another address, the header alone, and the header with the routed pages. Pages of
 * other areas join the same route table, and a path without a row falls back to the dashboard. A
 * device's page is routed here too, but gets neither the header nor its waiting rules.
 */
import { use } from "react";
import { Navigate, useParams } from "react-router";
import { agentLocationPages } from "~/agent/agentPages";
import { automationLocationPages } from "~/automation/automationPages";
import { avLocationPages } from "~/av/avPages";
import { clientServiceLocationPages } from "~/client-services/clientServicePages";
import { lightingLocationPages } from "~/lighting/lightingPages";
import { networkLocationPages } from "~/network/networkPages";
import { locationAddress } from "~/services/session/addresses";
import { useGetLocationsHeaderV1Query } from "~/services/slices/locationHeader.slice";
import { DeviceNotificationsProvider } from "~/ui/banners/DeviceNotificationsProvider";
import { HeldBack } from "~/ui/feedback/HeldBack";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { wifiLocationPages } from "~/wifi/wifiPages";
import { useScanBanners } from "./banners/useScanBanners";
import { LocationWorkspaceHeader } from "./header/LocationWorkspaceHeader";
import { LocationContext } from "./LocationContext";
import { LocationProvider } from "./LocationProvider";
import { useLocationIds } from "./useLocationIds";
import { useMoveToOwnPlace } from "./useMoveToOwnPlace";

const LinkedResourcesPage = lazyScreen(() => import("~/locations/linked-resources/LinkedResourcesPage"), "LinkedResourcesPage");
const LocationDashboardPage = lazyScreen(() => import("./dashboard/LocationDashboardPage"), "LocationDashboardPage");
const LocationCategoriesPage = lazyScreen(() => import("./categories/LocationCategoriesPage"), "LocationCategoriesPage");
const LocationDetailsPage = lazyScreen(() => import("./details/LocationDetailsPage"), "LocationDetailsPage");
const LocationNotesPage = lazyScreen(() => import("./notes/LocationNotesPage"), "LocationNotesPage");
const DeviceManagementList = lazyScreen(() => import("~/devices/list/DeviceManagementList"), "DeviceManagementList");
const ClaimDeviceFlow = lazyScreen(() => import("~/devices/claim/ClaimDeviceFlow"), "ClaimDeviceFlow");
const DeviceRoutes = lazyScreen(() => import("~/device-page/DeviceRoutes"), "DeviceRoutes");

/** The most specific path wins, so a page below a category can have a row of its own beside the menu's. */
const routes: RouteConfigEntry[] = [
  { path: "dashboard", element: <LocationDashboardPage /> },
  { path: "categories/:categoryId?/:subCategoryId?", element: <LocationCategoriesPage /> },
  { path: "devices", element: <DeviceManagementList /> },
  { path: "add-device", element: <ClaimDeviceFlow /> },
  { path: "notes", element: <LocationNotesPage /> },
  { path: "linked-resources", element: <LinkedResourcesPage /> },
  { path: "project-settings", element: <LeadTo page="project-settings/location-details" /> },
  { path: "project-settings/location-details", element: <LocationDetailsPage /> },
  { path: "device/:deviceId/*", element: <DeviceRoutes /> },
  ...agentLocationPages,
  ...automationLocationPages,
  ...avLocationPages,
  ...clientServiceLocationPages,
  ...lightingLocationPages,
  ...networkLocationPages,
  ...wifiLocationPages,
];

/**
 * The key mounts everything below afresh when the location changes, so no state or ref of the last
 * one carries over. A change of the customer id alone leaves the key as it is, and the tree stays
 * mounted.
 */
export function LocationWorkspace() {
  const ids = useLocationIds();
  return (
    <LocationProvider key={ids.locationId} {...ids}>
      <DeviceNotificationsProvider>
        <WorkspacePages />
      </DeviceNotificationsProvider>
    </LocationProvider>
  );
}

/**
 * There are three outcomes besides a move. A device's page shows its routes even when the location
 * is missing, a missing location otherwise shows only the header, and a location that is present
 * or still being read gets everything.
 */
function WorkspacePages() {
  // A device's page brings a header and tabs of its own.
  const isDevicePage = useParams()["*"]?.startsWith("device/");
  // The header says so; a page below it would wait for ever, or offer to add devices to nothing.
  const { isLocationMissing, locationData, locationHeaderData, isLocationHeaderMissing } = use(LocationContext);
  // A failed header read ends the wait as well as an answer does. Without that last condition the
  // whole workspace would be held back for as long as the read keeps failing.
  const isBannerAwaited = !isDevicePage && !locationHeaderData && !isLocationHeaderMissing;
  // On a device's page the hook gets no location, even if one has been read, so the record gives
  // it nothing to move by.
  const move = useMoveToOwnPlace(isDevicePage ? undefined : locationData);
  useScanBanners();
  // This return has to stay below the hooks, since React needs them to run in the same order on
  // every render.
  if (move) return <Navigate {...move} />;
  return (
    <HeldBack isWaiting={isBannerAwaited}>
      {!isDevicePage && <LocationWorkspaceHeader />}
      {!isDevicePage && !isLocationMissing && <UnreadHeader />}
      {(isDevicePage || !isLocationMissing) && (
        // On a phone some locations have a row of chips below their name.
        <HeldBack isWaiting={!isDevicePage && !locationData}>
          <GeneratedRoutes config={routes} fallbackRoute="dashboard" />
        </HeldBack>
      )}
    </HeldBack>
  );
}

/** Menus, cards and buttons of many pages come and go with it. */
function UnreadHeader() {
  // Watches the header query itself, because the context tells only that the read failed and
  // `WaitOrFailure` takes the whole query. No waiting sign is given, as the page around it is
  // already held back until the header is settled.
  const { locationId } = useLocationIds();
  const header = useGetLocationsHeaderV1Query({ locationId });
  return <WaitOrFailure read={header} wait={null} text="The location's state could not be read. Some of its tools need it." />;
}

/**
 * `replace` takes the bare path out of the history. Otherwise going back from
 * `project-settings/location-details` would land on `project-settings` and lead straight forward
 * again.
 */
function LeadTo({ page }: { page: string }) {
  return <Navigate replace to={locationAddress(useLocationIds(), page)} />;
}

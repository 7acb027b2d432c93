import { use } from "react";
import { Navigate, useParams } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import { DeviceNotificationsProvider } from "~/ui/banners/DeviceNotificationsProvider";
import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import { GeneratedRoutes, type RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { useScanBanners } from "./banners/useScanBanners";
import { LocationWorkspaceHeader } from "./header/LocationWorkspaceHeader";
import { LocationContext } from "./LocationContext";
import { LocationProvider } from "./LocationProvider";
import { useLocationIds } from "./useLocationIds";

const LocationDashboardPage = lazyScreen(() => import("./dashboard/LocationDashboardPage"), "LocationDashboardPage");
const LocationCategoriesPage = lazyScreen(() => import("./categories/LocationCategoriesPage"), "LocationCategoriesPage");
const LocationDetailsPage = lazyScreen(() => import("./details/LocationDetailsPage"), "LocationDetailsPage");
const LocationNotesPage = lazyScreen(() => import("./notes/LocationNotesPage"), "LocationNotesPage");
const DeviceManagementList = lazyScreen(() => import("~/devices/list/DeviceManagementList"), "DeviceManagementList");
const ClaimDeviceFlow = lazyScreen(() => import("~/devices/claim/ClaimDeviceFlow"), "ClaimDeviceFlow");
const DeviceRoutes = lazyScreen(() => import("~/device-page/DeviceRoutes"), "DeviceRoutes");

/** The most specific path wins, so a page below a category can have a row of its own beside "categories/*". */
const routes: RouteConfigEntry[] = [
  { path: "dashboard", element: <LocationDashboardPage /> },
  { path: "categories/*", element: <LocationCategoriesPage /> },
  { path: "room-management/*", element: <NotBuiltYet title="Rooms" /> },
  { path: "devices", element: <DeviceManagementList /> },
  { path: "add-device", element: <ClaimDeviceFlow /> },
  { path: "client-services/*", element: <NotBuiltYet title="Client Services" /> },
  { path: "notes", element: <LocationNotesPage /> },
  { path: "linked-resources", element: <NotBuiltYet title="Linked Resources" /> },
  { path: "project-settings", element: <LeadTo page="project-settings/location-details" /> },
  { path: "project-settings/location-details", element: <LocationDetailsPage /> },
  { path: "project-settings/manage-access", element: <NotBuiltYet title="Manage Access" /> },
  { path: "project-settings/surveillance-access", element: <NotBuiltYet title="Surveillance Access" /> },
  { path: "settings/wifi-management/*", element: <NotBuiltYet title="Wi-Fi Management" /> },
  { path: "settings/castline", element: <NotBuiltYet title="Castline" /> },
  { path: "settings/castline/video-walls", element: <NotBuiltYet title="Video Walls" /> },
  { path: "settings/castline/video-walls/:vidwall", element: <NotBuiltYet title="Video Wall" /> },
  { path: "settings/port-scan-settings", element: <NotBuiltYet title="Port Scan Settings" /> },
  { path: "settings/vlan-settings", element: <NotBuiltYet title="VLAN Settings" /> },
  { path: "network-settings/content-filtering", element: <NotBuiltYet title="Content Filtering" /> },
  { path: "device/:deviceId/*", element: <DeviceRoutes /> },
];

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

function WorkspacePages() {
  // A device's page brings a header and tabs of its own.
  const isDevicePage = useParams()["*"]?.startsWith("device/");
  // The header says so; a page below it would wait for ever, or offer to add devices to nothing.
  const { isLocationMissing } = use(LocationContext);
  useScanBanners();
  return (
    <>
      {!isDevicePage && <LocationWorkspaceHeader />}
      {(isDevicePage || !isLocationMissing) && <GeneratedRoutes config={routes} fallbackRoute="dashboard" />}
    </>
  );
}

function LeadTo({ page }: { page: string }) {
  return <Navigate replace to={locationAddress(useLocationIds(), page)} />;
}

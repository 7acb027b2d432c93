/*
 * Maps the addresses of a location's client services and related settings to their screens. Each
 * screen is loaded through a dynamic import, so its code stays out of the bundle that holds this
 * table. Addresses below a profile that match no screen of their own are redirected to the
 * profile's editor.
 */
import { Navigate, useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { profileAddress } from "./clientServiceAddresses";

/**
 * The second argument repeats the name of the module's export, so renaming a component means
 * changing it here too.
 */
const ClientServices = lazyScreen(() => import("./workspace/ClientServices"), "ClientServices");
const AddEditCommand = lazyScreen(() => import("./commands/editor/AddEditCommand"), "AddEditCommand");
const AddEditProfiles = lazyScreen(() => import("./network-controls/profile/AddEditProfiles"), "AddEditProfiles");
const AddEditSchedule = lazyScreen(() => import("./network-controls/schedules/AddEditSchedule"), "AddEditSchedule");
const ContentFilteringPage = lazyScreen(() => import("./content-filtering/ContentFilteringPage"), "ContentFilteringPage");
const ManageAccessPage = lazyScreen(() => import("./access/location/ManageAccessPage"), "ManageAccessPage");
const SurveillanceAccessPage = lazyScreen(() => import("./access/handoff/CameraAccessCard"), "SurveillanceAccessPage");

/**
 * React Router ranks paths by how specific they are, not by their place in the list. The `*`
 * entries therefore catch only what no fuller path matches, even where they come first. Adding and
 * editing share a component, and only the editing paths carry the id of the thing edited.
 */
export const clientServiceLocationPages: RouteConfigEntry[] = [
  { path: "client-services/*", element: <ClientServices /> },
  { path: "client-services/commands/add", element: <AddEditCommand /> },
  { path: "client-services/commands/:commandId/edit", element: <AddEditCommand /> },
  { path: "client-services/network-controls/add-profile", element: <AddEditProfiles /> },
  { path: "client-services/network-controls/:profileId/edit-profile", element: <AddEditProfiles /> },
  { path: "client-services/network-controls/:profileId/add-schedule", element: <AddEditSchedule /> },
  { path: "client-services/network-controls/:profileId/edit-schedule/:scheduleId", element: <AddEditSchedule /> },
  { path: "client-services/network-controls/:profileId/*", element: <LeadToProfile /> },
  { path: "project-settings/manage-access", element: <ManageAccessPage /> },
  { path: "project-settings/surveillance-access", element: <SurveillanceAccessPage /> },
  { path: "network-settings/content-filtering", element: <ContentFilteringPage /> },
];

/** The crumbs above a schedule lead to beginnings of its address, which are no pages. */
function LeadToProfile() {
  // The path that leads here contains `:profileId`, so the empty default only satisfies the type.
  const { profileId = "" } = useParams();
  // With profile "p1", ".../p1/edit-schedule" leads to ".../p1/edit-profile". `replace` keeps the
  // dead address out of the history, where going back would redirect the user forward again.
  return <Navigate replace to={profileAddress(useLocationIds(), profileId)} />;
}

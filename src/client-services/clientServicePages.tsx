import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const ManageAccessPage = lazyScreen(() => import("./access/location/ManageAccessPage"), "ManageAccessPage");
const SurveillanceAccessPage = lazyScreen(() => import("./access/handoff/CameraAccessCard"), "SurveillanceAccessPage");

export const clientServiceLocationPages: RouteConfigEntry[] = [
  { path: "client-services/*", element: <NotBuiltYet title="Client Services" /> },
  { path: "project-settings/manage-access", element: <ManageAccessPage /> },
  { path: "project-settings/surveillance-access", element: <SurveillanceAccessPage /> },
  { path: "network-settings/content-filtering", element: <NotBuiltYet title="Content Filtering" /> },
];

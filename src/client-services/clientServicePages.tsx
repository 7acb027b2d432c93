import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";

export const clientServiceLocationPages: RouteConfigEntry[] = [
  { path: "client-services/*", element: <NotBuiltYet title="Client Services" /> },
  { path: "project-settings/manage-access", element: <NotBuiltYet title="Manage Access" /> },
  { path: "project-settings/surveillance-access", element: <NotBuiltYet title="Surveillance Access" /> },
  { path: "network-settings/content-filtering", element: <NotBuiltYet title="Content Filtering" /> },
];

import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const SmartBulbsPage = lazyScreen(() => import("./SmartBulbsPage"), "SmartBulbsPage");
const BulbGroupPage = lazyScreen(() => import("./groups/BulbGroupPage"), "BulbGroupPage");

export const lightingDevicePages: RouteConfigEntry[] = [];

export const lightingLocationPages: RouteConfigEntry[] = [
  { path: "categories/lighting/configuration/project/*", element: <SmartBulbsPage /> },
  { path: "group/:groupId/*", element: <BulbGroupPage /> },
];

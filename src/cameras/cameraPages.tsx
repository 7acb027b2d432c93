import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const EptzPage = lazyScreen(() => import("~/live-video/eptz/EptzPage"), "EptzPage");

export const cameraDevicePages: RouteConfigEntry[] = [{ path: "eptz-settings", element: <EptzPage /> }];

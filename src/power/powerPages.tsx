import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

const OutletOptionsPage = lazyScreen(() => import("./outlet-options/OutletOptionsPage"), "OutletOptionsPage");

export const powerDevicePages: RouteConfigEntry[] = [{ path: "configure-outlets", element: <OutletOptionsPage /> }];

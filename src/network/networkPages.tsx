/*
 * Route entries for the pages of a network device: port configuration, and one information page
 * that serves both LAN and WAN, told apart by portType. The port number in those paths is
 * optional, and the router's own pages end the list.
 */
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";
import { routerDevicePages } from "./routers/routerPages";

const PortConfigurationPage = lazyScreen(() => import("./port-configuration/PortConfigurationPage"), "PortConfigurationPage");
const PortInformationPage = lazyScreen(() => import("./port-information/PortInformationPage"), "PortInformationPage");

export const networkDevicePages: RouteConfigEntry[] = [
  { path: "port-configuration", element: <PortConfigurationPage /> },
  { path: "lan-port-information/:portNumber?", element: <PortInformationPage portType="lan" /> },
  { path: "wan-port-information/:portNumber?", element: <PortInformationPage portType="wan" /> },
  ...routerDevicePages,
];

export const networkLocationPages: RouteConfigEntry[] = [];

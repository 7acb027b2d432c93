/*
 * Describes the widgets for wireless networks, each with the paths it reads from and sends its
 * actions to.
 */
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";

/**
 * Reading, enabling and disabling share one path, so the body has to tell which is meant.
 */
const bandSteering = (type: string, path: string) => ({
  type,
  title: "Band Steering",
  sources: [path],
  actions: { enable: path, disable: path },
});

export const accessPointNetworkNodes: WidgetDescriptor[] = [
  {
    type: "WAP_WIRELESS_NETWORKS",
    title: "Wireless Networks",
    sources: ["/v1/wap/networkstatus"],
    actions: { set: "/v1/wap/networkconfig", delete: "/v1/wap/network" },
  },
  bandSteering("WAP_BAND_STEERING", "/v1/wap/systemconfig"),
];

export const routerNetworkNodes: WidgetDescriptor[] = [
  { type: "ADD_WIRELESS_NETWORK", title: "Add Wireless Network" },
  { type: "WIRELESS_NETWORK_SETTINGS", title: "Wireless Networks" },
  bandSteering("ROUTER_BAND_STEERING", "/v1/router/wirelesssettings"),
];

/**
 * The path differs by series; the routes in brevikNetworks.routes.ts serve both it and its /delete
 * form.
 */
export function brevikNetworksNode(path: string): WidgetDescriptor {
  return {
    type: "CONFIGURE_WIRELESS_NETWORK_BREVIK_WAP_V2",
    title: "Wireless Networks",
    sources: [path],
    actions: { set: path, delete: `${path}/delete` },
  };
}

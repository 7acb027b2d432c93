import { wifiSiteOf } from "~service/wifi/wifiSites";
import type { RenderOptions } from "./render";
import { service } from "./service";
import { openWorkspace } from "./workspace";

export const wifiPath = (locationId: string, page: string) =>
  `/customers/${service.world.locations.get(locationId)?.customerId}/${locationId}/settings/wifi-management/${page}`;

/** Wi-Fi Management of a sample location, without the shell: `openWifi("hotel", "client-list")`. */
export const openWifi = (locationId: string, page = "networks", options?: Omit<RenderOptions, "path">) =>
  openWorkspace(wifiPath(locationId, page), options);

/** The local service's record of a location's Wi-Fi. */
export const wifiAt = (locationId: string) => wifiSiteOf(service.world, locationId);

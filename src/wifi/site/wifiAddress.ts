import { type LocationIds, locationAddress } from "~/services/session/addresses";

/** An address below the Wi-Fi Management page: `wifiAddress(ids, "configuration/add")`. */
export function wifiAddress(ids: LocationIds, page = ""): string {
  return locationAddress(ids, `settings/wifi-management/${page}`);
}

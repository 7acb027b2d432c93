/*
 * Mounts the device pages on their own, under a customer's location or under the inventory.
 */
import { DeviceRoutes } from "~/device-page/DeviceRoutes";
import { openScreens } from "./screens";

export const PIER_DEVICES = "/customers/harbour/pier-7/device";

/**
 * For "switch-1/notes" the first route takes "switch-1" as `deviceId`, and its trailing star
 * leaves "notes" to `DeviceRoutes`.
 */
export const deviceScreens = [
  { path: "/customers/:customerId/:locationId/device/:deviceId/*", element: <DeviceRoutes /> },
  { path: "/inventory/device/:deviceId/*", element: <DeviceRoutes /> },
];

/** A device at Pier 7 without the shell around it: `openDevicePage("switch-1/notes")`. */
export function openDevicePage(path: string) {
  return openScreens(deviceScreens, { path: `${PIER_DEVICES}/${path}` });
}

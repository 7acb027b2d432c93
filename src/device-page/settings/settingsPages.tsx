/*
 * Maps the path segments below a device to its settings screens, each behind a dynamic `import()`
 * so that its code stays out of the bundle that holds this list.
 */
import type { RouteConfigEntry } from "~/ui/routing/GeneratedRoutes";
import { lazyScreen } from "~/ui/routing/lazyScreen";

/**
 * The second argument has to match the module's named export; being a string, it does not follow a
 * rename.
 */
const DeviceIpSettingsPage = lazyScreen(() => import("./ip/DeviceIpSettingsPage"), "DeviceIpSettingsPage");
const NetworkInterfacesPage = lazyScreen(() => import("./interfaces/NetworkInterfacesPage"), "NetworkInterfacesPage");
const DeviceNetworkKeyPage = lazyScreen(() => import("./network-key/DeviceNetworkKeyPage"), "DeviceNetworkKeyPage");
const DeviceTimeSettingsPage = lazyScreen(() => import("./time/DeviceTimeSettingsPage"), "DeviceTimeSettingsPage");
const AutoRebootSchedulePage = lazyScreen(() => import("../reboot-schedule/AutoRebootSchedulePage"), "AutoRebootSchedulePage");
const BackupRestorePage = lazyScreen(() => import("../backups/BackupRestorePage"), "BackupRestorePage");

/**
 * Link widgets name these paths in `linkTo`, as with `network-key`, so both sides must change
 * together. Two paths open the IP settings.
 */
export const settingsDevicePages: RouteConfigEntry[] = [
  { path: "ip-settings", element: <DeviceIpSettingsPage /> },
  { path: "configure-ip-settings", element: <DeviceIpSettingsPage /> },
  { path: "network-interfaces", element: <NetworkInterfacesPage /> },
  { path: "network-key", element: <DeviceNetworkKeyPage /> },
  { path: "configure-time-settings", element: <DeviceTimeSettingsPage /> },
  { path: "configure-auto-reboot-schedule", element: <AutoRebootSchedulePage /> },
  { path: "backup-restore", element: <BackupRestorePage /> },
];

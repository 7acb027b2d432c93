/*
 * Builds the plain objects that describe a device's page: tabs hold sections and widgets, and
 * widgets name the routes they read from in `sources` and write to in `actions`. The functions
 * make a new object at each call. The constants are shared by each tree that includes them, so
 * changing one at run time would change it in all those trees.
 */
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";

// What the widget trees of the `*.device.ts` files are written with.

export function tab(title: string, icon: string, widgets: WidgetDescriptor[]): WidgetDescriptor {
  // The path follows from the title: "Port Setup" would give "/port-setup". Renaming a tab
  // therefore moves it, and two tabs of one device need different titles.
  return { type: "CONTAINER_TAB", title, icon, localPath: `/${title.toLowerCase().replaceAll(" ", "-")}`, widgets };
}

/**
 * Takes its widgets as separate arguments, unlike `tab`, and has neither icon nor path.
 */
export const section = (title: string, ...widgets: WidgetDescriptor[]): WidgetDescriptor => ({ type: "CONTAINER_SECTION", title, widgets });

export const detailsTab = (...widgets: WidgetDescriptor[]) => tab("Details", "pro-speedometer", widgets);
export const configureTab = (...widgets: WidgetDescriptor[]) => tab("Configure", "cog", widgets);

/** `statusPaths` feed the card's status tiles. */
export function detailsCard(...statusPaths: string[]): WidgetDescriptor {
  // The details route stays in front: `detailsCard("/v1/wap/status")` lists /v1/devices/details
  // first and the status path second.
  return { type: "DEVICE_DETAILS", title: "Device Details", sources: ["/v1/devices/details", ...statusPaths], options: [] };
}

export const ipSettingsLink = { type: "IP_SETTINGS_LINK", title: "IP Settings" };

export const portConfigurationLink = { type: "PORT_CONFIGURATION_LINK", title: "Port Configuration" };

export const maintenance = section("Maintenance", {
  type: "FACTORY_RESET",
  title: "Factory Reset",
  actions: { set: "/v1/devices/factoryreset" },
});

/**
 * An array of two tabs, to be spread into a device's `widgets`. The notes are read from the
 * details route, not from one of their own.
 */
export const activitiesAndNotes = [
  tab("Activities", "pro-diagnostics", [
    { type: "DEVICE_ACTIVITIES_LIST", title: "Device Activities", sources: ["/v1/devices/activities"] },
  ]),
  tab("Notes", "notes", [{ type: "DEVICE_NOTES", title: "Device Notes", sources: ["/v1/devices/details"] }]),
];

export const outletOptionsLink = { type: "OUTLET_OPTIONS_LINK", title: "Outlet Options" };

export const schedules = { type: "CONFIGURE_DEVICE_SCHEDULES", title: "Schedules" };

export const autoRebootSection = section(
  "Auto-Reboot",
  { type: "AUTO_REBOOT_TOGGLE", title: "Configure Auto-Reboot" },
  { type: "CONFIGURE_HOST", title: "Configure Host" },
  { type: "CONFIGURE_OUTLET_REBOOT_SETTINGS", title: "Configure Outlet Reboot Settings" },
  { type: "CONFIGURE_TIMEOUT_SETTING", title: "Configure Time-Out Setting" },
);

/**
 * Draws on two routes, for the state of the outlets and for their configuration. Resetting all
 * outlets is one order with its own route, not a series of single resets.
 */
export const outletControls = {
  type: "OUTLET_CONTROLS",
  title: "Outlet Controls",
  sources: ["/v1/voltaro/status", "/v1/voltaro/alloutletsconfig"],
  actions: {
    outletOn: "/v1/voltaro/outleton",
    outletOff: "/v1/voltaro/outletoff",
    outletReset: "/v1/voltaro/outletreset",
    resetAllOutlets: "/v1/voltaro/resetalloutlets",
  },
};

/** Where the site's agent takes orders about a device that it has found. */
export const agentOperations = {
  canScanDevice: true,
  canPingHost: true,
  scanDeviceAction: "/v1/hub/scandevice",
  pingHostAction: "/v1/hub/pinghost",
};

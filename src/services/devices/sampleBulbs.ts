/*
 * Recognises sample devices by a marker in their id and builds the full details record for them
 * locally. The record has the same type as a real one, with its tabs and widgets, so it can stand
 * wherever a details record is expected. The group marker decides which of two variants is built.
 */
import type { DeviceDetailsRecord } from "./deviceDetails";
import type { WidgetDescriptor } from "./WidgetDescriptor";

export const isSampleBulb = (deviceId: string) => deviceId.includes("tirelle-mock");
/**
 * Neither marker contains the other, so an ordinary group id is not also taken for a single bulb.
 */
export const isSampleBulbGroup = (deviceId: string) => deviceId.includes("tirelle-group-mock");

/** The service does not know these devices, so nothing is asked about them. */
export const isSampleDevice = (deviceId: string) => isSampleBulb(deviceId) || isSampleBulbGroup(deviceId);

/**
 * Wraps widgets in a tab, which is itself a widget; this is how the record nests them.
 */
const tab = (title: string, localPath: string, icon: string, widgets: WidgetDescriptor[]) => ({
  type: "CONTAINER_TAB",
  title,
  localPath,
  icon,
  widgets,
});

/**
 * These two lists are shared by all records built here, so changing a widget of one record would
 * change it in the others.
 */
const bulbProperties = [{ type: "TIRELLE_DEVICE_PROPERTIES", title: "Device Properties", sources: ["/v1/tirelle/properties"] }];
const groupProperties = [
  { type: "TIRELLE_GROUP_DEVICE_PROPERTIES", title: "Group Properties", sources: ["/v1/tirelle-group/properties"] },
  { type: "TIRELLE_GROUP_TABLE_PROPERTIES", sources: ["/v1/tirelle-group-table/properties"] },
];

/**
 * Does not check the id: whatever lacks the group marker gets the single bulb's record. Ask
 * `isSampleDevice` first.
 */
export function sampleDeviceRecord(deviceId: string): DeviceDetailsRecord {
  // Decides the name and the property widgets; everything else is the same for both variants.
  const isGroup = isSampleBulbGroup(deviceId);
  return {
    deviceId,
    name: isGroup ? "Tirelle Bulb Group" : "Tirelle Bulb",
    brand: "Tessaly",
    class: "VELMORA",
    connected: true,
    connectionState: "STATE1",
    lanAddress: "192.168.1.190",
    hasFirmwareUpdate: false,
    firmwareUpdateStatus: "NONE",
    updateType: "NONE",
    protocols: {},
    persistData: [],
    widgets: [
      tab("Details", "/details", "pro-speedometer", [
        { type: "DEVICE_DETAILS", title: "Device Details", sources: ["/v1/devices/details"] },
        { type: "TIRELLE_SYSTEM_INFO", title: "System Info", sources: ["/v1/tirelle/status"] },
        ...(isGroup ? groupProperties : bulbProperties),
      ]),
      tab("Configure", "/configure", "cog", [
        { type: "TIRELLE_FACTORY_RESET", title: "Reset to default", sources: [], actions: { run: "/v1/tirelle/factoryreset" } },
      ]),
      tab("Activities", "/activities", "pro-diagnostics", [
        { type: "DEVICE_ACTIVITIES_LIST", title: "Device Activities", sources: ["/v1/devices/activities"] },
      ]),
      tab("Notes", "/notes", "notes", [{ type: "DEVICE_NOTES", title: "Device Notes", sources: ["/v1/devices/details"] }]),
    ],
  };
}

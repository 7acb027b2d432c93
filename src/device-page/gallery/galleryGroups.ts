/*
 * Lists the widgets of the gallery by group, as data for the gallery page, which draws the groups
 * and entries in the order they have here. An entry is an ordinary widget descriptor with two
 * additions, a record and a device id, which the page takes off again before the widget sees its
 * data. Entries that need the same additions spread a shared constant.
 */
import { ConnectionState } from "~/services/devices/ConnectionState";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import type { DeviceContextRecord } from "../DeviceContext";

/** `record` lies over the gallery's own, which holds only the connection: some widgets draw nothing without a field of theirs. */
export type GalleryEntry = WidgetDescriptor & { record?: Partial<DeviceContextRecord>; deviceId?: string };

/**
 * Spread into entries that are to be drawn as if the device had a UPS. It sets the whole record,
 * so an entry that adds a record of its own after it would lose this field.
 */
const withUps = { record: { hasUps: true } };
/**
 * The gallery page stores a status under this same id to unlock the display's widgets. With
 * another id here than there they would find no key.
 */
export const SAMPLE_DISPLAY_ID = "test-device-id";
/**
 * Joins the sample id with the UPS record, so the Solvane entries get both from one spread.
 */
const display = { deviceId: SAMPLE_DISPLAY_ID, ...withUps };

/**
 * An option as a display's widget receives it. The text shown and the value are separate: the
 * choice that reads "Standard" has the value "normal".
 */
const pictureMode = {
  description: "Select picture mode",
  settingName: "pictureMode",
  valueLabel: "Picture Mode",
  valueType: "list",
  valueMetaData: [
    { display: "Vivid", value: "vivid" },
    { display: "Standard", value: "normal" },
  ],
};

/**
 * The keys are the headings of the groups. Each type must have a module named WIDGET_ followed by
 * the type, or the gallery's test fails. Within a group the type and title together must be
 * unique, because the page builds its React keys from them; the same pair may return in another
 * group, as DORVIK_ZONE_CONFIGURATION_LINK does. Empty actions and sources are given where an
 * entry needs the field but has nothing to put in it, and a record supplies device fields such as
 * hasFaceplate.
 */
export const galleryGroups: Record<string, GalleryEntry[]> = {
  "Configuration Links": [
    { type: "WAN_SETTINGS_LINK", title: "WAN Settings" },
    { type: "ADVANCED_WAN_SETTINGS_LINK", title: "Advanced WAN Settings" },
    { type: "CHANNEL_INFORMATION", title: "Channel Information" },
    { type: "BUTTONS_CONFIGURATION", title: "Buttons Configuration" },
    { type: "ROOM_EQ_LINK", title: "Configure DSP Preset" },
    { type: "FIREWALL_SETTINGS_LINK", title: "Configure Firewall Settings" },
    { type: "CONFIGURE_HOST", title: "Configure Host" },
    { type: "LAN_SETTINGS_LINK", title: "Configure LAN Settings" },
    { type: "AURIX_SOURCE_CONFIGURATION", title: "Configure Local Input" },
    { type: "CONFIGURE_OUTLET_REBOOT_SETTINGS", title: "Configure Outlet Reboot Settings" },
    { type: "OUTLET_OPTIONS_LINK", title: "Configure Outlets" },
    { type: "PORT_FORWARDING_LINK", title: "Configure Port Forwarding Rules" },
    { type: "PORT_CONFIGURATION_LINK", title: "Port Configuration" },
    { type: "POWER_PERFORMANCE_NOTIFICATIONS", title: "Power Performance Notifications", record: { deviceId: "" } },
    { type: "CONFIGURE_TIME_SETTINGS", title: "Configure Time Settings" },
    { type: "CONFIGURE_TIMEOUT_SETTING", title: "Configure Time-Out Setting" },
    { type: "UPS_SETTINGS", title: "UPS Settings", ...withUps },
    { type: "AURIX_ZONE_CONFIGURATION", title: "Configure Audio Zones" },
    { type: "DORVIK_ZONE_CONFIGURATION_LINK", title: "Zone Configuration" },
    { type: "IP_SETTINGS_LINK" },
  ],
  Next: [
    { type: "PORT_CONFIGURATION_LINK", title: "Port Configuration (Again)" },
    { type: "PORT_CONFIGURATION_LINK", title: "Port Configuration (WAP)" },
    { type: "AURIX_MESSAGES_LINK" },
    { type: "NETWORK_PORTS_SCANNED", title: "Configure Network Ports Scanned" },
    { type: "NETWORK_VLANS_SCANNED", title: "Configure Network VLANs Scanned" },
    { type: "DORVIK_ZONE_CONFIGURATION_LINK", title: "Zone Configuration" },
    { type: "ROUTER_BAND_STEERING", title: "Band Steering", actions: {}, sources: [] },
    { type: "WAP_BAND_STEERING", title: "Band Steering WAP", actions: {}, sources: [] },
    { type: "AURIX_PRIORITY_LINK" },
  ],
  Toggles: [
    { type: "AUTO_REBOOT_TOGGLE", title: "Configure Auto-Reboot" },
    { type: "CONTENT_FILTERING", title: "Content Filtering", sources: [], record: { deviceId: "", platform: "" } },
    { type: "CAMERA_BRIDGE_DETECTION", sources: [], record: { connectionState: ConnectionState.Connected } },
    { type: "RECORDER_SETTINGS" },
    { type: "LED_BRIGHTNESS", sources: [], record: { hasFaceplate: true } },
    { type: "AUTO_REBOOT_SCHEDULE" },
    { type: "CONFIGURE_ENABLE_SAFE_VOLTAGE" },
    { type: "TELNET_CONTROL", sources: [] },
  ],
  Panels: [{ type: "QUORIN_CONFIGURE" }, { type: "WIRELESS_NETWORK_SETTINGS" }, { type: "CONFIGURE_DEVICE_SCHEDULES" }],
  Completed: [
    { type: "BACKUP_RESTORE_LINK", record: { type: "VOLTARO" } },
    { type: "AURIX_MIXES_LINK" },
    { type: "AURIX_REMOTE_LINK" },
    { type: "SPL_DATA_READ_RATE_LINK" },
  ],
  "UPS Settings": [{ type: "UPS_SETTINGS", ...withUps }],
  "Solvane Settings": [
    { type: "SOLVANE_MUTE", ...display },
    { type: "SOLVANE_PICTURE_MODE", options: [pictureMode], ...display },
  ],
};

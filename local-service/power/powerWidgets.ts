/*
 * Holds widget descriptors for the tabs of power units, so that records can share the same types
 * and titles. unitSettings is a flat array meant to be spread among other widgets, while
 * upsSettings nests its three in one group.
 */
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";

export const temperatureActions = { type: "TEMPERATURE_SENSOR_ACTIONS", title: "Temperature Sensor" };

export const unitSettings: WidgetDescriptor[] = [
  { type: "POWER_PERFORMANCE_NOTIFICATIONS", title: "Power Performance Notifications" },
  { type: "CONFIGURE_ENABLE_SAFE_VOLTAGE", title: "Safe Voltage" },
  { type: "TELNET_CONTROL", title: "Telnet Control" },
  { type: "FACEPLATE_LED_DIMMING", title: "Faceplate LED Dimming" },
];

export const upsSettings = {
  type: "UPS_SETTINGS_GROUP",
  title: "UPS Settings",
  widgets: [
    { type: "UPS_SETTINGS", title: "UPS Settings" },
    { type: "UPS_PRIORITY", title: "Outlet UPS Priority Settings" },
    { type: "UPS_VOLTAGE_RANGE", title: "Voltage Range" },
  ],
};

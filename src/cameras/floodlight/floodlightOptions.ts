/** The first is shown for a record without a mode. */
export const LIGHT_SCHEDULE_OPTIONS = [
  { value: "off", label: "Off" },
  { value: "on", label: "Always On" },
  { value: "schedule", label: "Schedule" },
];

export const BRIGHTNESS_RANGE = { min: 0, max: 100 };

/** Kelvin. */
export const TEMPERATURE_RANGE = { min: 2700, max: 6500 };

export const OPEN_NETWORK = "none";

export const SECURITY_MODES = [
  { value: "wpa-psk", label: "WPA-PSK" },
  { value: "wpa2-psk", label: "WPA2-PSK" },
  { value: OPEN_NETWORK, label: "Open" },
];

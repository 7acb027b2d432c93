/**
 * Picks a device's icon name by rules in a fixed order, with this table as the last step. Types
 * are matched exactly, and one that is not listed gets the same icon as a discovered device.
 */
const iconNamesByType = new Map([
  ["SWITCH", "network-switch"],
  ["ROUTER", "network-router"],
  ["ROUTER_HUB", "network-router"],
  ["CASTLINE", "media-castline"],
  ["MATRIX", "media-castline"],
  ["WAP", "network-wap"],
  ["VOLTARO", "power-device"],
  ["CAMERA", "surv-ip-camera"],
  ["DOORBELL", "surv-doorbell"],
  ["NVR", "surv-nvr-dvr"],
  ["DVR", "surv-nvr-dvr"],
  ["URC", "logo-urc"],
  ["AMPLIFIER", "media-amplifier"],
  ["HUB", "network-hub"],
  ["TELEVISION", "media-solvane"],
  ["FENNIC CONTROLS", "control-fennic"],
  ["KEYSTEAD", "control"],
  ["LUTRON_BRIDGE", "lighting-lutron-bridge"],
  ["AUDIO TRANSMITTER", "audio"],
  ["AUDIO RECEIVER", "speakers"],
  ["VIDEO TRANSMITTER", "video"],
  ["VIDEO RECEIVER", "television"],
]);

export function getDeviceIconName(type = "", brand = "", hasZintraData = false, deviceClass = "", hasUps = false): string {
  // Comes first so that a discovered switch does not get the switch icon.
  if (deviceClass === "DISCOVERED") return hasZintraData ? "network-hubfound-plus" : "network-hubfound";
  // The brand outranks the type and the UPS flag.
  if (brand === "Sorvent") return "media-sorvent";
  if (type === "VOLTARO" && hasUps) return "power-device-ups";
  return iconNamesByType.get(type) ?? "network-hubfound";
}

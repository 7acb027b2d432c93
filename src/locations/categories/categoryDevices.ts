import { createSelector, weakMapMemoize } from "@reduxjs/toolkit";
import { agentDeviceTypes } from "~/services/devices/agentDeviceTypes";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { selectDeviceItems } from "~/services/devices/useLocationDevices";
import type { DevicesQuery } from "~/services/slices/devices.slice";
import { countDevices } from "../health/deviceCounts";

export type LocationCategoryId = "overview" | "control-automation" | "zigbee" | DeviceCategory;
export type DeviceCategory = keyof typeof isCategoryDevice;

type Device = Pick<DeviceListItem, "type" | "class">;

const isDiscovered = (device: Device) => device.class === "DISCOVERED";

/** The type of a discovered device is only the scan's guess, so it places the device nowhere else. */
const isOfType = (types: string[]) => (device: Device) => types.includes(device.type) && !isDiscovered(device);

const avOverIpTypes = [
  "CASTLINE",
  "MATRIX",
  "AUDIO TRANSMITTER",
  "AUDIO RECEIVER",
  "VIDEO TRANSMITTER",
  "VIDEO RECEIVER",
  "VIDEO TRANSCEIVER",
];

/** A device can be in two categories, as a router with an agent is, or in none. */
export const isCategoryDevice = {
  discovered: isDiscovered,
  entertainment: isOfType(["ORRIN", "AMPLIFIER", "AUDIO", "TELEVISION", "PROJECTOR", "STREAMER", ...avOverIpTypes]),
  lighting: isOfType(["LUTRON_BRIDGE"]),
  networking: isOfType(["ROUTER", "ROUTER_HUB", "SWITCH", "WAP"]),
  power: isOfType(["VOLTARO", "FACEPLATE"]),
  "remote-management": isOfType(agentDeviceTypes),
  surveillance: isOfType(["CAMERA", "CAMERA_BRIDGE", "DOORBELL", "NVR", "DVR"]),
};

/** For `useSelector`, with the record of `useLocationDevicesQueryArgs`. It asks the service nothing. */
export const selectCategory = weakMapMemoize((category: DeviceCategory, query: DevicesQuery) =>
  createSelector(selectDeviceItems(query), (all = []) => {
    const devices = all.filter(isCategoryDevice[category]);
    return { devices, counts: countDevices(devices) };
  }),
);

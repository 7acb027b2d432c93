/*
 * Supplies the ways to group a device list, chosen by the page's path. `/categories/power` and
 * addresses below it get the additional grouping, `/categories/powerful` does not.
 */
import { healthOf } from "~/locations/health/deviceCounts";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { GroupByOption } from "~/ui/grid/DataGridProps";

/**
 * Each grouping path ends in the device id, so that two devices in the same room or of the same
 * brand stay separate rows.
 */
const standardOptions: GroupByOption<DeviceListItem>[] = [
  { id: "none", label: "All Devices" },
  { id: "room", label: "Room", model: ["roomName", "deviceId"] },
  { id: "health", label: "Health", modelGetter: (device) => [healthOf(device), device.deviceId] },
  { id: "brand", label: "Manufacturer", model: ["brand", "deviceId"] },
];

const withModelAndFirmware: GroupByOption<DeviceListItem>[] = [
  ...standardOptions,
  { id: "model-fw", label: "Model & Firmware", modelGetter: ({ model, firmware, deviceId }) => [[model, firmware].join(" - "), deviceId] },
];

/** Power units and network devices take templates, which fit one model on one firmware. */
export const viewByOptions = (path: string) =>
  /\/categories\/(power|networking)(\/|$)/.test(path) ? withModelAndFirmware : standardOptions;

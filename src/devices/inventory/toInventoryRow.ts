import type { DeviceListItem } from "~/services/devices/DeviceListItem";

/** Three fields come under either of two names. A row has both: the inventory's for its columns, the other for the shared cells. */
export function toInventoryRow(device: DeviceListItem): DeviceListItem {
  const name = device.deviceName ?? device.name;
  const brand = device.brandName ?? device.brand;
  const lanAddress = device.ipAddress ?? device.lanAddress;
  return { ...device, name, brand, lanAddress, deviceName: name, brandName: brand, ipAddress: lanAddress };
}

/*
 * Binds `storedRecord` to the device details endpoint for one `deviceId`.
 */
import { devicesApi } from "~/services/slices/devices.slice";
import { storedRecord } from "~/services/storedRecord";

export const storedDeviceDetails = (deviceId: string) => storedRecord(devicesApi.endpoints.getDevicesDetailsV1, { deviceId });

import { devicesDetailsV1Api } from "~/services/slices/devicesDetailsV1.slice";
import { storedRecord } from "~/services/storedRecord";

export const storedDeviceDetails = (deviceId: string) => storedRecord(devicesDetailsV1Api.endpoints.getDevicesDetailsV1, { deviceId });

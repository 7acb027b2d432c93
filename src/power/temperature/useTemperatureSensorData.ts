import { useDevice } from "~/device-page/DeviceContext";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { useGetVoltaroTempsensorV1Query } from "./temperature.slice";
import type { TemperatureSensorConfig } from "./temperatureSensor";

const NO_SENSORS: TemperatureSensorConfig = {};

/** A power unit's sensor record, of the open device unless another is named. Empty until it has been read. */
export function useTemperatureSensorData({ optionalDeviceId = "", skip = false } = {}) {
  const openDevice = useDevice();
  const deviceId = optionalDeviceId || openDevice.deviceId;
  const read = useGetVoltaroTempsensorV1Query({ deviceId }, { ...devicePolling, skip: skip || !deviceId });
  return { read, dataForWidget: read.currentData ?? NO_SENSORS, isLoadingSensorData: read.isLoading };
}

import { useDevice } from "~/device-page/DeviceContext";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { api } from "~/services/api";
import { get } from "~/services/requests";

/** Readings are tenths of a degree Celsius; -200 means that the sensor is disconnected. */
export type TemperatureSensorConfig = Partial<
  Record<`sensor${1 | 2}`, number> &
    Record<`nameSensor${1 | 2}`, string> &
    Record<`sensor${1 | 2}Connected`, boolean> & { displayUnits: "C" | "F"; uuid: string }
>;

const voltaroTempsensorV1Api = api.enhanceEndpoints({ addTagTypes: ["voltaroTempsensorV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getVoltaroTempsensorV1: build.query<TemperatureSensorConfig, { deviceId: string }>({
      query: get("v1/voltaro/tempsensor"),
      providesTags: ["voltaroTempsensorV1"],
    }),
  }),
});

const NO_SENSORS: TemperatureSensorConfig = {};

/** A power unit's sensor record, of the open device unless another is named. Empty until it has been read. */
export function useTemperatureSensorData({ optionalDeviceId = "", skip = false } = {}) {
  const openDevice = useDevice();
  const deviceId = optionalDeviceId || openDevice.deviceId;
  const read = voltaroTempsensorV1Api.useGetVoltaroTempsensorV1Query({ deviceId }, { ...devicePolling, skip: skip || !deviceId });
  return { dataForWidget: read.currentData ?? NO_SENSORS, isLoadingSensorData: read.isLoading };
}

import { api } from "../api";
import type { DeviceDetailsRecord } from "../devices/deviceDetails";
import { isSampleDevice, sampleDeviceRecord } from "../devices/sampleBulbs";
import { get } from "../requests";

const readDetails = get("v1/devices/details");

export const devicesDetailsV1Api = api.enhanceEndpoints({ addTagTypes: ["devicesDetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getDevicesDetailsV1: build.query<DeviceDetailsRecord, { deviceId: string }>({
      async queryFn({ deviceId }, _context, _options, send) {
        if (isSampleDevice(deviceId)) return { data: sampleDeviceRecord(deviceId) };
        const { data, error } = await send(readDetails({ deviceId }));
        return error ? { error } : { data: data as DeviceDetailsRecord };
      },
      providesTags: ["devicesDetailsV1"],
    }),
  }),
});

export const { useGetDevicesDetailsV1Query } = devicesDetailsV1Api;

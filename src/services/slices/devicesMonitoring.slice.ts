import { api } from "../api";
import { put } from "../requests";

const switchOne = put("v1/devices/notifications");

export const devicesMonitoringApi = api.enhanceEndpoints({ addTagTypes: ["devicesV1", "devicesDetailsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    /** Fails when any device refuses; the others are switched all the same. */
    setDeviceMonitoring: build.mutation<null, { ids: string[]; enable: boolean }>({
      async queryFn({ ids, enable }, _context, _options, send) {
        const answers = await Promise.all(ids.map((deviceId) => send(switchOne({ deviceId, enable }))));
        const error = answers.find((answer) => answer.error)?.error;
        return error ? { error } : { data: null };
      },
      invalidatesTags: ["devicesV1", "devicesDetailsV1"],
    }),
  }),
});

export const { useSetDeviceMonitoringMutation: useSetDeviceMonitoring } = devicesMonitoringApi;

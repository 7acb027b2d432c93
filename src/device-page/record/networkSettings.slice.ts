/*
 * Adds one mutation to the shared `api` that puts a device's network settings, with its `deviceId`
 * in the same argument, and exports the generated hook under a shorter name.
 */
import { api } from "~/services/api";
import { DeviceApiPath } from "~/services/devices/DeviceApiPath";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { NetworkSettings } from "./networkReads";

export const { usePutDevicesNetworksettingsV2Mutation: useUpdateNetworkSettingsMutation } = api.injectEndpoints({
  endpoints: (build) => ({
    /** After a success, hand the same settings to the device context's `updateNetworkSettings`. */
    putDevicesNetworksettingsV2: build.mutation<ServiceAnswer, NetworkSettings & { deviceId: string }>({
      query: put(DeviceApiPath.NetworkSettings),
    }),
  }),
});

/*
 * Adds a query for a camera's recorder connection and a mutation for a managed access point's
 * settings to the shared api. A successful mutation also lays the written values over the cached
 * interface answers, because the controller reports them late.
 */
import type { NetworkInterface } from "~/device-page/record/networkReads";
import { api } from "~/services/api";
import { patchOne, patchOnSuccess, reportedLate } from "~/services/cachePatches";
import { get, put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { storedRecord } from "~/services/storedRecord";
import { GROUP_REPORT, managedControllerApi } from "~/wifi/controller/managedController.slice";

/** `deviceId` is the controller's; an interface's `id` is its access point's in the controller's list. */
type ManagedApSettings = { deviceId: string; deviceName: string; webPagePort?: number; interfaces: (NetworkInterface & { id?: string })[] };

const ipSettingsApi = api.enhanceEndpoints({ addTagTypes: ["orbNetworksettingsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getCameraNvrConnection: build.query<{ nvrConnected?: boolean }, { deviceId: string }>({ query: get("v1/oculin/nvrconnection") }),
    updateManagedApNetworkSettings: build.mutation<ServiceAnswer, ManagedApSettings>({
      query: put("v1/orb/networksettings"),
      onQueryStarted({ deviceId, interfaces }, mutation) {
        const { getControllerInterfaces } = managedControllerApi.endpoints;
        // The `id` is dropped here, so it is sent to the service but not written into the cached
        // interface. Each patch aims at the answer cached for the controller and that MAC address
        // together.
        const patches = interfaces.map(({ id: _id, macAddress = "", ...written }) =>
          patchOne(getControllerInterfaces, { deviceId, macAddress }, (answer) => {
            // If the cached answer has no such interface, the values land in a throwaway object
            // and the cache stays as it was.
            Object.assign(answer.interfaces?.find((entry) => entry.macAddress === macAddress) ?? {}, written);
          }),
        );
        patchOnSuccess(mutation, ...patches.map((patch) => reportedLate(patch, GROUP_REPORT)));
      },
      invalidatesTags: ["orbNetworksettingsV1"],
    }),
  }),
});

export const useUpdateManagedApNetworkSettings = ipSettingsApi.useUpdateManagedApNetworkSettingsMutation;

export const storedNvrConnection = (deviceId: string) => storedRecord(ipSettingsApi.endpoints.getCameraNvrConnection, { deviceId });

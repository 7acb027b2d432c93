/*
 * Changes devices, one at a time or in bulk: name and notes, monitoring, transfer, unclaiming and
 * firmware updates. Some changes to a single device also patch the cache, while the bulk ones rely
 * on invalidated tags alone. Which tags a mutation names depends on how far the change reaches,
 * from the details of the device to the lists of locations and customers.
 */
import { api } from "../api";
import { optimistically, patchOnSuccess } from "../cachePatches";
import { FirmwareUpdateStatus } from "../devices/deviceDetails";
import { devicePlaceTags, dropDevice, patchDevice } from "../devices/devicePatches";
import { del, post, put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

// Only monitored devices count as offline or limited at their location and customer.
const changedByMonitoring = ["devicesV1", "devicesDetailsV1", "locationsV3", "locationsMorelocationsV1", "customersV2"] as const;

/**
 * A transfer changes where the device is listed as well as its own details.
 */
const changedByTransfer = [...devicePlaceTags, "devicesDetailsV1"] as const;

/** The request succeeds even when some devices refuse. */
export type UnclaimAnswer = ServiceAnswer & { numFailed?: number; errors?: { deviceId?: string; errors?: string[] }[] };

// A device that leaves may be the location's controller.
const changedByDeparture = [...devicePlaceTags, "devicesDetailsV1", "automationControllersV1", "accountsAutomationV2"] as const;

/**
 * enhanceEndpoints skips tag types it already has, so the overlap of the two lists does no harm.
 * changedByTransfer need not be added, as changedByDeparture contains all of its tags.
 */
export const deviceChangesApi = api.enhanceEndpoints({ addTagTypes: [...changedByMonitoring, ...changedByDeparture] }).injectEndpoints({
  endpoints: (build) => ({
    putDevicesV1: build.mutation<ServiceAnswer, { deviceId: string; name?: string; notes?: string }>({
      query: put("v1/devices"),
      invalidatesTags: ["devicesDetailsV1"],
      // The rest pattern keeps deviceId out of the patch: of deviceId "a" and name "Hall" only the
      // name remains, and notes that were not given are not among the fields to overwrite.
      onQueryStarted: ({ deviceId, ...fields }, mutation) => optimistically(mutation, ...patchDevice(deviceId, fields)),
    }),
    putDevicesNotificationsV1: build.mutation<ServiceAnswer, { deviceId: string; enable: boolean }>({
      query: put("v1/devices/notifications"),
      invalidatesTags: ["devicesDetailsV1"],
      // The request calls the field `enable`, the cached device `hasNotificationsEnabled`, so the
      // value is renamed for the patch.
      onQueryStarted: ({ deviceId, enable }, mutation) =>
        optimistically(mutation, ...patchDevice(deviceId, { hasNotificationsEnabled: enable })),
    }),
    setDeviceMonitoring: build.mutation<ServiceAnswer, { ids: string[]; enable: boolean }>({
      query: put("v2/devices/notifications"),
      invalidatesTags: changedByMonitoring,
    }),
    /** Without `locationId` the device goes to the inventory. */
    postDevicesTransferV1: build.mutation<ServiceAnswer, { deviceId: string; locationId?: string }>({
      query: post("v1/devices/transfer"),
      // RTK Query applies a plain list of tags after a failed request too. The function returns
      // none in that case, so a refused transfer has nothing read again.
      invalidatesTags: (_answer, failure) => (failure ? [] : changedByTransfer),
      // The device is dropped whether it goes to another location or to the inventory; the lists
      // that are read again on success show it in its new place.
      onQueryStarted: ({ deviceId }, mutation) => optimistically(mutation, dropDevice(deviceId)),
    }),
    postDevicesFirmwareupdateV1: build.mutation<ServiceAnswer, { deviceId: string; url: string }>({
      query: post("v1/devices/firmwareupdate"),
      invalidatesTags: ["devicesDetailsV1", "devicesV1"],
      // Else the page to which this leads would offer the update once more.
      onQueryStarted: ({ deviceId }, mutation) =>
        patchOnSuccess(mutation, ...patchDevice(deviceId, { firmwareUpdateStatus: FirmwareUpdateStatus.Waiting })),
    }),
    deleteDevicesFirmwareupdateV1: build.mutation<ServiceAnswer, { deviceId: string }>({
      query: del("v1/devices/firmwareupdate"),
      invalidatesTags: ["devicesDetailsV1", "devicesV1"],
    }),
    unclaimDevices: build.mutation<UnclaimAnswer, { ids: string[] }>({
      query: post("v2/devices/unclaim"),
      invalidatesTags: changedByDeparture,
    }),
    /** Without a location, to the inventory. */
    transferDevices: build.mutation<ServiceAnswer, { deviceIds: string[]; locationId?: string }>({
      query: post("v2/devices/transfer"),
      invalidatesTags: changedByDeparture,
    }),
    /** The service chooses each device's own package. */
    queueFirmwareUpdates: build.mutation<ServiceAnswer, { deviceIds: string[] }>({
      query: post("v2/devices/firmwareupdate"),
      invalidatesTags: ["devicesV1", "devicesDetailsV1"],
    }),
  }),
});

export const {
  usePutDevicesV1Mutation,
  usePutDevicesNotificationsV1Mutation,
  useSetDeviceMonitoringMutation: useSetDeviceMonitoring,
  usePostDevicesTransferV1Mutation,
  usePostDevicesFirmwareupdateV1Mutation,
  useDeleteDevicesFirmwareupdateV1Mutation,
  useUnclaimDevicesMutation,
  useTransferDevicesMutation,
  useQueueFirmwareUpdatesMutation,
} = deviceChangesApi;

import { api } from "../api";
import { devicePlaceTags } from "../devices/devicePatches";
import { post } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

/** The request succeeds even when some devices refuse. */
export type UnclaimAnswer = ServiceAnswer & { numFailed?: number; errors?: { errors?: string[] }[] };

// A device that leaves may be the location's controller.
const PLACE_TAGS = [...devicePlaceTags, "devicesDetailsV1", "automationControllersV1", "accountsAutomationV2"] as const;

const devicesBulkV2Api = api.enhanceEndpoints({ addTagTypes: PLACE_TAGS }).injectEndpoints({
  endpoints: (build) => ({
    unclaimDevices: build.mutation<UnclaimAnswer, { ids: string[] }>({ query: post("v2/devices/unclaim"), invalidatesTags: PLACE_TAGS }),
    /** Without a location, to the inventory. */
    transferDevices: build.mutation<ServiceAnswer, { deviceIds: string[]; locationId?: string }>({
      query: post("v2/devices/transfer"),
      invalidatesTags: PLACE_TAGS,
    }),
    /** The service chooses each device's own package. */
    queueFirmwareUpdates: build.mutation<ServiceAnswer, { deviceIds: string[] }>({
      query: post("v2/devices/firmwareupdate"),
      invalidatesTags: ["devicesV1", "devicesDetailsV1"],
    }),
  }),
});

export const { useUnclaimDevicesMutation, useTransferDevicesMutation, useQueueFirmwareUpdatesMutation } = devicesBulkV2Api;

/*
 * Adds the requests for handing cameras over and for asking for access to them to the shared API.
 * A handoff invalidates the location header, so components showing it load the new state without
 * being told.
 */
import { api } from "~/services/api";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { locationHeaderApi } from "~/services/slices/locationHeader.slice";
import { storedRecord } from "~/services/storedRecord";

export const cameraAccessApi = api
  .enhanceEndpoints({ addTagTypes: ["oculinHandoffV1", "locationsMorelocationsV1", "locationsHeaderV1"] })
  .injectEndpoints({
    // `handoffStartDate` may be left out: the handoff dialog in the locations table sends the
    // `locationId` alone, while ending an access sends the present time.
    endpoints: (build) => ({
      putOculinHandoffV1: build.mutation<ServiceAnswer, { locationId: string; handoffStartDate?: string }>({
        query: put("v1/oculin/handoff"),
        invalidatesTags: ["oculinHandoffV1", "locationsMorelocationsV1", "locationsHeaderV1"],
      }),
      /** Only sends the customer a letter: nothing changes until they grant the access. */
      requestCameraAccess: build.mutation<ServiceAnswer, { locationId: string; duration: string }>({
        query: put("v1/oculin/reversehandoff"),
      }),
    }),
  });

export const { usePutOculinHandoffV1Mutation, useRequestCameraAccessMutation } = cameraAccessApi;

/**
 * Works outside a component, so event handlers can await it. It rejects when the header can't be
 * read and leaves the fallback to the caller.
 */
export async function areCamerasHandedOver(locationId: string): Promise<boolean> {
  const { surveillance } = await storedRecord(locationHeaderApi.endpoints.getLocationsHeaderV1, { locationId }).read();
  return Boolean(surveillance?.isHandoffComplete);
}

import { api } from "~/services/api";
import { put } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

export const cameraAccessApi = api
  .enhanceEndpoints({ addTagTypes: ["oculinHandoffV1", "locationsMorelocationsV1", "locationsHeaderV1"] })
  .injectEndpoints({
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

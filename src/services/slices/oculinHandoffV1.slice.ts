/*
 * Sends the handoff of a location, with or without a start date. The customer's locations and the
 * location header are then stale and are read again where they are in use.
 */
import { api } from "../api";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";

export const oculinHandoffV1Api = api
  .enhanceEndpoints({ addTagTypes: ["oculinHandoffV1", "locationsMorelocationsV1", "locationsHeaderV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      putOculinHandoffV1: build.mutation<ServiceAnswer, { locationId: string; handoffStartDate?: string }>({
        query: put("v1/oculin/handoff"),
        invalidatesTags: ["oculinHandoffV1", "locationsMorelocationsV1", "locationsHeaderV1"],
      }),
    }),
  });

export const { usePutOculinHandoffV1Mutation } = oculinHandoffV1Api;

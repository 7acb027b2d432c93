/*
 * Adds the mutation that turns one outlet on to the shared `api` and exports its hook. Success
 * invalidates the status alone; a failure also invalidates the outlet configuration, so mounted
 * queries with those tags fetch again.
 */
import { api } from "~/services/api";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import type { OutletCommand } from "./outlet";

const voltaroOutletonV1Api = api.enhanceEndpoints({ addTagTypes: ["voltaroStatusV1", "voltaroAlloutletsconfigV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postVoltaroOutletonV1: build.mutation<ServiceAnswer, OutletCommand>({
      query: post("v1/voltaro/outleton"),
      // A refusal may mean that the mode of the outlet has changed.
      invalidatesTags: (_answer, failure) => (failure ? ["voltaroStatusV1", "voltaroAlloutletsconfigV1"] : ["voltaroStatusV1"]),
    }),
  }),
});

export const { usePostVoltaroOutletonV1Mutation } = voltaroOutletonV1Api;

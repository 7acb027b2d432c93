/*
 * Adds the mutation that resets one outlet to the shared `api` and exports its hook. The status is
 * refreshed twice: by tag once the request settles, and through `refreshLater`.
 */
import { api } from "~/services/api";
import { refreshLater } from "~/services/cachePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { type OutletCommand, RESET_RETURN_MS } from "./outlet";

const voltaroOutletresetV1Api = api.enhanceEndpoints({ addTagTypes: ["voltaroStatusV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postVoltaroOutletresetV1: build.mutation<ServiceAnswer, OutletCommand>({
      query: post("v1/voltaro/outletreset"),
      invalidatesTags: ["voltaroStatusV1"],
      // The invalidation above happens too early to show an outlet that needs time to come back,
      // hence the second refresh with `RESET_RETURN_MS`.
      onQueryStarted: (_command, mutation) => refreshLater(mutation, ["voltaroStatusV1"], RESET_RETURN_MS),
    }),
  }),
});

export const { usePostVoltaroOutletresetV1Mutation } = voltaroOutletresetV1Api;

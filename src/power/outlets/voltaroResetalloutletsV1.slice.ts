/*
 * Adds the mutation that resets a unit's outlets together, which needs the `deviceId` and no
 * outlet number, and exports its hook.
 */
import { api } from "~/services/api";
import { refreshLater } from "~/services/cachePatches";
import { post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";
import { RESET_RETURN_MS } from "./outlet";

const voltaroResetalloutletsV1Api = api.enhanceEndpoints({ addTagTypes: ["voltaroStatusV1"] }).injectEndpoints({
  endpoints: (build) => ({
    postVoltaroResetalloutletsV1: build.mutation<ServiceAnswer, { deviceId: string }>({
      query: post("v1/voltaro/resetalloutlets"),
      invalidatesTags: ["voltaroStatusV1"],
      // Uses the same delay as the reset of a single outlet, so both commands follow up their
      // first status refresh after the same wait.
      onQueryStarted: (_command, mutation) => refreshLater(mutation, ["voltaroStatusV1"], RESET_RETURN_MS),
    }),
  }),
});

export const { usePostVoltaroResetalloutletsV1Mutation } = voltaroResetalloutletsV1Api;

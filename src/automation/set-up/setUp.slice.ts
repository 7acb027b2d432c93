import { api } from "~/services/api";
import { getList, post } from "~/services/requests";
import type { ServiceAnswer } from "~/services/serviceAnswer";

const changedByFix = ["accountsAutomationFixprojectV1", "devicesDetailsV1", "devicesV1", "locationsRoomsV1"] as const;

export const { usePostAccountsAutomationFixprojectV1Mutation, useLazyGetKeysteadItemsV1Query } = api
  .enhanceEndpoints({ addTagTypes: changedByFix })
  .injectEndpoints({
    endpoints: (build) => ({
      /** Repairs what an earlier project has left in the location's account. */
      postAccountsAutomationFixprojectV1: build.mutation<ServiceAnswer, { locationId: string }>({
        query: post("v1/accounts/automation/fixproject"),
        invalidatesTags: changedByFix,
      }),
      /** The entries of a controller's project; `query` is a filter in JSON. */
      getKeysteadItemsV1: build.query<{ items: { id: number }[] }, { deviceId: string; query: string; fields: string }>({
        query: getList("v1/keystead/items"),
      }),
    }),
  });

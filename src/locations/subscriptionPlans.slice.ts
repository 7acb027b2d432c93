/*
 * Adds to the shared `api` a query that takes a `locationId` and answers with the location's plans
 * under `items`. Its tag lets a mutation that invalidates the same tag cause a new read.
 */
import { api } from "~/services/api";
import { getList } from "~/services/requests";

export type LocationSubscriptionPlan = { name: string; expirationDate: string };

export const subscriptionPlansApi = api
  .enhanceEndpoints({ addTagTypes: ["systemsubscriptionsSubscriptionPlanLocationIdV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getSystemsubscriptionsSubscriptionPlanLocationIdV1: build.query<{ items: LocationSubscriptionPlan[] }, { locationId: string }>({
        query: getList("v1/systemsubscriptions/subscriptionPlan/{locationId}"),
        providesTags: ["systemsubscriptionsSubscriptionPlanLocationIdV1"],
      }),
    }),
  });

/*
 * Reads the names and expiry dates of a location's subscription plans. The path's placeholder and
 * the argument's field share the name `locationId`; no hook is exported, only the api with its
 * endpoint.
 */
import { api } from "../api";
import { getList } from "../requests";

export type LocationSubscriptionPlan = { name: string; expirationDate: string };

export const systemsubscriptionsSubscriptionPlanLocationIdV1Api = api
  .enhanceEndpoints({ addTagTypes: ["systemsubscriptionsSubscriptionPlanLocationIdV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getSystemsubscriptionsSubscriptionPlanLocationIdV1: build.query<{ items: LocationSubscriptionPlan[] }, { locationId: string }>({
        query: getList("v1/systemsubscriptions/subscriptionPlan/{locationId}"),
        providesTags: ["systemsubscriptionsSubscriptionPlanLocationIdV1"],
      }),
    }),
  });

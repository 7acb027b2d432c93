/*
 * Reads the subscriptions of a location's systems. Canceled and deleted ones are marked by flags
 * on the entry, so a reader who wants neither has to check both.
 */
import { api } from "../api";
import { get } from "../requests";

export type SystemSubscription = { subscriptionType: { name: string }; expirationDate: string; canceled: boolean; deleted: boolean };

export const systemsubscriptionsV1Api = api.enhanceEndpoints({ addTagTypes: ["systemsubscriptionsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSystemsubscriptionsV1: build.query<{ systemSubscriptions: SystemSubscription[] }, { locationId: string }>({
      query: get("v1/systemsubscriptions"),
      providesTags: ["systemsubscriptionsV1"],
    }),
  }),
});

export const { useGetSystemsubscriptionsV1Query } = systemsubscriptionsV1Api;

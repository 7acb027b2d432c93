/*
 * Reads the subscription plans on offer for a `dCode`, with one cache entry for each code. The two
 * flags beside the list are optional, so a reader has to tell a missing flag from one that is
 * false.
 */
import { api } from "../api";
import { get } from "../requests";

export type SubscriptionPlan = {
  id: string;
  sku: string;
  name: string;
  description: string;
  active: boolean;
  autoRenew: boolean;
  minimumCertificationLevel: number;
  price: number;
  capabilities?: unknown;
};

export type SubscriptionOffer = { subscriptions: SubscriptionPlan[]; isDomestic?: boolean; connectEnabled?: boolean };

export const subscriptionsV1Api = api.enhanceEndpoints({ addTagTypes: ["subscriptionsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    getSubscriptionsV1: build.query<SubscriptionOffer, { dCode: string }>({
      query: get("v1/subscriptions"),
      providesTags: ["subscriptionsV1"],
    }),
  }),
});

export const { useGetSubscriptionsV1Query } = subscriptionsV1Api;

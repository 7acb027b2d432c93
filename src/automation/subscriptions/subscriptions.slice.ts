/*
 * Adds three reads to the shared api: the plans on offer, the subscriptions of a location and its
 * older licences. Each provides a tag of its own, so a change that invalidates one tag leaves the
 * other two reads alone.
 */
import { api } from "~/services/api";
import { get } from "~/services/requests";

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

/**
 * `subscriptionType` may be missing, and the row then gets an empty name. `expirationDate` is
 * always a string, with a special date for "no end", so test it with `isUnsetDate` before
 * comparing.
 */
export type SystemSubscription = { subscriptionType?: { name: string }; expirationDate: string; canceled: boolean; deleted: boolean };

export type LegacyLicense = { name: string; expiresDate: string };

/**
 * The tag types are added first, since the endpoints injected after them may name only tags that
 * the api knows.
 */
export const subscriptionsApi = api
  .enhanceEndpoints({ addTagTypes: ["subscriptionsV1", "systemsubscriptionsV1", "locationsLocationIdLegacySubscriptionsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getSubscriptionsV1: build.query<SubscriptionOffer, { dCode: string }>({
        query: get("v1/subscriptions"),
        providesTags: ["subscriptionsV1"],
      }),
      getSystemsubscriptionsV1: build.query<{ systemSubscriptions: SystemSubscription[] }, { locationId: string }>({
        query: get("v1/systemsubscriptions"),
        providesTags: ["systemsubscriptionsV1"],
      }),
      getLocationsLocationIdLegacySubscriptionsV1: build.query<{ licenses: LegacyLicense[] }, { locationId: string }>({
        query: get("v1/locations/{locationId}/legacy-subscriptions"),
        providesTags: ["locationsLocationIdLegacySubscriptionsV1"],
      }),
    }),
  });

export const { useGetSubscriptionsV1Query, useGetSystemsubscriptionsV1Query, useGetLocationsLocationIdLegacySubscriptionsV1Query } =
  subscriptionsApi;

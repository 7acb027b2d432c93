/*
 * Switches a customer's notifications on or off and writes the new value into the cached customer
 * lists. The mutation invalidates customersNotificationsV1 alone, not customersV2, so it is the
 * patch that carries the value into the lists.
 */
import { api } from "../api";
import { optimistically, patchAll } from "../cachePatches";
import { put } from "../requests";
import type { ServiceAnswer } from "../serviceAnswer";
import { customersV2Api } from "./customersV2.slice";

export const customersNotificationsV1Api = api.enhanceEndpoints({ addTagTypes: ["customersNotificationsV1"] }).injectEndpoints({
  endpoints: (build) => ({
    putCustomersNotificationsV1: build.mutation<ServiceAnswer, { customerId: string; enable: boolean }>({
      query: put("v1/customers/notifications"),
      invalidatesTags: ["customersNotificationsV1"],
      onQueryStarted: ({ customerId, enable }, mutation) =>
        optimistically(
          mutation,
          patchAll(customersV2Api.endpoints.getCustomersV2, ({ items }) => {
            // The customer may be absent from a given cached list, which then stays unchanged.
            const customer = items.find((item) => item.customerId === customerId);
            if (customer) customer.hasNotificationsEnabled = enable;
          }),
        ),
    }),
  }),
});

export const { usePutCustomersNotificationsV1Mutation } = customersNotificationsV1Api;

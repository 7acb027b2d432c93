/*
 * Lists customers and creates, changes and deletes them. Each list passes through
 * withLocationLists before it is cached, so readers and patches see its result, not the raw
 * answer. Creating, changing and deleting invalidate the lists and have them read again; the
 * notification switch patches the cached lists in place instead.
 */
import { api } from "../api";
import { optimistically, patchAll } from "../cachePatches";
import { delByQuery, getList, post, put } from "../requests";
import type { ListQuery, PagedResult, ServiceAnswer } from "../serviceAnswer";
import { type Customer, withLocationLists } from "./Customer";
import type { LocationFields } from "./Location";

/** `loclimit`: how many locations each customer lists; five when absent, all with 0. */
export type CustomerQuery = ListQuery & { loclimit?: number };

export type CustomerContact = Required<Pick<Customer, "firstName" | "lastName" | "businessName" | "displayAs" | "email" | "phone">>;
/**
 * A customer is created together with a first location, hence the two ids in the answer. The time
 * zone is required here on top of the location's fields.
 */
export type NewCustomer = CustomerContact & { dealerId: string; location: LocationFields & { timeZoneId: string } };
export type CustomerUpdate = Partial<CustomerContact> & { customerId: string };

/** `unclaimDevices`: true deletes the devices, false moves them to the inventory. */
export type CustomerDeletion = { customerId: string; confirmDelete: string; unclaimDevices?: boolean };

/**
 * A deletion also affects the further locations and the devices, so it invalidates three tags
 * where creating and changing invalidate one.
 */
export const customersApi = api
  .enhanceEndpoints({ addTagTypes: ["customersV2", "locationsMorelocationsV1", "devicesV1", "customersNotificationsV1"] })
  .injectEndpoints({
    endpoints: (build) => ({
      getCustomersV2: build.query<PagedResult<Customer>, CustomerQuery>({
        query: getList("v2/customers"),
        transformResponse: withLocationLists,
        providesTags: ["customersV2"],
      }),
      postCustomersV2: build.mutation<ServiceAnswer & { customerId: string; locationId: string }, NewCustomer>({
        query: post("v2/customers"),
        invalidatesTags: ["customersV2"],
      }),
      putCustomersV2: build.mutation<ServiceAnswer, CustomerUpdate>({ query: put("v2/customers"), invalidatesTags: ["customersV2"] }),
      deleteCustomersV2: build.mutation<ServiceAnswer, CustomerDeletion>({
        query: delByQuery("v2/customers"),
        invalidatesTags: ["customersV2", "locationsMorelocationsV1", "devicesV1"],
      }),
      putCustomersNotificationsV1: build.mutation<ServiceAnswer, { customerId: string; enable: boolean }>({
        query: put("v1/customers/notifications"),
        invalidatesTags: ["customersNotificationsV1"],
        // The return type is written out because the body refers to customersApi within its own
        // initializer; without it TypeScript would find the inferred type circular.
        onQueryStarted: ({ customerId, enable }, mutation): void =>
          optimistically(
            mutation,
            patchAll(customersApi.endpoints.getCustomersV2, ({ items }) => {
              // A cached list that lacks the customer stays as it is.
              const customer = items.find((item) => item.customerId === customerId);
              if (customer) customer.hasNotificationsEnabled = enable;
            }),
          ),
      }),
    }),
  });

export const {
  useGetCustomersV2Query,
  usePostCustomersV2Mutation,
  usePutCustomersV2Mutation,
  useDeleteCustomersV2Mutation,
  usePutCustomersNotificationsV1Mutation,
} = customersApi;

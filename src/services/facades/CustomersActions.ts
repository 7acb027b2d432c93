/*
 * Sends the customer calls straight to the service through `apiClient` and hands back its answers.
 * Reading is the exception: each page passes through `withLocationLists` before the caller sees
 * it.
 */
import { apiClient } from "../apiClient";
import type { ListQuery, PagedResult, ServiceAnswer } from "../serviceAnswer";
import { type Customer, type HouseholdSwitches, withLocationLists } from "../slices/Customer";
import type { CustomerDeletion, CustomerQuery, NewCustomer } from "../slices/customers.slice";

/**
 * Replaces only `data`; the other fields of the answer stay as they came.
 */
async function readCustomers(params: CustomerQuery) {
  const answer = await apiClient.get<PagedResult<Customer>>("/v2/customers", { params, list: "items" });
  return { ...answer, data: withLocationLists(answer.data) };
}

/** The customer calls of the older screens. They pass the request cache by, so its lists do not hear of a change. */
export const CustomersActions = {
  readv2: readCustomers,
  update: (change: { items: (HouseholdSwitches & { customerId: string })[] }) => apiClient.put<ServiceAnswer>("/v1/customers", change),
  updateNotifications: (change: { customerId: string; enable: boolean }) =>
    apiClient.put<ServiceAnswer>("/v1/customers/notifications", change),
  // A read sent as a POST, with the query in the body. `Answer` is the caller's claim about the
  // shape and is not checked here.
  getNetworkClientLists: <Answer = ServiceAnswer>(query: object) => apiClient.post<Answer>("/v1/customers/networkclientlists", query),

  // @unlinked No screen calls the operations from here on.
  create: (customer: NewCustomer) => apiClient.post<ServiceAnswer & { customerId: string; locationId: string }>("/v2/customers", customer),
  // The default counts only when no argument is given: a query of just a limit goes out without a
  // sort.
  read: (query: ListQuery = { limit: 100, offset: 0, sort: "name:asc" }) => readCustomers(query),
  // The deletion's details travel in the query string, not in a body.
  delete: (params: CustomerDeletion) =>
    apiClient.delete<ServiceAnswer>("/v2/customers", { params, headers: { "Cache-Control": "no-cache" } }),
  locationAccess: (change: object) => apiClient.put<ServiceAnswer>("/v1/customers/locationaccess", change),
  setGroups: (assignment: object) => apiClient.put<ServiceAnswer>("/v1/customers/groups", assignment),
};

/*
 * Checks that a filter's text and the count on its label agree: the text is sent to the customer
 * read, and its total must equal the matching field of the separate counts read.
 */
import { expect, it } from "vitest";
import { CustomersActions } from "~/services/facades/CustomersActions";
import { store } from "~/services/store";
import { service } from "~test/service";
import { customerFilterText } from "./CustomerListFilter";
import { customerCountsApi } from "./customerCounts.slice";

it.each([
  ["all", "", "customerCount"],
  ["isSharedIn", "isSharedIn:true", "sharedInCount"],
  ["hasOfflineDevices", "hasOfflineDevice:true", "needsAttentionCount"],
  ["licenseType", "isPro:true", "proLocationsCount"],
] as const)("sends the filter %s as '%s' and finds as many as its label counts", async (filter, text, count) => {
  // Signing in comes first, as both reads below go to the service.
  service.signIn();
  const { data: counts } = await store.dispatch(customerCountsApi.endpoints.getCustomersCountsV1.initiate());
  expect(customerFilterText(filter)).toBe(text);
  expect((await CustomersActions.readv2({ filter: text })).data.totalCount).toBe(counts?.[count]);
});

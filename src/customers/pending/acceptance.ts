/*
 * Builds the starting values of the accept form and turns the filled-in form into the body of the
 * accept request. The `customerId` carries the choice between the two kinds: equal to the
 * request's own id it means a new customer, otherwise it names an existing one.
 */
import type { Acceptance, PendingCustomer } from "./pendingCustomers.slice";

export type AcceptFormValues = Record<"customerId" | "firstName" | "lastName" | "displayAs", string> & { hasNotificationsEnabled: boolean };

export const fullName = ({ firstName, lastName }: { firstName?: string; lastName?: string }) =>
  `${firstName ?? ""} ${lastName ?? ""}`.trim();

export const existingCustomerValues: AcceptFormValues = {
  customerId: "",
  firstName: "",
  lastName: "",
  displayAs: "",
  hasNotificationsEnabled: false,
};

/** A customer that does not exist yet goes by the request's id. */
export function newCustomerValues(request: PendingCustomer): AcceptFormValues {
  const names = { firstName: request.firstName?.trim() ?? "", lastName: request.lastName?.trim() ?? "" };
  return { customerId: request.externalId, ...names, displayAs: fullName(names), hasNotificationsEnabled: false };
}

export function toAcceptance(externalId: string, { customerId, hasNotificationsEnabled, ...names }: AcceptFormValues): Acceptance {
  // For the request "request-1", a `customerId` of "empty" is sent as the id and the notification
  // choice is dropped.
  if (customerId !== externalId) return { externalId, customer: { id: customerId, ...names } };
  return { externalId, customer: { id: "", ...names }, notifyMe: hasNotificationsEnabled };
}

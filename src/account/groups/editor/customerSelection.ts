import type { CustomerChoice } from "./groupForm";

export type ListedCustomer = { customerId: string; locations?: { locationId: string }[] };

/** `inPart` has the locations of customers that are not taken whole; it outlasts unticking the customer. */
export type Selection = { ticked: string[]; inPart: ReadonlyMap<string, string[]> };

export const locationIdsOf = (customer: ListedCustomer) => customer.locations?.map((location) => location.locationId) ?? [];

/** What the choice holds of customers that are not listed is dropped. */
export function toSelection(customers: ListedCustomer[], { customerIds, locationIds }: CustomerChoice): Selection {
  const selection = { ticked: [] as string[], inPart: new Map<string, string[]>() };
  for (const customer of customers) {
    const isWhole = customerIds.includes(customer.customerId);
    const chosen = isWhole ? [] : locationIdsOf(customer).filter((locationId) => locationIds.includes(locationId));
    if (chosen.length > 0) selection.inPart.set(customer.customerId, chosen);
    if (isWhole || chosen.length > 0) selection.ticked.push(customer.customerId);
  }
  return selection;
}

/** Choosing every location takes the customer whole. */
export function withLocations(selection: Selection, customer: ListedCustomer, locationIds: string[]): Selection {
  const inPart = new Map(selection.inPart).set(customer.customerId, locationIds);
  if (locationIds.length === locationIdsOf(customer).length) inPart.delete(customer.customerId);
  return { ...selection, inPart };
}

export function toChoice({ ticked, inPart }: Selection): CustomerChoice {
  return {
    customerIds: ticked.filter((customerId) => !inPart.has(customerId)),
    locationIds: ticked.flatMap((customerId) => inPart.get(customerId) ?? []),
  };
}

const hasSameIds = (one: string[], other: string[]) => one.length === other.length && new Set([...one, ...other]).size === one.length;

export const isSameChoice = (one: CustomerChoice, other: CustomerChoice) =>
  hasSameIds(one.customerIds, other.customerIds) && hasSameIds(one.locationIds, other.locationIds);

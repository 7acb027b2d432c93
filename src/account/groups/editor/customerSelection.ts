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

/** Every location is the customer whole. */
export function withLocations(
  { ticked, inPart }: Selection,
  { customerId, locations = [] }: ListedCustomer,
  locationIds: string[],
): Selection {
  const chosen = new Map(inPart).set(customerId, locationIds);
  if (locationIds.length === locations.length) chosen.delete(customerId);
  return { ticked, inPart: chosen };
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

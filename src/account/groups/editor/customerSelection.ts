/*
 * Turns the stored choice of customers and locations into what the selector shows, and back.
 * `toSelection` splits the ids into ticked customers, their partial locations and ids that are not
 * listed; `withLocations` replaces the locations of one customer; `toChoice` joins it all again. A
 * ticked customer without an entry in `inPart` is whole.
 */
import type { CustomerChoice } from "./groupForm";

export type ListedCustomer = { customerId: string; locations?: { locationId: string }[] };

/**
 * `inPart` has the locations of customers that are not taken whole; it outlasts unticking the customer. `unlisted` is what the group
 * has beside the listed customers: nobody sees it here, so it stays.
 */
export type Selection = { ticked: string[]; inPart: ReadonlyMap<string, string[]>; unlisted: CustomerChoice };

export const locationIdsOf = (customer: ListedCustomer) => customer.locations?.map((location) => location.locationId) ?? [];

export function toSelection(customers: ListedCustomer[], { customerIds, locationIds }: CustomerChoice): Selection {
  // Customer and location ids share one set, so the two kinds must not overlap.
  const listedIds = new Set(customers.flatMap((customer) => [customer.customerId, ...locationIdsOf(customer)]));
  const isUnlisted = (id: string) => !listedIds.has(id);
  const unlisted = { customerIds: customerIds.filter(isUnlisted), locationIds: locationIds.filter(isUnlisted) };
  const selection = { ticked: [] as string[], inPart: new Map<string, string[]>(), unlisted };
  for (const customer of customers) {
    const isWhole = customerIds.includes(customer.customerId);
    // With locations "1" and "2" listed for "c", the stored `locationIds` "2" and "9" give "c"
    // ticked with "2" in part, and "9" unlisted.
    const chosen = isWhole ? [] : locationIdsOf(customer).filter((locationId) => locationIds.includes(locationId));
    if (chosen.length > 0) selection.inPart.set(customer.customerId, chosen);
    if (isWhole || chosen.length > 0) selection.ticked.push(customer.customerId);
  }
  return selection;
}

/** Every location is the customer whole. */
export function withLocations(
  { inPart, ...selection }: Selection,
  { customerId, locations = [] }: ListedCustomer,
  locationIds: string[],
): Selection {
  // Copied, because the former selection must stay as it was.
  const chosen = new Map(inPart).set(customerId, locationIds);
  // Comparing lengths is enough as long as `locationIds` holds distinct locations of this
  // customer.
  if (locationIds.length === locations.length) chosen.delete(customerId);
  return { ...selection, inPart: chosen };
}

/**
 * A ticked customer whose part is an empty list adds neither itself nor a location.
 */
export function toChoice({ ticked, inPart, unlisted }: Selection): CustomerChoice {
  return {
    customerIds: [...unlisted.customerIds, ...ticked.filter((customerId) => !inPart.has(customerId))],
    locationIds: [...unlisted.locationIds, ...ticked.flatMap((customerId) => inPart.get(customerId) ?? [])],
  };
}

/**
 * Order doesn't count. Both lists must be free of duplicates: "a", "a" against itself gives a set
 * of 1 for a length of 2, hence false.
 */
const hasSameIds = (one: string[], other: string[]) => one.length === other.length && new Set([...one, ...other]).size === one.length;

export const isSameChoice = (one: CustomerChoice, other: CustomerChoice) =>
  hasSameIds(one.customerIds, other.customerIds) && hasSameIds(one.locationIds, other.locationIds);

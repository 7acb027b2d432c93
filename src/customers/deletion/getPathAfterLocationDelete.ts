/*
 * Picks the page by what remains: a count of 3 leaves two locations and their list, 2 leaves one
 * and the customer's page, and less leads to the customer list.
 */
import { customerAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";

/** `locationCount` is the customer's count before the deletion. */
export function getPathAfterLocationDelete(locationCount: number, customerId: string): string {
  if (locationCount > 2) return customerAddress(customerId, "more-locations");
  return locationCount === 2 ? customerAddress(customerId) : RoutePath.customers;
}

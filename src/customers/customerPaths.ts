/*
 * Works out the addresses that the links and actions of a customer's row need, from the customer's
 * id and list of locations.
 */
import { customerAddress, locationAddress } from "~/services/session/addresses";
import type { Customer } from "~/services/slices/Customer";

const DETAILS_PAGE = "project-settings/location-details";

export const NO_LOCATION_FOR_SHARED = "You don't have permission to add a location to a shared user.";

/** Where a customer's row leads. With several locations the dealer first picks one; with none there is only the customer. */
export function customerPaths({ customerId, locations }: Pick<Customer, "customerId" | "locations">) {
  const first = locations.at(0);
  // Gives undefined when there is no location, which lets the callers below fall back with ??.
  const atFirst = (page?: string) => first && locationAddress({ customerId, locationId: first.locationId }, page);
  // The page matters only with exactly one location. With two, the devices link also leads to the
  // choice of locations; with none, to the customer.
  const atCustomer = (page?: string) =>
    locations.length > 1 ? customerAddress(customerId, "more-locations") : (atFirst(page) ?? customerAddress(customerId));

  // Editing the customer goes through the first location's details even when there are several,
  // while editing a location is offered only when there is exactly one.
  return {
    detail: atCustomer(),
    firmware: atCustomer("devices"),
    editCustomer: atFirst(`${DETAILS_PAGE}#edit-customer-info`) ?? customerAddress(customerId, "edit"),
    editLocation: locations.length === 1 ? atFirst(`${DETAILS_PAGE}#edit-location-info`) : undefined,
    addLocation: customerAddress(customerId, "location-info"),
  };
}

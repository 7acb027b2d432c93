/*
 * Checks that the customer has a name and the location a full address with coordinates. The same
 * check serves two uses: the hook's queries feed it for display and for a warning snackbar, and
 * awaitValidation feeds it with awaited answers just before a registration. Both use the same
 * query arguments, so they share the store's cached entries.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { use, useEffect } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { useLocationIds } from "~/locations/useLocationIds";
import { isFailedRead } from "~/services/failure";
import { filterPair } from "~/services/filters";
import type { Location } from "~/services/slices/Location";
import { locationsApi } from "~/services/slices/locations.slice";
import { store } from "~/services/store";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { customerNamesApi } from "./customerNames.slice";

const readLocation = locationsApi.endpoints.getLocationsV3;
const readCustomer = customerNamesApi.endpoints.getCustomersV1;

/**
 * A location or customer that hasn't been read is not called invalid; only a customer whose read
 * failed is. Callers that need an address must therefore check addressV2 too.
 */
function validate(location?: Location, customer?: { name?: string }, isCustomerUnread = false) {
  const { address1, country, city, postalCode } = location?.addressV2 ?? {};
  const isPlaced = [address1, country, city, postalCode, location?.geometry?.lat, location?.geometry?.lng].every(Boolean);
  return {
    addressV2: location?.addressV2,
    invalidLocation: Boolean(location) && !isPlaced,
    invalidCustomer: isCustomerUnread || Boolean(customer && !customer.name),
  };
}

/** Whether the route's customer and location have the name and address that the automation brand asks for. */
export function useCustomerLocationValidation() {
  const { customerId, locationId } = useLocationIds();
  const { enqueueErrorSnackbar } = useSnackbar();
  const name = use(LocationContext).customerData?.name ?? "";

  // Without its ids a query is left undefined, which skips the read here and leaves its answer
  // undefined in awaitValidation.
  const locationQuery = customerId && locationId ? { locationId, customerId } : undefined;
  const customerQuery = customerId ? { customerId, filter: filterPair("customerId", customerId) } : undefined;
  const locations = readLocation.useQuery(locationQuery ?? skipToken, ON_OPENING);
  const customers = readCustomer.useQuery(customerQuery ?? skipToken, ON_OPENING);
  const validation = validate(locations.currentData?.items[0], customers.currentData?.items[0], isFailedRead(customers));

  // Holds the warning back while a read is under way, so an older answer without a name doesn't
  // trigger it. The effect below runs again only when this value or the snackbar function changes,
  // not on every render.
  const lacksName = validation.invalidCustomer && !customers.isFetching;
  useEffect(() => {
    if (lacksName) enqueueErrorSnackbar("Before continue process, please Edit Customer to set Customer name");
  }, [lacksName, enqueueErrorSnackbar]);

  /** For a decision: waits for reads that are under way, and repeats those that have never been answered. */
  async function awaitValidation() {
    // Both reads start together. They take no subscription, because nothing here would ever
    // release it.
    const [location, customer] = await Promise.all([
      locationQuery && store.dispatch(readLocation.initiate(locationQuery, { subscribe: false })),
      customerQuery && store.dispatch(readCustomer.initiate(customerQuery, { subscribe: false })),
    ]);
    // A failed read counts against the customer only when no data is held; otherwise the name in
    // that data decides.
    return validate(location?.data?.items[0], customer?.data?.items[0], customer?.isError && !customer.data);
  }

  // The first space divides the name: "Green Valley Farm" gives "Green" and "Valley Farm". A
  // single word such as "Greenhouse" serves as both first and last name.
  const [firstName, ...otherNames] = name.split(" ");
  return {
    ...validation,
    customerFirstName: firstName,
    customerLastName: otherNames.length ? otherNames.join(" ") : name,
    awaitValidation,
  };
}

/*
 * Answers the requests that list, count, add, change and delete the customers of the caller's
 * company. customerRecords works the listed form out anew for each request from the stored
 * customers, their locations and the health of their devices, so no total has to be kept up to
 * date. Changes go through ownCustomer and are written to the stored records. The contact fields
 * are changed under /v2, the household switches and notifications under /v1.
 */
import type { HouseholdSwitches } from "~/services/slices/Customer";
import type { CustomerContact, CustomerUpdate, NewCustomer } from "~/services/slices/customers.slice";
import { ok, Refusal, type Routes } from "../answers";
import { hasCoordinates, surveyHealth } from "../devices/health";
import { list } from "../lists";
import { createLocation, deleteLocation, hasRegisteredController, locationSummary } from "../locations/locationRecords";
import { customersOf, locationsOf, ownCustomer } from "../records";
import type { Customer, World } from "../world";

const LISTED_LOCATIONS = 5;
/**
 * Only these are copied from a request by withContact; whatever else a body holds is ignored
 * there.
 */
const CONTACT_FIELDS = ["firstName", "lastName", "businessName", "displayAs", "email", "phone"] as const;
/**
 * Listed as false for a customer that has never had them set.
 */
const HOUSEHOLD_SWITCHES = ["hasCommandsEnabled", "hasWirelessProfilesEnabled", "hasContentFilteringEnabled"] as const;

/** A company's customers as the list answers them. A `locationLimit` of 0 lists every location. */
export function customerRecords(world: World, ownerId: string, locationLimit = LISTED_LOCATIONS) {
  // The survey is made once for the whole list, and its result is used for every customer and
  // location in it.
  const healthOf = surveyHealth(world);
  // The company id is taken out of the spread and answered as `myDealer`.
  return customersOf(world, ownerId).map(({ companyId, ...customer }) => {
    const locations = locationsOf(world, customer.customerId);
    // The order of the spreads matters: the defaults come first, so stored values replace them.
    // Only the listed locations are cut: with seven of them and a limit of 5, five are listed and
    // `totalLocations` is still 7. Notifications count as enabled if one location has them; the
    // customer's own setting is used only when there are no locations.
    return {
      isSharedIn: false,
      isSharedOut: false,
      ...Object.fromEntries(HOUSEHOLD_SWITCHES.map((name) => [name, false])),
      ...customer,
      ...healthOf(...locations),
      name: customer.displayAs,
      myDealer: companyId,
      companyName: world.companies.get(companyId)?.name,
      locations: locations.slice(0, locationLimit || undefined).map((location) => locationSummary(world, location, healthOf(location))),
      totalLocations: locations.length,
      unverifiedLocationCount: locations.filter((location) => !hasCoordinates(location)).length,
      hasNotificationsEnabled: (locations.length > 0 ? locations : [customer]).some((one) => one.hasNotificationsEnabled),
      canDelete: !customer.isSharedIn,
    };
  });
}

/**
 * Works on a copy, so a refused change leaves the given customer as it was.
 */
function withContact(customer: Customer, contact: Partial<CustomerContact>): Customer {
  const changed = { ...customer };
  // A field that is not sent keeps its value, while an empty text clears it.
  for (const field of CONTACT_FIELDS) changed[field] = contact[field] ?? customer[field];
  if (!changed.displayAs.trim()) throw new Refusal(400, "A customer needs a name to be displayed as.");
  return changed;
}

export default function customerRoutes(routes: Routes, world: World) {
  // Without a `loclimit` five locations are listed, and "0" becomes the number 0, which lists all.
  routes.get("/v2/customers", (call) =>
    list(call, customerRecords(world, call.var.user.companyId, Number(call.req.query("loclimit") ?? LISTED_LOCATIONS)), {
      searchIn: ["name", "firstName", "lastName", "businessName", "email", "phone"],
      filters: {
        // The value is compared as text, so "true" and "false" match the written form of the flag.
        hasOfflineDevice: (customer, value) => String(customer.hasOfflineDevices) === value,
        // "false" finds the customers with another licence type as well as those with none.
        isPro: (customer, value) => String(customer.licenseType === "pro") === value,
      },
    }),
  );

  routes.post("/v2/customers", async (call) => {
    const body = await call.req.json<NewCustomer>();
    const customerId = world.newId("customer");
    // Gives withContact a value to fall back on for each field, so a request without `displayAs`
    // ends in its refusal.
    const blank = { firstName: "", lastName: "", businessName: "", displayAs: "", email: "", phone: "" };
    const customer = withContact({ customerId, companyId: call.var.user.companyId, ...blank }, body);
    // Comes after the name was checked, so a refused customer leaves no location behind. A request
    // without a location still gets one, made from an empty object.
    const { locationId } = createLocation(world, customerId, body.location ?? {});
    world.customers.set(customerId, customer);
    return ok(call, { customerId, locationId });
  });

  routes.put("/v2/customers", async (call) => {
    const body = await call.req.json<CustomerUpdate>();
    const customer = ownCustomer(call, world, body.customerId);
    // The checked copy is written back into the stored object, so the record in the map stays the
    // same one.
    Object.assign(customer, withContact(customer, body));
    return ok(call);
  });

  routes.delete("/v2/customers", (call) => {
    const { customerId, isSharedIn } = ownCustomer(call, world, call.req.query("customerId"));
    if (call.req.query("confirmDelete") !== "DELETE CUSTOMER") throw new Refusal(400, "The deletion has not been confirmed.");
    if (isSharedIn) throw new Refusal(403, "You do not have delete permissions on this customer.");
    const locations = locationsOf(world, customerId);
    // All locations are looked at before the first is deleted, so a refusal leaves the customer
    // whole.
    if (locations.some((location) => hasRegisteredController(world, location))) {
      const internalError = "one or more locations has a registered keystead controller";
      throw new Refusal(400, "The customer could not be deleted.", { internalError });
    }
    // The locations were collected above, before any is deleted, and the customer itself goes
    // last.
    for (const location of locations) deleteLocation(call, world, location);
    world.customers.delete(customerId);
    return ok(call);
  });

  routes.get("/v1/customers/counts", (call) => {
    // Counted from the same records as the list, so the numbers agree with what it shows.
    const customers = customerRecords(world, call.var.user.companyId);
    return ok(call, {
      customerCount: customers.length,
      sharedInCount: customers.filter((customer) => customer.isSharedIn).length,
      sharedOutCount: customers.filter((customer) => customer.isSharedOut).length,
      firmwareUpdateCount: customers.filter((customer) => customer.hasFirmwareUpdates).length,
      needsAttentionCount: customers.filter((customer) => customer.hasOfflineDevices).length,
      proLocationsCount: customers.filter((customer) => customer.licenseType === "pro").length,
    });
  });

  routes.put("/v1/customers/notifications", async (call) => {
    const { customerId, enable } = await call.req.json<{ customerId: string; enable: boolean }>();
    const customer = ownCustomer(call, world, customerId);
    // Set on the customer and on its locations, because the list reads the locations where there
    // are some and the customer otherwise.
    customer.hasNotificationsEnabled = enable;
    for (const location of locationsOf(world, customerId)) location.hasNotificationsEnabled = enable;
    return ok(call);
  });

  routes.get("/v1/customers", (call) => list(call, customerRecords(world, call.var.user.companyId)));

  routes.put("/v1/customers", async (call) => {
    const { items } = await call.req.json<{ items: (HouseholdSwitches & { customerId: string })[] }>();
    for (const item of items) {
      const customer = ownCustomer(call, world, item.customerId);
      // A switch that is not sent keeps its value, and one that was never set is stored as false.
      for (const name of HOUSEHOLD_SWITCHES) customer[name] = item[name] ?? customer[name] ?? false;
    }
    return ok(call);
  });
}

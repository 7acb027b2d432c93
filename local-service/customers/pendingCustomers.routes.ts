/*
 * Lists the requests waiting for a company and either turns one into a location or drops it.
 * Accepting adds the location to an existing customer when an id is given, else to a new customer
 * who takes email and phone from the request. The request is deleted last, so a refusal on the way
 * leaves it waiting.
 */
import type { Acceptance, PendingCustomer } from "~/customers/pending/pendingCustomers.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import { createLocation } from "../locations/locationRecords";
import { ownCustomer } from "../records";
import { DEALER_COMPANY } from "../seed/people";
import { type Customer, stateById, type World } from "../world";

const SAMPLES: PendingCustomer[] = [
  {
    externalId: "request-1",
    firstName: "Nora",
    lastName: "Whitlock",
    locationName: "Orchard House",
    phone: "17045550188",
    email: "nora@customers.example",
  },
  { externalId: "request-2", firstName: "Sam", lastName: "Solano", locationName: "Ski Cabin", phone: "", email: "solo@customers.example" },
];

/** By company, then by external id. */
export const pendingCustomersOf = stateById(
  (companyId) => new Map((companyId === DEALER_COMPANY ? SAMPLES : []).map((request) => [request.externalId, { ...request }])),
);

export default function pendingCustomerRoutes(routes: Routes, world: World) {
  const requestsOf = (call: Call) => pendingCustomersOf(world, call.var.user.companyId);

  // Looks only among the requests of the caller's company, so another company's id gets the same
  // 404 as an unknown one.
  function ownRequest(call: Call, externalId: string) {
    const request = requestsOf(call).get(externalId);
    if (!request) throw new Refusal(404, "The request could not be found.");
    return request;
  }

  // Splits the id off the names so that it does not end up in the record, which gets a new
  // customerId. A name of spaces only is refused before anything is stored.
  function createCustomer(call: Call, { id, ...names }: Acceptance["customer"], { email = "", phone = "" }: PendingCustomer): Customer {
    if (!names.displayAs.trim()) throw new Refusal(400, "A customer needs a name to be displayed as.");
    const customer = { ...names, customerId: world.newId("customer"), companyId: call.var.user.companyId, businessName: "", email, phone };
    world.customers.set(customer.customerId, customer);
    return customer;
  }

  routes.get("/v1/pending-customers", (call) => list(call, requestsOf(call).values()));

  routes.post("/v1/pending-customers", async (call) => {
    const { externalId, customer, notifyMe } = await call.req.json<Acceptance>();
    const request = ownRequest(call, externalId);
    // An empty id counts as none and creates a customer. createCustomer sets no isSharedIn itself,
    // so the refusal below is meant for existing customers.
    const { customerId, isSharedIn } = customer.id ? ownCustomer(call, world, customer.id) : createCustomer(call, customer, request);
    if (isSharedIn) throw new Refusal(403, "No location can be added to a customer of another company.");
    createLocation(world, customerId, { name: request.locationName, notifyMe });
    requestsOf(call).delete(externalId);
    return ok(call);
  });

  routes.delete("/v1/pending-customers/:externalId", (call) => {
    // ownRequest comes first so that an unknown id is answered with 404 instead of passing as
    // deleted.
    requestsOf(call).delete(ownRequest(call, call.req.param("externalId")).externalId);
    return ok(call);
  });
}

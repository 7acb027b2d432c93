/*
 * Lets staff list, grant, extend and cancel the plans of automation accounts. There is no separate
 * store of plans: sitesOf builds rows and plan ids anew from the partner accounts on each call,
 * and changes are written back to the account's subscriptions. Granting takes two rights, one for
 * subscriptions in general and one for the plan's brand.
 */
import { type Call, ok, Refusal, type Routes } from "../answers";
import { automationSiteOf } from "../automation/automationSites";
import { partnerAccountsOf } from "../automation/partnerAccounts";
import { addressLine } from "../locations/locationRecords";
import type { World } from "../world";
import { requireStaff } from "./staff";

const YEAR_MS = 365 * 86_400_000;

/**
 * Each key becomes the last part of a catalog path, and right is what staff need to grant one of
 * the plans below it.
 */
const CATALOGS = {
  keystead: {
    right: "canManageKeysteadUsers",
    skus: [
      { sku: "KT-CONNECT", name: "Keystead Connect" },
      { sku: "KT-ASSIST", name: "Keystead Assist" },
      { sku: "KT-ASSIST-PREMIUM", name: "Keystead Assist Premium" },
      { sku: "ORR-CONNECT", name: "Orrin Connect" },
    ],
  },
  halcyra: {
    right: "canManageHalcyraUsers",
    skus: [
      { sku: "HAL-ESSENTIAL", name: "Halcyra Essential" },
      { sku: "HAL-PRIORITY", name: "Halcyra Priority" },
    ],
  },
};

/** Plans belong to a location's automation account, which holds each of them once. */
export default function opsSubscriptionRoutes(routes: Routes, world: World) {
  // Pairs each of a company's accounts with a row for display and its plans. An account whose
  // location or customer no longer exists is left out.
  function sitesOf(companyId: string) {
    return partnerAccountsOf(world, companyId).flatMap((account) => {
      const location = world.locations.get(account.locationId ?? "");
      const customer = world.customers.get(location?.customerId ?? "");
      if (!location || !customer) return [];
      const { locationId, name: locationName } = location;
      const { customerId, displayAs: customerName, phone, email } = customer;
      const dealerName = world.companies.get(companyId)?.name;
      const row = { locationId, locationName, customerId, customerName, dealerName, address: addressLine(location), phone, email };
      // The id is built from the location and the plan's name, as in tower-1-keystead-connect, so
      // renaming a plan changes its id. The plans keep the order of account.subscriptions, and the
      // update route relies on the equal indexes.
      const plans = (account.subscriptions ?? []).map(({ name, expirationDate }) => ({
        systemSubscriptionId: `${locationId}-${name.toLowerCase().replaceAll(" ", "-")}`,
        planName: name,
        planExpiration: expirationDate,
      }));
      return { account, row, plans };
    });
  }

  const allSites = () => [...world.companies.keys()].flatMap(sitesOf);
  const items = (call: Call, rows: object[]) => ok(call, { items: rows });

  function futureDate(text: unknown) {
    // The negated comparison also refuses text that is no date, since Date.parse then gives NaN
    // and no comparison with NaN is true.
    if (!(Date.parse(String(text)) > world.clock.now())) throw new Refusal(400, "The expiration date must lie in the future.");
    return String(text);
  }

  routes.get("/v1/systemsubscriptions/locationslist", (call) => {
    requireStaff(call);
    return items(
      call,
      allSites().flatMap(({ row, plans }) => plans.map((plan) => ({ ...row, ...plan }))),
    );
  });

  routes.get("/v1/systemsubscriptions/dealerlocations", (call) => {
    requireStaff(call, "canManageSubscriptions");
    const dealerId = call.req.query("dealerId") ?? "";
    if (!world.companies.has(dealerId)) throw new Refusal(404, "The dealer could not be found.");
    // Gives one row per account, including those without a plan.
    return items(
      call,
      sitesOf(dealerId).map(({ row }) => row),
    );
  });

  routes.get("/v1/systemsubscriptions/locationplans", (call) => {
    requireStaff(call, "canManageSubscriptions");
    // An unknown location gives an empty list, not a 404.
    return items(call, allSites().find(({ row }) => row.locationId === call.req.query("locationId"))?.plans ?? []);
  });

  for (const [brand, { skus }] of Object.entries(CATALOGS)) {
    routes.get(`/v1/systemsubscriptions/catalog/${brand}`, (call) => {
      requireStaff(call, "canManageSubscriptions");
      return ok(call, { skus });
    });
  }

  routes.post("/v1/systemsubscriptions", async (call) => {
    requireStaff(call, "canManageSubscriptions");
    const { locationId, sku, expirationDate } = await call.req.json();
    // Copies the brand's right onto each plan, so that the plan found by its sku says which right
    // to check.
    const plan = Object.values(CATALOGS)
      .flatMap(({ right, skus }) => skus.map((one) => ({ ...one, right })))
      .find((one) => one.sku === sku);
    if (!plan) throw new Refusal(404, "There is no such plan.");
    // This second check has to wait until the plan is known, since the right depends on its brand.
    requireStaff(call, plan.right);
    const account = world.locations.has(locationId) && automationSiteOf(world, locationId).account;
    if (!account) throw new Refusal(404, "The location has no automation account.");
    // Plan ids are made from names, so a plan held twice would give two subscriptions the same id.
    if (account.subscriptions?.some(({ name }) => name === plan.name)) throw new Refusal(409, "The location already has this plan.");

    // KT-CONNECT without a date is refused by futureDate, while HAL-ESSENTIAL or ORR-CONNECT
    // without one runs for 365 days from now. A date that is sent must lie in the future for every
    // plan.
    const needsDate = sku.startsWith("KT") || expirationDate !== undefined;
    const ends = needsDate ? futureDate(expirationDate) : new Date(world.clock.now() + YEAR_MS).toISOString();
    // Builds a new array because an account may not have any subscriptions yet.
    account.subscriptions = [
      ...(account.subscriptions ?? []),
      { name: plan.name, activationDate: world.clock.isoNow(), expirationDate: ends },
    ];
    return ok(call);
  });

  routes.put("/v1/systemsubscriptions", async (call) => {
    requireStaff(call, "canManageSubscriptions");
    const { systemSubscriptionId, expirationDate, canceled } = await call.req.json();
    for (const { account, plans } of allSites()) {
      // The index found among the plans is used on account.subscriptions below, which works
      // because both have the same order and length.
      const index = plans.findIndex((plan) => plan.systemSubscriptionId === systemSubscriptionId);
      if (index < 0 || !account.subscriptions) continue;
      // Canceling removes the plan at once and ignores any date sent along. Otherwise a valid
      // future date is required, and a refused one leaves the old date in place.
      if (canceled === true) account.subscriptions.splice(index, 1);
      else account.subscriptions[index].expirationDate = futureDate(expirationDate);
      return ok(call);
    }
    throw new Refusal(404, "The subscription could not be found.");
  });
}

/*
 * Lets operations staff search dealers, delete or merge them, move a location to another dealer
 * and fetch a pending activation link. Dealers are worked out from the world's companies on each
 * call, while deleted ones live on as plain records in a per-world list that the search reads too.
 * Each route checks the caller's rights, then looks up what the call names, and changes the world
 * only once its checks have passed.
 */
import type { DealerRecord } from "~/ops/dealers/dealers.slice";
import type { Company } from "~/services/session/CompanyContext";
import { ok, Refusal, type Routes } from "../answers";
import { automationSiteOf } from "../automation/automationSites";
import { partnerAccountsOf } from "../automation/partnerAccounts";
import { list } from "../lists";
import { companyLocations, customersOf, devicesAt } from "../records";
import { invitationsOf } from "../users/activation.routes";
import { userNamed } from "../users/newUsers";
import { type World, worldState } from "../world";
import { requireStaff } from "./staff";

/**
 * Each name is both a filter key of the search and a field of DealerRecord, so an entry added here
 * must exist on that type.
 */
const SEARCH_FIELDS = ["accountNum", "companyName", "erpCode", "contactName"] as const;

const deletedDealersOf = worldState((): DealerRecord[] => []);

function dealerRecord({ companyId, name, contactName, accountNum, erpCode }: Company, deleted = false): DealerRecord {
  return { companyId, companyName: name, contactName, accountNum, erpCode, deleted };
}

/**
 * Spreading the map first takes a snapshot, so callers may delete entries from the same map while
 * they loop over the result.
 */
const ofCompany = <Item extends { companyId: string }>(items: Map<string, Item>, companyId: string) =>
  [...items].filter(([, item]) => item.companyId === companyId);

export const hints = (world: World) => [
  `Dealers to merge (D-Code) or to transfer a location to (id): ${dealersOf(world)
    .map(({ name, accountNum, companyId }) => `${name} ${accountNum} ${companyId}`)
    .join("; ")}`,
];

/** Every company but the staff's own. */
function dealersOf(world: World) {
  // A company counts as the staff's own as soon as one of its users has isOps.
  const staffCompanies = new Set([...world.users.values()].filter((user) => user.isOps).map((user) => user.companyId));
  return [...world.companies.values()].filter(({ companyId }) => !staffCompanies.has(companyId));
}

export default function dealerRoutes(routes: Routes, world: World) {
  // Searches dealersOf rather than all companies, so a staff company gets the same 404 as an
  // unknown one and cannot be deleted, merged or given a location. The comparison is exact,
  // including upper and lower case.
  function dealerWith(field: "accountNum" | "companyId", value: unknown) {
    const dealer = dealersOf(world).find((company) => company[field] === value);
    if (!dealer) throw new Refusal(404, "The dealer could not be found.", { internalError: `There is no dealer ${value}.` });
    return dealer;
  }

  // Removes whatever still carries the dealer's companyId at this moment. A caller that wants to
  // keep records must give them another companyId first, as the merge does.
  function deleteDealer(dealer: Company) {
    const { companyId } = dealer;
    for (const { locationId } of companyLocations(world, companyId)) world.locations.delete(locationId);
    for (const records of [world.customers, world.devices, world.users]) {
      for (const [id] of ofCompany<{ companyId: string }>(records, companyId)) records.delete(id);
    }
    world.companies.delete(companyId);
    // The record is built from the dealer object in hand, so it does not matter that the company
    // has already left the map.
    deletedDealersOf(world).push(dealerRecord(dealer, true));
  }

  routes.get("/v1/companies/search", (call) => {
    requireStaff(call, "canSearchDealers", "canManageSubscriptions");
    // A missing field counts as empty text instead of failing. Case is ignored on both sides, so
    // "north" finds "Northlight Systems".
    const contains = (field: (typeof SEARCH_FIELDS)[number]) => (dealer: DealerRecord, text: string) =>
      (dealer[field] ?? "").toLowerCase().includes(text.toLowerCase());
    const records = [...dealersOf(world).map((dealer) => dealerRecord(dealer)), ...deletedDealersOf(world)];
    return list(call, records, { filters: Object.fromEntries(SEARCH_FIELDS.map((field) => [field, contains(field)])) });
  });

  routes.delete("/v1/ops/companies", async (call) => {
    requireStaff(call, "canDeleteCompany");
    deleteDealer(dealerWith("accountNum", (await call.req.json()).accountNumber));
    return ok(call);
  });

  routes.get("/v1/ops/dealer", (call) => {
    requireStaff(call, "canMergeDealers");
    const { companyId, name } = dealerWith("accountNum", call.req.query("dCode"));
    return ok(call, {
      companyName: name,
      customersCount: customersOf(world, companyId).length,
      devicesCount: ofCompany(world.devices, companyId).length,
      locationsCount: companyLocations(world, companyId).length,
    });
  });

  routes.post("/v1/companies/merge", async (call) => {
    requireStaff(call, "canMergeDealers");
    const { survivingDCode, victimDCode } = await call.req.json();
    const { companyId } = dealerWith("accountNum", survivingDCode);
    const victim = dealerWith("accountNum", victimDCode);
    // Without this check, a merge of a dealer into itself would leave the records where they are
    // and then delete them all with the dealer.
    if (victim.companyId === companyId) throw new Refusal(400, "A company cannot be merged into itself.");
    // Must come before deleteDealer, which would otherwise delete these records. Only companyId
    // changes, so the records keep their ids and map keys.
    for (const records of [world.customers, world.devices, world.users]) {
      for (const [, record] of ofCompany<{ companyId: string }>(records, victim.companyId)) record.companyId = companyId;
    }
    // splice(0) empties the victim's list and returns its former content, so no account ends up in
    // both lists.
    partnerAccountsOf(world, companyId).push(...partnerAccountsOf(world, victim.companyId).splice(0));
    deleteDealer(victim);
    return ok(call);
  });

  // The customer may have other locations that stay, so the new dealer gets a record of its own.
  routes.post("/v1/ops/transferlocation", async (call) => {
    requireStaff(call, "canChangePartnerOfRecord");
    const { locationId, dealerId } = await call.req.json();
    const { companyId } = dealerWith("companyId", dealerId);
    const location = world.locations.get(locationId);
    const customer = location && world.customers.get(location.customerId);
    if (!location || !customer) throw new Refusal(404, "Not found.", { internalError: `There is no location ${locationId}.` });
    // Refused because the steps below would create a second customer record under the same dealer.
    if (customer.companyId === companyId) throw new Refusal(409, "Conflict.", { internalError: "The dealer already has this location." });

    const customerId = world.newId("customer");
    const { account, companyAccounts } = automationSiteOf(world, locationId);
    if (account) {
      // Relies on account being an element of companyAccounts: for an index of -1, splice would
      // remove the last entry instead.
      companyAccounts.splice(companyAccounts.indexOf(account), 1);
      partnerAccountsOf(world, companyId).push({ ...account, customerId });
    }
    // Copies the customer under the new id and dealer with both sharing flags cleared. The old
    // record stays as it is with the old dealer.
    world.customers.set(customerId, { ...customer, customerId, companyId, isSharedIn: false, isSharedOut: false });
    location.customerId = customerId;
    // Devices carry a companyId of their own, so moving the location alone would leave them with
    // the old dealer.
    for (const device of devicesAt(world, locationId)) device.companyId = companyId;
    return ok(call, { customerId });
  });

  routes.get("/v1/users/generateactivationlink", (call) => {
    requireStaff(call, "canGenerateActivationLink");
    const email = call.req.query("email")?.toLowerCase();
    // Each entry pairs an activation id with its invitation. The empty array stands in when none
    // matches, which leaves activationId undefined.
    const [activationId] = [...invitationsOf(world)].find(([, invitation]) => invitation.email.toLowerCase() === email) ?? [];
    if (activationId) return ok(call, { activationLink: `${new URL(call.req.url).origin}/#/user-register/${activationId}` });
    // Without an invitation, an existing user of that name means the account is active already,
    // hence 409. Otherwise the address is unknown, hence 404.
    throw userNamed(world, email) ? new Refusal(409, "This account has already been activated.") : new Refusal(404, "");
  });
}

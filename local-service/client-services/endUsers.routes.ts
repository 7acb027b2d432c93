/*
 * Lists, creates, invites, changes and removes the accounts of the end-user app. Accounts live in
 * one list per customer, but are found and kept unique across all customers. A new account is
 * VALIDATING until the link in its letter makes it ENABLED or a day passes and it becomes EXPIRED.
 * Two sets of paths work on the same accounts: one deals with applications and locations, the
 * other with names, passwords and status. Writing also demands that the customer is not shared in,
 * which reading does not.
 */
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { offerMailLink, staleLink } from "../outside/mailLinks";
import { ownCustomer } from "../records";
import { demandTexts } from "../users/newUsers";
import { stateById, type World } from "../world";

const INVITATION_MS = 86_400_000;

/** Without `locations` the account reaches all of the customer's. */
export const sampleEndUser = (name: string, oculinView: boolean, locations?: string[], status = "ENABLED"): EndUserAppUser => ({
  connectUserId: name,
  name,
  username: `${name}@customers.example`,
  status,
  oculinView,
  locationsAccess: { allLocations: !locations, locations: locations ?? [] },
});

/** The accounts of the end-user app, by customer. */
export const endUsersOf = stateById((customerId): EndUserAppUser[] => {
  if (customerId === "harbour") return [sampleEndUser("marta", false), sampleEndUser("watchman", true, ["pier-7"])];
  if (customerId === "seven") {
    return [sampleEndUser("reception", false, ["seven-1", "seven-3"]), sampleEndUser("caretaker", true, ["seven-3"])];
  }
  return [];
});

/**
 * Turns the named applications into the account's oculinView: "connect+oculin" gives true,
 * "connect" gives false.
 */
function hasCameraApp(applications: unknown) {
  if (applications !== "connect" && applications !== "connect+oculin") throw new Refusal(400, "These applications are not known.");
  return applications === "connect+oculin";
}

function demandPassword(password: unknown) {
  if (typeof password !== "string" || password.length < 6 || password.length > 32) {
    throw new Refusal(400, "A password has 6 to 32 characters.");
  }
}

/** An id that the account holds already may stay, even when its location is gone. */
function checkedAccess(world: World, customerId: string, asked: EndUserAppUser["locationsAccess"], held: string[] = []) {
  const { allLocations, locations } = asked ?? {};
  if (typeof allLocations !== "boolean" || !Array.isArray(locations)) throw new Refusal(400, "The locations are required.");
  // An unknown location has no customer and so counts as foreign, unless the account holds its id:
  // "sold-mill" may stay on an account that has it.
  const isForeign = (id: string) => !held.includes(id) && world.locations.get(id)?.customerId !== customerId;
  if (locations.some(isForeign)) throw new Refusal(400, "A location does not belong to this customer.");
  return { allLocations, locations };
}

export default function endUserRoutes(routes: Routes, world: World) {
  /** By account: only the latest letter counts. */
  const openInvitations = new Map<string, symbol>();

  const allAccounts = () =>
    [...world.customers.keys()].flatMap((customerId) => endUsersOf(world, customerId).map((account) => ({ customerId, account })));

  function managedCustomerId(call: Call, customerId: unknown) {
    const customer = ownCustomer(call, world, customerId);
    if (customer.isSharedIn) throw new Refusal(403, "The users of a shared customer are managed by its own dealer.");
    return customer.customerId;
  }

  // Searches the accounts of all customers, then checks whether the caller may manage the customer
  // found.
  function ownAccount(call: Call, connectUserId: unknown) {
    const found = allAccounts().find(({ account }) => account.connectUserId === connectUserId);
    if (!found) throw new Refusal(404, "This user does not exist.");
    managedCustomerId(call, found.customerId);
    return found;
  }

  function addAccount(customerId: string, fields: Omit<EndUserAppUser, "connectUserId" | "status">) {
    // The comparison ignores case and covers all customers, so "Marta" and "marta" before the same
    // domain clash.
    if (allAccounts().some(({ account }) => account.username.toLowerCase() === fields.username.toLowerCase())) {
      throw new Refusal(409, "The user could not be created.", { internalError: "A user with this email address already exists." });
    }
    const account = { ...fields, connectUserId: world.newId("end-user"), status: "VALIDATING" };
    endUsersOf(world, customerId).push(account);
    return account;
  }

  function invite(call: Call, account: EndUserAppUser) {
    // Each letter gets a symbol that equals no other. A further letter replaces it in the map,
    // which leaves the link and the timer of the earlier one without effect.
    const invitation = Symbol();
    // The status counts too, so a link works once, and not after the account has expired or been
    // disabled.
    const isOpen = () => openInvitations.get(account.connectUserId) === invitation && account.status === "VALIDATING";
    openInvitations.set(account.connectUserId, invitation);
    account.status = "VALIDATING";
    world.clock.after(INVITATION_MS, () => {
      if (isOpen()) account.status = "EXPIRED";
    });
    const link = offerMailLink(call, world, () => {
      if (!isOpen()) throw staleLink();
      account.status = "ENABLED";
      return "Your Velmora Connect account is ready.";
    });
    world.send({ to: account.username, subject: "Welcome to Velmora Connect", link });
    return ok(call);
  }

  function listAccounts(call: Call) {
    const { customerId, connectUserId } = call.req.query();
    // Asks ownCustomer alone, so the accounts of a shared customer can be seen here though not
    // changed.
    const accounts = endUsersOf(world, ownCustomer(call, world, customerId).customerId);
    return ok(call, { items: accounts.filter((account) => !connectUserId || account.connectUserId === connectUserId) });
  }

  // Makes a fresh object each time, so that no two accounts share one array of locations.
  const everywhere = () => ({ allLocations: true, locations: [] });

  routes.get("/v1/connect/velmoraconnectusers", listAccounts);

  routes.post("/v1/connect/velmoraconnectusers", async (call) => {
    const body = await call.req.json();
    const customerId = managedCustomerId(call, body.customerId);
    demandTexts(body, ["username"]);
    const locationsAccess = checkedAccess(world, customerId, body.locationsAccess ?? everywhere());
    // The applications are checked while the arguments are built, so a refusal comes before the
    // account is added.
    return invite(call, addAccount(customerId, { username: body.username, oculinView: hasCameraApp(body.applications), locationsAccess }));
  });

  routes.post("/v1/connect/velmoraconnectusers/resend", async (call) => {
    const { account } = ownAccount(call, (await call.req.json()).velmoraConnectUserId);
    if (!["VALIDATING", "EXPIRED"].includes(account.status)) throw new Refusal(409, "This user has no open invitation.");
    return invite(call, account);
  });

  routes.put("/v1/connect/velmoraconnectusers", async (call) => {
    const body = await call.req.json();
    const { customerId, account } = ownAccount(call, body.connectUserId);
    // Here the two access fields lie directly in the body. The ids held so far are passed along,
    // so that one whose location is gone does not block the change.
    const locationsAccess = checkedAccess(world, customerId, body, account.locationsAccess?.locations);
    Object.assign(account, { oculinView: hasCameraApp(body.applications), locationsAccess });
    return ok(call);
  });

  routes.get("/v1/connect/users", listAccounts);

  routes.post("/v1/connect/users", async (call) => {
    const body = await call.req.json();
    const customerId = managedCustomerId(call, body.customerId);
    demandTexts(body, ["name", "username"]);
    demandPassword(body.password);
    const { name, username } = body;
    return invite(call, addAccount(customerId, { name, username, oculinView: false, locationsAccess: everywhere() }));
  });

  routes.put("/v1/connect/users", async (call) => {
    const body = await call.req.json();
    const { account } = ownAccount(call, body.connectUserId);
    demandTexts(body, ["name", "email"]);
    // A password of null skips the check; a missing one is refused like one that is too short.
    if (body.password !== null) demandPassword(body.password);
    if (![undefined, "ENABLED", "DISABLED"].includes(body.status)) throw new Refusal(400, "This status is not known.");
    // Without a status in the body the account keeps its own. DISABLED also closes an open
    // invitation, as its link needs VALIDATING.
    Object.assign(account, { name: body.name, status: body.status ?? account.status });
    return ok(call);
  });

  routes.delete("/v1/connect/users", async (call) => {
    const { ids } = await call.req.json();
    if (!Array.isArray(ids) || ids.length === 0) throw new Refusal(400, "The users are required.");
    // Repeated ids are dropped and all accounts are found before any is removed. Removing the same
    // account twice would look for it in vain, get index -1, and splice would then take the last
    // account of the list.
    for (const { customerId, account } of [...new Set(ids)].map((id) => ownAccount(call, id))) {
      const accounts = endUsersOf(world, customerId);
      accounts.splice(accounts.indexOf(account), 1);
      // Closes the link of a letter that is still under way.
      openInvitations.delete(account.connectUserId);
    }
    return ok(call);
  });
}

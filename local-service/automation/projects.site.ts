/*
 * Fills the world with sample customers whose locations cover the states that a project can be in.
 * The harbour accounts are written directly into the dealer company's list. Most other locations
 * are built by adding devices and then running the lifecycle functions on the first controller, so
 * their accounts come about as they would through requests. States that those functions don't
 * produce, such as a second project or another dealer's, are set as plain fields.
 */
import { seeder } from "../seed/customerBook";
import { DEALER_COMPANY } from "../seed/people";
import type { Customer, Device, World } from "../world";
import { automationSiteOf } from "./automationSites";
import { partnerAccountsOf } from "./partnerAccounts";
import { createProject, inviteCustomer, register } from "./projectLifecycle";
import { routinesOf } from "./routines.routes";

const orrin = { name: "Orrin amplifier", brand: "Orrin", model: "OR-1", type: "ORRIN" };
/**
 * The room id is derived from the name: "Live Room" becomes "live-room".
 */
const inRoom = (roomName: string) => ({ roomName, roomId: roomName.toLowerCase().replaceAll(" ", "-") });
/**
 * The keys are spelled out as undefined so that they overwrite a room set earlier when spread or
 * assigned.
 */
const inNoRoom = { roomName: undefined, roomId: undefined };

/** Pier 7's project has been handed over, the boathouse's is from before the subscriptions, and one account is mapped to no location. */
function addHarbourAccounts(world: World) {
  const controller = (commonName: string) => ({ osVersion: "3.4.3", model: "KS-5", lastCheckin: world.clock.isoNow(), commonName });
  // The end date is counted from the world's clock, so the subscription has 200 days left whenever
  // the world is seeded.
  const term = { activationDate: "2025-05-01T00:00:00Z", expirationDate: new Date(world.clock.now() + 200 * 86_400_000).toISOString() };
  const common = { projectType: "KT", connectRequired: false };
  const harbour = { ...common, firstName: "Marta", lastName: "Quill", customerId: "harbour" };
  partnerAccountsOf(world, DEALER_COMPANY).push(
    {
      ...harbour,
      externalAccountId: "4001",
      accountName: "harbour-pier",
      email: "harbour@customers.example",
      locationId: "pier-7",
      controllerId: "controller-1",
      registeredController: controller("ks5-pier"),
      subscriptions: [{ name: "Keystead Connect", ...term }],
      openTickets: 2,
    },
    {
      ...harbour,
      externalAccountId: "5002",
      accountName: "harbour-boathouse",
      locationId: "boathouse",
      registeredController: controller("ks5-boathouse"),
      legacyLicenses: [{ name: "Farview", expiresDate: term.expirationDate }],
      requiredAction: { type: "DEALER_OF_RECORD_CHANGE", title: "Dealer of record", summary: "Confirm that you look after this system." },
    },
    { ...common, externalAccountId: "5003", accountName: "tate-residence", firstName: "Erin", lastName: "Tate" },
  );
  // The flags are set by hand because the account above already has a registered controller, and
  // register would refuse it with 409. If the device is absent, the fields go to a throwaway
  // object.
  Object.assign(world.devices.get("controller-1") ?? {}, { hasProject: true, registered: true });
  // This needs the pier-7 account pushed above, as inviting without an account throws.
  inviteCustomer(automationSiteOf(world, "pier-7"), "harbour@customers.example", "COMPLETE");
}

/**
 * A location for each state of a project. Its first controller is "<location>-main", its second "<location>-second".
 *
 *   ashgrove   manor (registered; a secondary, three rooms, routines, one unapplied change, "manor-switch"),
 *              studio (Orrin, unregistered; the second is a zone), new-build (two free controllers, "new-build-switch"),
 *              duplex (two projects), cottage (pending handoff), hayloft (expired handoff), loft (another dealer's project)
 *   lakeside   lakeside-home, shared in
 */
export default function addProjects(world: World) {
  addHarbourAccounts(world);
  const add = seeder(world);

  function addSite(customer: Customer, locationId: string, name: string, ...controllers: Partial<Device>[]) {
    const location = add.location(customer, locationId, name);
    // The first controller gets the "-main" id and any later one "-second", so a third would
    // repeat an id. The given fields come last and can replace the default name.
    controllers.forEach((fields, n) => {
      add.device(location, "controller", `${locationId}-${n ? "second" : "main"}`, { name: `${name} controller`, ...fields });
    });
    return { location, site: automationSiteOf(world, locationId) };
  }

  // Only the first controller gets a project and a registration; a second one stays as its fields
  // describe it.
  function addRegistered(...description: Parameters<typeof addSite>) {
    const added = addSite(...description);
    createProject(added.site, added.site.controllers[0]);
    register(added.site, added.site.controllers[0]);
    return added;
  }

  const ashgrove = add.customer("ashgrove", { businessName: "Ashgrove Estates", firstName: "Nora", lastName: "Ashgrove" });

  const manor = addRegistered(ashgrove, "manor", "Manor", {}, { name: "Library controller", model: "KS-1", ...inRoom("Library") });
  add.device(manor.location, "switch", "manor-switch", inRoom("Kitchen"));
  // The slice leaves out the first room and marks the second and third as part of the project
  // under their own names.
  for (const room of manor.site.rooms.slice(1, 3)) Object.assign(room, { syncToProject: true, nameInProject: room.name });
  manor.site.countChange();
  for (const name of ["Good Night", "Welcome Home"]) routinesOf(manor.site).install(name);

  const zone = { ...orrin, name: "Patio zone", isZoneConfig: true, ...inRoom("Patio") };
  const studio = addSite(ashgrove, "studio", "Studio", { ...orrin, ...inRoom("Live Room") }, zone);
  // There is no register call after this, which is what leaves the studio with a project but
  // unregistered.
  createProject(studio.site, studio.site.controllers[0]);

  // The licence waits on the device: register copies it into the account's legacy licences when
  // this controller is registered.
  const bundledLicense = { name: "Farview Services", expiresDate: new Date(world.clock.now() + 365 * 86_400_000).toISOString() };
  const newBuild = addSite(
    ashgrove,
    "new-build",
    "New Build",
    { ...inNoRoom, bundledLicense },
    { ...orrin, ...inNoRoom, hasProjectRemains: true },
  );
  add.device(newBuild.location, "switch", "new-build-switch");
  newBuild.site.addRoom({ id: "living-room", name: "Living Room" });

  // The second project exists only as a flag on the device, so the account still belongs to the
  // main controller.
  addRegistered(ashgrove, "duplex", "Duplex", {}, { name: "Upstairs controller", hasProject: true, ...inRoom("Upstairs") });
  inviteCustomer(addRegistered(ashgrove, "cottage", "Cottage", {}).site, ashgrove.email);
  // The explicit status dates this invitation seven days in the past, whereas the cottage's takes
  // the default, PENDING, and runs for seven more.
  inviteCustomer(addRegistered(ashgrove, "hayloft", "Hayloft", {}).site, ashgrove.email, "EXPIRED");
  // Setting the flags directly bypasses createProject and register, so no account is opened for
  // this location by either.
  addSite(ashgrove, "loft", "Loft", { hasProject: true, registered: true }).site.isManagedElsewhere = true;

  // The shared-in flag makes the registration orders answer 403 for this location.
  addRegistered(add.customer("lakeside", { firstName: "Pia", lastName: "Lakeside", isSharedIn: true }), "lakeside-home", "Lake House", {});
}

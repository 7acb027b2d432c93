/*
 * Moves a controller through the life of its project: create, register, hand over to the customer,
 * unregister, clear. Each step changes the device and the location's account together, since both
 * record the registration. The order is enforced: registering needs a project, and clearing needs
 * the controller to be unregistered. Creating and registering open an account if the location has
 * none, whereas inviting a customer requires one.
 */
import type { InviteStatus } from "~/services/slices/automationAccounts.slice";
import { Refusal } from "../answers";
import type { Device, World } from "../world";
import { type AutomationSite, projectTypeOf } from "./automationSites";
import { existing, type PartnerAccount } from "./partnerAccounts";

const INVITATION_MS = 7 * 86_400_000;

/**
 * The state changes at once, and the world's clock settles it later. Whether there is a project is
 * read when the timer fires, not when the restart begins, so a change made in between counts.
 */
export function restartDirector(world: World, controller: Device, durationMs: number) {
  controller.director = "initializing";
  world.clock.after(durationMs, () => {
    controller.director = controller.hasProject ? undefined : "connected";
  });
}

/**
 * The new id is one above the highest in the company, and at least 5001: ids 4001, 5002 and 5003
 * give 5004, and an empty list gives 5001. The ids must be numeric strings, because a single NaN
 * would make the maximum NaN.
 */
function openAccount(site: AutomationSite): PartnerAccount {
  const { customer, locationId, companyAccounts } = site;
  const account = {
    externalAccountId: String(Math.max(5000, ...companyAccounts.map(({ externalAccountId }) => Number(externalAccountId))) + 1),
    accountName: locationId,
    projectType: "KT",
    connectRequired: false,
    firstName: customer?.firstName,
    lastName: customer?.lastName,
    customerId: customer?.customerId,
    locationId,
    temporaryLogin: { email: `${locationId}@setup.keystead.example`, password: crypto.randomUUID().slice(0, 13) },
  };
  companyAccounts.push(account);
  return account;
}

/** Gives the controller a project, and the location an account if it has none. */
export function createProject(site: AutomationSite, controller: Device) {
  Object.assign(controller, { hasProject: true, hasProjectRemains: false, director: undefined });
  Object.assign(site.account ?? openAccount(site), { controllerId: controller.deviceId, projectType: projectTypeOf(controller) });
  const room = site.roomOf(controller);
  // A name that the room already has in the project is kept; the default room is never marked for
  // syncing here.
  if (room && !room.isDefault) Object.assign(room, { syncToProject: true, nameInProject: room.nameInProject || room.name });
}

/** With the location's account, or with `linked`, which then takes its place. */
export function register(site: AutomationSite, controller: Device, linked?: PartnerAccount) {
  // All the refusals come before the first change, so a refused registration leaves device and
  // accounts as they were.
  if (!controller.hasProject) throw new Refusal(409, "The controller has no project.");
  if (site.account?.registeredController) throw new Refusal(409, "This location already has a registered controller.");
  if (linked?.registeredController) throw new Refusal(409, "That account is bound to another controller.");
  if (linked) {
    // The old account lets go of the location before the linked one takes it. Otherwise two
    // accounts would claim the same location, and the lookup of site.account below could land on
    // the wrong one.
    if (site.account) Object.assign(site.account, { locationId: undefined, customerId: undefined, controllerId: undefined });
    Object.assign(linked, { locationId: site.locationId, customerId: site.customer?.customerId });
  }
  const { deviceId, firmware, model } = controller;
  controller.registered = true;
  // Without a bundled licence the legacyLicenses key is absent from the assigned object, so
  // licences that the account already lists are kept.
  Object.assign(site.account ?? openAccount(site), {
    controllerId: deviceId,
    projectType: projectTypeOf(controller),
    registeredController: { osVersion: firmware, model, lastCheckin: site.world.clock.isoNow(), commonName: `keystead-${deviceId}` },
    // A licence that came with the controller makes its account one that can be invited to upgrade.
    ...(controller.bundledLicense ? { legacyLicenses: [controller.bundledLicense] } : {}),
  });
}

/** Also where only one side knows of the registration. A finished handoff ends with it; an open invitation stays. */
export function unregister({ account }: AutomationSite, controller: Device) {
  const isInAccount = account?.registeredController && account.controllerId === controller.deviceId;
  if (!isInAccount && !controller.registered) {
    throw new Refusal(400, "The controller is not registered.", { internalError: "account does not have a registered device" });
  }
  controller.registered = false;
  // If only the device carried the flag, the account is left alone: it may be registered to
  // another controller.
  if (!isInAccount) return;
  // The controllerId stays, so the account goes on pointing at this controller until its project
  // is cleared.
  account.registeredController = undefined;
  if (account.handoff?.status === "COMPLETE") account.handoff = undefined;
}

export function clearProject(site: AutomationSite, controller: Device) {
  if (controller.registered) throw new Refusal(409, "The controller must be unregistered before its project can be cleared.");
  Object.assign(controller, { hasProject: false, hasProjectRemains: false, automationChangeCounter: 0 });
  if (site.account?.controllerId === controller.deviceId) site.account.controllerId = undefined;
  // While the site still has a primary controller, the contents and the room flags are kept. They
  // are reset only once none is left.
  if (site.primary) return;
  site.contents.clear();
  for (const room of site.rooms) Object.assign(room, { syncToProject: false, hideFromNavigator: false });
}

export function inviteCustomer(site: AutomationSite, invitedEmail: string, status: InviteStatus = "PENDING") {
  // An expired invitation is dated seven days back, any other status seven days ahead.
  const expiry = site.world.clock.now() + (status === "EXPIRED" ? -INVITATION_MS : INVITATION_MS);
  const handoff = { status, invitedEmail, approxExpiry: new Date(expiry).toISOString() };
  // Without an account this throws a 404. An earlier handoff is replaced, and the returned object
  // is the very one that the account now holds.
  existing(site.account).handoff = handoff;
  return handoff;
}

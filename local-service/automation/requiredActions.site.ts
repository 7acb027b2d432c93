/*
 * Seeds one customer with locations whose accounts wait on different kinds of required action. A
 * shared helper first builds the ordinary state: location, controller, project, registration and
 * account. The code after it bends that state until it fits the action, for instance by deleting
 * the controller or moving it to another location. The second step matters because
 * requiredActionOf drops some kinds of action on reading once their cause is gone, so a state that
 * does not fit would lose its action at the first request.
 */
import type { RequiredActionType } from "~/automation/required-actions/requiredActions";
import type { RequiredAction } from "~/automation/required-actions/requiredActions.slice";
import { seeder } from "../seed/customerBook";
import type { Device, World } from "../world";
import { automationSiteOf } from "./automationSites";
import { existing } from "./partnerAccounts";
import { createProject, register, unregister } from "./projectLifecycle";

const DAY_MS = 86_400_000;

/**
 * Narrows the type field to the known kinds, so a misspelt kind in a call below fails to compile.
 */
type Action = RequiredAction & { type: RequiredActionType };

/**
 * An account for each kind of required action, named like its location. They belong to the customer "wren":
 *
 *   wren-update, wren-loomwright (OS updates), wren-offline (information), wren-link (controller claimed),
 *   wren-transfer (its controller stands in wren-store), wren-twins (two projects), wren-takeover, wren-dealer (association),
 *   wren-claim, wren-register (unclaimed, mapped), wren-new (unclaimed, unmapped)
 */
export default function addRequiredActions(world: World) {
  const add = seeder(world);
  const customer = add.customer("wren", { businessName: "Wren Court", firstName: "Idris", lastName: "Wren" });
  const { customerId, displayAs: customerName } = customer;
  const inDays = (days: number) => new Date(world.clock.now() + days * DAY_MS).toISOString();

  // The device is added before the site is read, because the first entry of site.controllers is
  // what gets the project and the registration. controllerFields are spread last and so override
  // the defaults, the name included.
  function addBlocked(locationId: string, locationName: string, action: Action, controllerFields: Partial<Device> = {}) {
    const location = add.location(customer, locationId, locationName);
    add.device(location, "controller", `${locationId}-main`, { name: `${locationName} controller`, ...controllerFields });
    const site = automationSiteOf(world, locationId);
    const [controller] = site.controllers;
    createProject(site, controller);
    register(site, controller);
    // The caller's data comes last and wins over the four fields filled in here. The transfer
    // below uses this to add its current and target names beside the ids.
    const requiredAction: RequiredAction = { ...action, data: { customerId, customerName, locationId, locationName, ...action.data } };
    const account = Object.assign(existing(site.account), { requiredAction, phone: customer.phone, email: customer.email });
    return { location, site, controller, account };
  }

  const update = addBlocked(
    "wren-update",
    "Garden Flat",
    { type: "CONTROLLER_UPGRADE_THROUGH_VELMORA", summary: "OS 3.3.1 is out of date.", info: "The controller restarts once." },
    { firmware: "3.3.1" },
  );
  update.account.connectRequired = true;
  // Dates count from the world's clock, not the machine's. The first term began 100 days ago and
  // ends in 265, which makes 365 days.
  update.account.subscriptions = [
    { name: "Keystead Connect", activationDate: inDays(-100), expirationDate: inDays(265) },
    { name: "Keystead Assist Premium", activationDate: inDays(-40), expirationDate: "0001-01-01T00:00:00Z" },
  ];

  // The firmware must differ from CURRENT_OS in requiredActions.ts, or this action would end the
  // first time it is read.
  const loomwright = addBlocked(
    "wren-loomwright",
    "Coach House",
    { type: "CONTROLLER_UPGRADE_THROUGH_LOOMWRIGHT", info: "This version can only be updated with Loomwright Pro." },
    { firmware: "3.2.0" },
  );
  // A year that ran out 135 days ago: from -500 to -135 is 365 days.
  loomwright.account.subscriptions = [{ name: "Farview", activationDate: inDays(-500), expirationDate: inDays(-135) }];

  const offline = { title: "Controller Offline", description: "The controller has not checked in. Check its power and network." };
  addBlocked("wren-offline", "Pool House", { type: "CONTROLLER_OFFLINE", ...offline }, add.offline);

  const link = addBlocked("wren-link", "Gate Lodge", { type: "LINK_ACCOUNT_TO_LOCATION", summary: "The account is not mapped." });
  // Only the account loses its mapping. The controller keeps its locationId, and resolving the
  // action reads the location from there. The action's data was filled earlier and still names
  // both.
  Object.assign(link.account, { locationId: undefined, customerId: undefined });

  const store = add.location(customer, "wren-store", "Store");
  const data = {
    currentCustomerName: customerName,
    currentLocationName: store.name,
    targetCustomerName: customerName,
    targetLocationName: "Penthouse",
  };
  // The account stays mapped to the Penthouse, which the resolution takes as the target, while the
  // controller is put in the store.
  addBlocked("wren-transfer", "Penthouse", { type: "TRANSFER_CONTROLLER_TO_LOCATION", data }).controller.locationId = store.locationId;

  const twins = addBlocked("wren-twins", "Twin Flats", { type: "REDUCE_NUMBER_OF_DIRECTORS" });
  // With hasProject set, two controllers of the location count as having a project. The action
  // ends as soon as fewer than two do.
  add.device(twins.location, "controller", "wren-twins-second", { name: "Upper flat controller", hasProject: true });
  // Read only after the second controller has been added, so that the list can name both.
  const offendingControllers = twins.site.controllers.map(({ deviceId, name, macAddress }) => ({ id: deviceId, name, macAddress }));
  // addBlocked has already set data, so the empty object only satisfies the optional type.
  Object.assign(twins.account.requiredAction.data ?? {}, { offendingControllers });

  const takeover = addBlocked("wren-takeover", "Old Mill", { type: "TAKEOVER", summary: "Another dealer set this system up." });
  add.device(takeover.location, "hub", "wren-takeover-hub");
  addBlocked("wren-dealer", "Orangery", {
    type: "DEALER_OF_RECORD_CHANGE",
    title: "Dealer of Record",
    description: "Confirm in the location's project settings that you look after this system.",
  });

  const claim = addBlocked("wren-claim", "Stables", { type: "CLAIM_CONTROLLER_TO_LOCATION_EXISTING" });
  // The location must hold no controller at all, since a single one there ends this action. The
  // account's reference goes too, so that it does not point at a deleted device.
  world.devices.delete(claim.controller.deviceId);
  claim.account.controllerId = undefined;

  // Both locations are built in full before the loop body runs. addBlocked registers the
  // controller, and a registered controller ends these two actions, so the registration is taken
  // back here.
  for (const { site, controller } of [
    addBlocked("wren-register", "Dairy", { type: "REGISTER_TO_ACCOUNT_IN_LOCATION_EXISTING" }),
    addBlocked("wren-new", "Granary", { type: "REGISTER_TO_ACCOUNT_IN_LOCATION_NEW" }),
  ]) {
    unregister(site, controller);
  }
}

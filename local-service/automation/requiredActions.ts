/*
 * Decides when an account's required action is over. Some kinds end by themselves:
 * requiredActionOf tests their rule against the current devices and account whenever the action is
 * read. Others have a resolution that resolveRequiredAction runs on request, and takeovers are
 * settled separately. The action lives on the account itself, so each of these ways ends by
 * clearing that one field.
 */
import type { RequiredActionType } from "~/automation/required-actions/requiredActions";
import { Refusal } from "../answers";
import { transferDevice } from "../devices/deviceLifecycle";
import { devicesAt, isAutomationController, isConnected } from "../records";
import type { Device, User, World } from "../world";
import { automationSiteOf } from "./automationSites";
import type { PartnerAccount } from "./partnerAccounts";

/**
 * Compared for equality, so any other version, even a higher one, keeps the update action open.
 */
const CURRENT_OS = "3.4.3";

type Situation = { world: World; account: PartnerAccount; controller?: Device };
type ByType<Rule> = Partial<Record<string, Rule>> & Partial<Record<RequiredActionType, Rule>>;

const situationOf = (world: World, account: PartnerAccount): Situation => ({
  world,
  account,
  controller: world.devices.get(account.controllerId ?? ""),
});

/**
 * Searches by location rather than by the account's controllerId, so it also finds controllers
 * that the account does not know.
 */
const controllersOf = ({ world, account }: Situation) => devicesAt(world, account.locationId ?? "").filter(isAutomationController);

/** These end when their cause has been removed, wherever that was done. */
const hasEnded: ByType<(situation: Situation) => unknown> = {
  CONTROLLER_UPGRADE_THROUGH_LOOMWRIGHT: ({ controller }) => controller?.firmware === CURRENT_OS,
  CONTROLLER_OFFLINE: ({ controller }) => controller && isConnected(controller),
  REGISTER_TO_ACCOUNT_IN_LOCATION_NEW: ({ controller }) => controller?.registered,
  REGISTER_TO_ACCOUNT_IN_LOCATION_EXISTING: ({ controller }) => controller?.registered,
  CLAIM_CONTROLLER_TO_LOCATION_NEW: ({ account }) => account.locationId,
  CLAIM_CONTROLLER_TO_LOCATION_EXISTING: (situation) => controllersOf(situation).length > 0,
  REDUCE_NUMBER_OF_DIRECTORS: (situation) => controllersOf(situation).filter(({ hasProject }) => hasProject).length < 2,
};

/**
 * Stops a resolution with a 409 before it changes anything, and gives the compiler a controller
 * that is surely there.
 */
function claimed(controller?: Device) {
  if (!controller) throw new Refusal(409, "The account's controller is no longer claimed.");
  return controller;
}

/** These are resolved on request. */
const resolutions: ByType<(situation: Situation, user: User) => void> = {
  CONTROLLER_UPGRADE_THROUGH_VELMORA({ account, controller }) {
    claimed(controller).firmware = CURRENT_OS;
    // The account keeps its own record of the version, which would otherwise still show the old
    // one.
    if (account.registeredController) account.registeredController.osVersion = CURRENT_OS;
  },
  LINK_ACCOUNT_TO_LOCATION({ world, account, controller }) {
    // The location comes from the controller, since the account is the side that lacks the
    // mapping.
    const location = world.locations.get(claimed(controller).locationId ?? "");
    if (!location) throw new Refusal(409, "The controller is in no location.");
    Object.assign(account, { locationId: location.locationId, customerId: location.customerId });
  },
  TRANSFER_CONTROLLER_TO_LOCATION({ world, account, controller }, user) {
    transferDevice(world, claimed(controller), world.locations.get(account.locationId ?? ""), user);
  },
  // The dealer's word is all that these two ask for.
  LINK_LOCATION_TO_ACCOUNT() {},
  DEALER_OF_RECORD_CHANGE() {},
};

/**
 * Reading has a side effect: an action whose rule holds is cleared from the account. A kind
 * without a rule in hasEnded stays until something else clears it.
 */
export function requiredActionOf(world: World, account: PartnerAccount | undefined) {
  if (account?.requiredAction && hasEnded[account.requiredAction.type]?.(situationOf(world, account))) account.requiredAction = undefined;
  return account?.requiredAction;
}

/** A takeover has been finished at the location. */
export function settleTakeover(world: World, locationId: string) {
  const { account } = automationSiteOf(world, locationId);
  // Matches by prefix, so any kind whose name begins with TAKEOVER is settled, and other kinds are
  // left.
  if (account?.requiredAction?.type.startsWith("TAKEOVER")) account.requiredAction = undefined;
}

export function resolveRequiredAction(world: World, account: PartnerAccount, type: unknown, user: User) {
  // Reads through requiredActionOf, so a request for an action that has meanwhile ended by itself
  // gets the 409.
  const required = requiredActionOf(world, account);
  if (!required || required.type !== type) throw new Refusal(409, "That action is not required.");
  const resolve = resolutions[required.type];
  if (!resolve) throw new Refusal(400, "That action can't be resolved by request.");
  resolve(situationOf(world, account), user);
  // Cleared only after the resolution has returned. If that throws a Refusal, the action stays and
  // can be tried again.
  account.requiredAction = undefined;
}

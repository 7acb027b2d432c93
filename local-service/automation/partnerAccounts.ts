import type { KeysteadCustomerAccount } from "~/automation/keystead-accounts/keysteadAccounts.slice";
import type { InviteInfo, InviteStatus } from "~/services/slices/automationAccounts.slice";
import { type Call, Refusal } from "../answers";
import { ownLocation } from "../records";
import { DEALER_COMPANY } from "../seed/people";
import { stateById, type World } from "../world";

/** A customer's account at the automation brand. With a `locationId` it is that location's automation account. */
export type PartnerAccount = KeysteadCustomerAccount & {
  controllerId?: string;
  /** What the dealer signs in with until the handoff. */
  temporaryLogin?: { email: string; password: string };
  handoff?: InviteInfo & { status: InviteStatus; preselectedSubscription?: string };
  excludeAssist?: boolean;
  openTickets?: number;
  upgradeInvite?: { status: "PENDING" | "DECLINED" | "ACCEPTED"; preselectedSubscription?: string };
  legacyLicenses?: { name: string; expiresDate: string }[];
};

/** By company: the customer accounts that it keeps at the automation brand. */
export const partnerAccountsOf = stateById((): PartnerAccount[] => []);

/** By company: the brand's dealer logins that it is linked to. */
export const dealerMappingsOf = stateById((companyId) => new Set(companyId === DEALER_COMPANY ? ["brightwire"] : []));

/** The account mapped to one of the caller's locations, if any. */
export function accountAt(call: Call, world: World, locationId: unknown) {
  const location = ownLocation(call, world, locationId);
  return partnerAccountsOf(world, call.var.user.companyId).find((account) => account.locationId === location.locationId);
}

export function existing(account: PartnerAccount | undefined): PartnerAccount {
  if (!account) throw new Refusal(404, "The account could not be found.");
  return account;
}

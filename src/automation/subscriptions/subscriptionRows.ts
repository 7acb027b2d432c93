/*
 * Turns system subscriptions, the invite status and an older licence into rows of ready text for
 * display. The names are shortened here, and `planOffer` matches on the short forms, so the two
 * have to change together.
 */
import dayjs from "dayjs";
import { formatStoredDay } from "~/services/format/formatStoredDay";
import { serviceNow } from "~/services/serviceClock";
import { isUnsetDate } from "../keystead-accounts/subscriptionTerms";
import type { LegacyLicense, SystemSubscription } from "./subscriptions.slice";

export type ProjectSubscriptionRow = { subscription: string; renewalDate: string; subscriptionStatus: string };

/** In place of a plan's name it means that there is no plan. */
export const NO_VALUE = "—";

/**
 * An end in the past outweighs a cancellation: a canceled plan that has run out reads "Expired".
 * An unset date gives a dash and cannot expire.
 */
function row(subscription: string, expiry: string, isCanceled = false): ProjectSubscriptionRow {
  const end = isUnsetDate(expiry) ? undefined : dayjs(expiry);
  const runningStatus = isCanceled ? "Canceled" : "Active";
  return {
    subscription,
    renewalDate: (end && formatStoredDay(expiry)) || NO_VALUE,
    subscriptionStatus: end?.isBefore(serviceNow()) ? "Expired" : runningStatus,
  };
}

const OPEN_INVITES: Record<string, string | undefined> = { PENDING: "Pending", DECLINED: "Declined" };

/** A project's subscriptions; without any, its upgrade invite and its older licence; without those, one placeholder. */
export function subscriptionRows(system: SystemSubscription[], inviteStatus = "", license?: LegacyLicense): ProjectSubscriptionRow[] {
  if (system.length > 0)
    return system.map(({ subscriptionType, expirationDate, canceled }) =>
      row(subscriptionType?.name.replace("Keystead ", "") ?? "", expirationDate, canceled),
    );
  // Other statuses, such as ACCEPTED, find no entry and add no row.
  const subscriptionStatus = OPEN_INVITES[inviteStatus];
  const rows = [
    ...(subscriptionStatus ? [{ subscription: "Connect", renewalDate: NO_VALUE, subscriptionStatus }] : []),
    ...(license ? [row(license.name.replace(" Services", ""), license.expiresDate)] : []),
  ];
  // The result is never empty, so its first row can be read without a check.
  return rows.length > 0 ? rows : [{ subscription: NO_VALUE, renewalDate: NO_VALUE, subscriptionStatus: NO_VALUE }];
}

import { formatStoredDay } from "~/services/format/formatStoredDay";
import { serviceNow } from "~/services/serviceClock";
import type { KeysteadCustomerAccount } from "./keysteadAccounts.slice";

type Subscription = NonNullable<KeysteadCustomerAccount["subscriptions"]>[number];
type Holder = Pick<KeysteadCustomerAccount, "connectRequired">;

export const isUnsetDate = (text?: string) => !text || text === "0001-01-01T00:00:00Z";

/** In milliseconds; infinite for a subscription that does not expire. */
const parseExpirationDate = (text?: string) => (isUnsetDate(text) ? Infinity : Date.parse(text ?? ""));

const endOf = ({ expirationDate }: Subscription) => parseExpirationDate(expirationDate);
const isActive = (subscription: Subscription) => endOf(subscription) > serviceNow();
const isExpired = (subscription: Subscription) => endOf(subscription) <= serviceNow();

/** By part of the name: "Keystead Assist Premium" counts as "Keystead Assist" too. */
const ofPlan = (subscriptions: Subscription[] | undefined, plan: string) => subscriptions?.filter(({ name }) => name.includes(plan)) ?? [];

/** The term of the plan's subscription that lasts longest. */
export function formatSubscriptionRange(subscriptions: Subscription[] | undefined, plan: string): string {
  const candidates = ofPlan(subscriptions, plan);
  if (!candidates.length) return "–";
  const last = candidates.reduce((latest, other) => (endOf(other) > endOf(latest) ? other : latest));
  const start = formatStoredDay(last.activationDate);
  return isUnsetDate(last.expirationDate) ? `Since ${start}` : `${start} - ${formatStoredDay(last.expirationDate)}`;
}

/** Orders the texts of `formatSubscriptionRange` by their first day, then by the last. */
export function compareTerms(one: unknown, other: unknown) {
  const sortable = (term: unknown) =>
    String(term)
      .replace(/^Since (.*)/, "$1 - forever")
      .replace(/(\d\d\/\d\d)\/(\d{4})/g, "$2/$1");
  return sortable(one).localeCompare(sortable(other));
}

export function getSubscriptionStatus(subscriptions: Subscription[] | undefined, { connectRequired }: Holder): string {
  if (!subscriptions?.length) return "Pending";
  if (!subscriptions.some(isActive)) return "Expired";
  const hasAssist = ofPlan(subscriptions, "Keystead Assist").some(isActive);
  const isConnectCovered = !connectRequired || ofPlan(subscriptions, "Keystead Connect").some(isActive);
  if (isConnectCovered) return hasAssist ? "Active" : "Active (Connect Only)";
  return hasAssist ? "Active (Assist Only)" : "Pending";
}

/** The report asks only about the plan that gives the account its remote access. */
export function getReportSubscriptionStatus(subscriptions: Subscription[] | undefined, { connectRequired }: Holder): string {
  const counting = ofPlan(subscriptions, connectRequired ? "Keystead Connect" : "Farview");
  if (counting.some(isActive)) return "Subscribed";
  return counting.some(isExpired) ? "Expired" : "Pending";
}

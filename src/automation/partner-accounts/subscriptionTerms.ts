/*
 * Turns an account's subscriptions into display text: the date range of one plan and two kinds of
 * status. Plans are picked by name, and the statuses compare end times with the clock at the
 * moment of the call. A subscription without an end date counts as running for ever.
 */
import { formatServiceTime } from "~/services/format/formatServiceTime";
import type { KeysteadCustomerAccount } from "~/services/slices/keysteadCustomersV1.slice";

type Subscription = NonNullable<KeysteadCustomerAccount["subscriptions"]>[number];
type Holder = Pick<KeysteadCustomerAccount, "connectRequired">;

export const isUnsetDate = (text?: string) => !text || text === "0001-01-01T00:00:00Z";

/** In milliseconds; infinite for a subscription that does not expire. */
const parseExpirationDate = (text?: string) => (isUnsetDate(text) ? Infinity : Date.parse(text ?? ""));

const endOf = ({ expirationDate }: Subscription) => parseExpirationDate(expirationDate);
const isActive = (subscription: Subscription) => endOf(subscription) > Date.now();
/**
 * One that ends at this very millisecond is expired, not active.
 */
const isExpired = (subscription: Subscription) => endOf(subscription) <= Date.now();
const formatDay = (text?: string) => formatServiceTime(text, "MM/DD/YYYY");

/** By part of the name: "Keystead Assist Premium" counts as "Keystead Assist" too. */
const ofPlan = (subscriptions: Subscription[] | undefined, plan: string) => subscriptions?.filter(({ name }) => name.includes(plan)) ?? [];

/** The term of the plan's subscription that lasts longest. */
export function formatSubscriptionRange(subscriptions: Subscription[] | undefined, plan: string): string {
  const candidates = ofPlan(subscriptions, plan);
  if (!candidates.length) return "–";
  // An endless term wins as Infinity: of ends in 2030, unset and 2031, the unset one is kept.
  // Between equal ends the earlier entry stays.
  const last = candidates.reduce((latest, other) => (endOf(other) > endOf(latest) ? other : latest));
  const start = formatDay(last.activationDate);
  return isUnsetDate(last.expirationDate) ? `Since ${start}` : `${start} - ${formatDay(last.expirationDate)}`;
}

export function getSubscriptionStatus(subscriptions: Subscription[] | undefined, { connectRequired }: Holder): string {
  if (!subscriptions?.length) return "Pending";
  if (!subscriptions.some(isActive)) return "Expired";
  const hasAssist = ofPlan(subscriptions, "Keystead Assist").some(isActive);
  // Where Connect is not required it counts as covered. An active Assist alone then gives
  // "Active", but "Active (Assist Only)" where Connect is required.
  const isConnectCovered = !connectRequired || ofPlan(subscriptions, "Keystead Connect").some(isActive);
  if (isConnectCovered) return hasAssist ? "Active" : "Active (Connect Only)";
  return hasAssist ? "Active (Assist Only)" : "Pending";
}

/** The report asks only about the plan that gives the account its remote access. */
export function getReportSubscriptionStatus(subscriptions: Subscription[] | undefined, { connectRequired }: Holder): string {
  const counting = ofPlan(subscriptions, connectRequired ? "Keystead Connect" : "Farview");
  // Active is asked first, so one lapsed and one running subscription give "Subscribed". With no
  // matching plan the answer is "Pending".
  if (counting.some(isActive)) return "Subscribed";
  return counting.some(isExpired) ? "Expired" : "Pending";
}

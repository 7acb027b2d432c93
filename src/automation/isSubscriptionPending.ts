/**
 * Matches the exact text, so a missing status isn't pending.
 */
export const isSubscriptionPending = (subscription: { subscriptionStatus?: string }) => subscription.subscriptionStatus === "Pending";

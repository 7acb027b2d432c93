/*
 * Turns accounts as the service sends them into flat rows of display text for the grid and the
 * report. Both formatters start from `sharedFields` and add what their own view needs. Check-in
 * times pass through two forms: `formatCheckInTime` writes the row's text, and `checkInCellText`
 * later parses that text back into a sortable cell.
 */
import dayjs from "dayjs";
import customParseFormat from "dayjs/plugin/customParseFormat";
import { type LocationIds, locationAddress } from "~/services/session/addresses";
import type { KeysteadCustomerAccount } from "./keysteadAccounts.slice";
import { formatSubscriptionRange, getReportSubscriptionStatus, getSubscriptionStatus, isUnsetDate } from "./subscriptionTerms";

// Without this plugin dayjs ignores the format given in `checkInCellText`, so it has to be
// registered before the first parse.
dayjs.extend(customParseFormat);

/**
 * Used both to write the row's text and to read it back; the two uses must keep the same format.
 */
const CHECK_IN_TEXT = "MM-DD-YYYY h:mm:ss A";
/** Sorts as text in the order of time. */
const CHECK_IN_CELL = "YYYY-MM-DD HH:mm:ss";

/** Empty for a controller that has never checked in. */
export const formatCheckInTime = (time?: string) => (isUnsetDate(time) ? "" : dayjs(time).format(CHECK_IN_TEXT));

export function checkInCellText(checkInText: string, whenUnreadable: string): string {
  if (!checkInText) return "";
  // An unreadable time reaches this point as dayjs's own "Invalid Date" text, which fails to parse
  // again and so yields `whenUnreadable`. "03-04-2025 12:05:09 AM" becomes "2025-03-04 00:05:09".
  const time = dayjs(checkInText, CHECK_IN_TEXT);
  return time.isValid() ? time.format(CHECK_IN_CELL) : whenUnreadable;
}

/**
 * Both ids are needed for an address; callers take undefined to mean a cell without a link.
 */
export const dashboardLink = ({ customerId, locationId }: Partial<LocationIds>) =>
  customerId && locationId ? locationAddress({ customerId, locationId }, "dashboard") : undefined;

/**
 * `noControllerValue` fills the OS version, model and common name. It replaces empty strings as
 * well as missing values, because the fallbacks use `||`. A missing first or last name leaves no
 * stray space.
 */
function sharedFields(account: KeysteadCustomerAccount, noControllerValue: string) {
  const { registeredController: controller, subscriptions } = account;
  return {
    name: [account.firstName, account.lastName].filter(Boolean).join(" "),
    phoneNumber: account.phone || "–",
    email: account.email || "–",
    osVersion: controller?.osVersion || noControllerValue,
    model: controller?.model || noControllerValue,
    lastCheckIn: formatCheckInTime(controller?.lastCheckin),
    keysteadConnectSubscription: formatSubscriptionRange(subscriptions, "Keystead Connect"),
    keysteadAssistSubscription: formatSubscriptionRange(subscriptions, "Keystead Assist"),
    keysteadAssistPremiumSubscription: formatSubscriptionRange(subscriptions, "Keystead Assist Premium"),
    farviewSubscription: formatSubscriptionRange(subscriptions, "Farview"),
    controllerCommonName: controller?.commonName || noControllerValue,
    locationId: account.locationId,
    customerId: account.customerId,
  };
}

export function formatKeysteadAccount(account: KeysteadCustomerAccount) {
  return {
    ...sharedFields(account, "—"),
    accountName: account.accountName ?? "",
    subscriptionStatus: getSubscriptionStatus(account.subscriptions, account),
    projectType: account.projectType,
    externalAccountId: account.externalAccountId,
    requiredAction: account.requiredAction,
  };
}

/**
 * Leaves out the required action, project type and external id, so these rows can't drive the
 * resolve dialogs.
 */
export function formatReportAccount(account: KeysteadCustomerAccount) {
  return {
    ...sharedFields(account, ""),
    accountName: account.accountName,
    subscriptionStatus: getReportSubscriptionStatus(account.subscriptions, account),
  };
}

/**
 * Derived from the formatters, so a field added there appears in the row type by itself.
 */
export type KeysteadAccountRow = ReturnType<typeof formatKeysteadAccount>;
export type ReportAccountRow = ReturnType<typeof formatReportAccount>;

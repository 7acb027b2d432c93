/*
 * Checks the rules behind the account cells without rendering anything: health, subscription
 * terms, their sort order, both subscription statuses and check-in texts. Small builders make
 * subscriptions that differ only in what a case is about. Several tables run the grid's and the
 * report's rule on the same input, to pin down where the two are meant to differ.
 */
import { expect, it } from "vitest";
import { setBrowserZone } from "~test/clock";
import { getAccountHealth } from "../required-actions/requiredActions";
import { subscriptionRows } from "../subscriptions/subscriptionRows";
import { checkInCellText, formatCheckInTime, formatKeysteadAccount, formatReportAccount } from "./accountRows";
import { compareTerms, formatSubscriptionRange, getReportSubscriptionStatus, getSubscriptionStatus } from "./subscriptionTerms";

/**
 * Must match the text that `isUnsetDate` compares with exactly; another spelling of the same
 * moment would count as a real date.
 */
const NEVER = "0001-01-01T00:00:00Z";
const PAST = "2023-12-31T12:00:00";
const FUTURE = "2999-01-02T12:00:00";
/**
 * Leaving out the expiration date makes a subscription that doesn't expire. The default activation
 * date is the source of "01/09/2023" in the expected texts.
 */
const plan = (name: string, expirationDate?: string, activationDate = "2023-01-09T12:00:00") => ({ name, activationDate, expirationDate });
const connect = (until?: string) => plan("Keystead Connect", until);
const assist = (until?: string) => plan("Keystead Assist", until);
const farview = (until?: string) => plan("Farview", until);

// The first two cases show that a missing location outweighs any action type. With a location, an
// unlisted type leaves the account healthy, yet "UNKNOWN" still counts as unmapped.
it.each([
  { locationId: "", type: undefined, health: "warning-unmapped" },
  { locationId: undefined, type: "CONTROLLER_OFFLINE", health: "warning-unmapped" },
  { locationId: "home", type: undefined, health: "healthy" },
  { locationId: "home", type: "LINK_LOCATION_TO_ACCOUNT", health: "healthy" },
  { locationId: "home", type: "OF_A_LATER_RELEASE", health: "healthy" },
  { locationId: "home", type: "UNKNOWN", health: "warning-unmapped" },
])("$type at $locationId is $health", ({ locationId, type, health }) => {
  expect(getAccountHealth({ locationId, requiredAction: type ? { type } : undefined })).toBe(health);
});

// The latest end wins wherever it stands in the list. In the third case the Premium plan counts as
// Assist by its name, and its unset end is infinite, so it beats even the year 2999. A Connect
// plan alone gives Assist only the dash.
it.each([
  { subscriptions: [connect()], text: "–" },
  { subscriptions: [assist(PAST), assist(FUTURE), assist(PAST)], text: "01/09/2023 - 01/02/2999" },
  { subscriptions: [assist(FUTURE), plan("Keystead Assist Premium", NEVER, "2024-03-05T12:00:00")], text: "Since 03/05/2024" },
  { subscriptions: [assist(""), assist()], text: "Since 01/09/2023" },
])("gives Assist the term $text", ({ subscriptions, text }) => {
  expect(formatSubscriptionRange(subscriptions, "Keystead Assist")).toBe(text);
});

it("names the stored days whatever the reader's zone, and sorts terms by them", () => {
  // Midnight UTC is still the evening before in New York, so a conversion to local time would show
  // 12/31/2022 and 07/31/2027 in the checks below.
  setBrowserZone("America/New_York");
  const until = (year: number) => [plan("Farview", `${year}-08-01T00:00:00Z`, "2023-01-01T00:00:00Z")];
  expect(formatSubscriptionRange(until(2027), "Farview")).toBe("01/01/2023 - 08/01/2027");
  expect(subscriptionRows([], "", { name: "Connect Services", expiresDate: "2027-08-01T00:00:00Z" } as never)[0].renewalDate).toBe(
    "08/01/2027",
  );

  // Listed in the expected order. "Since 01/31/2023" is compared as "2023/01/31 - forever", which
  // puts it after every dated end with the same start, as letters follow digits. The dash has no
  // date and comes first.
  const terms = [
    "–",
    "12/31/2021 - 01/31/2024",
    "01/31/2023 - 12/31/2024",
    "01/31/2023 - 01/31/2025",
    "Since 01/31/2023",
    "Since 05/01/2024",
  ];
  // Reversed beforehand, so that a comparator that does nothing would fail.
  expect(terms.toReversed().sort(compareTerms)).toEqual(terms);
});

// The grid weighs Connect and Assist together, the report one plan only. An expired Connect beside
// a running Assist is thus "Active (Assist Only)" in the grid but "Expired" in the report. Where
// Connect isn't required the report looks at Farview, so the last case, which has none, is
// "Pending" there despite two running plans.
it.each([
  { connectRequired: true, subscriptions: undefined, grid: "Pending", report: "Pending" },
  { connectRequired: true, subscriptions: [connect(PAST)], grid: "Expired", report: "Expired" },
  { connectRequired: true, subscriptions: [assist(PAST)], grid: "Expired", report: "Pending" },
  { connectRequired: true, subscriptions: [connect(FUTURE), assist(NEVER)], grid: "Active", report: "Subscribed" },
  { connectRequired: true, subscriptions: [connect(PAST), connect()], grid: "Active (Connect Only)", report: "Subscribed" },
  { connectRequired: true, subscriptions: [connect(PAST), assist()], grid: "Active (Assist Only)", report: "Expired" },
  { connectRequired: true, subscriptions: [farview()], grid: "Pending", report: "Pending" },
  { connectRequired: false, subscriptions: [farview()], grid: "Active (Connect Only)", report: "Subscribed" },
  { connectRequired: false, subscriptions: [connect(), assist()], grid: "Active", report: "Pending" },
])("is $grid in the grid and $report in the report (%#)", ({ subscriptions, grid, report, ...account }) => {
  // `account` holds just `connectRequired`, the rest of the case after destructuring. Comparing
  // both results as a pair shows both when one fails.
  expect([getSubscriptionStatus(subscriptions, account), getReportSubscriptionStatus(subscriptions, account)]).toEqual([grid, report]);
});

it.each([
  { time: "2025-03-04T00:05:09", text: "03-04-2025 12:05:09 AM", cell: "2025-03-04 00:05:09" },
  { time: "2025-03-04T13:05:09", text: "03-04-2025 1:05:09 PM", cell: "2025-03-04 13:05:09" },
  { time: NEVER, text: "", cell: "" },
  { time: "soon", text: "Invalid Date", cell: "—" },
])("shows the check-in $time as '$cell'", ({ time, text, cell }) => {
  expect(formatCheckInTime(time)).toBe(text);
  // Feeds the first function's output to the second, as the grid does, so the two formats are
  // checked against each other.
  expect(checkInCellText(text, "—")).toBe(cell);
});

// The dash for absent controller data belongs to the grid; the report leaves those cells empty.
// Missing phone and email show a dash in both.
it("marks what a bare account lacks, in the grid otherwise than in the report", () => {
  const account = { externalAccountId: "1", projectType: "KT", connectRequired: false, lastName: "Tate" };
  const both = { name: "Tate", phoneNumber: "–", email: "–", lastCheckIn: "", farviewSubscription: "–" };
  expect(formatKeysteadAccount(account)).toMatchObject({ ...both, osVersion: "—", model: "—", controllerCommonName: "—" });
  expect(formatReportAccount(account)).toMatchObject({ ...both, osVersion: "", model: "", controllerCommonName: "" });
});

/*
 * Drives the invitations of one project through the whole app and checks both the texts on screen
 * and the requests that reach the test service. Every test starts from an account with an older
 * Farview licence and both the Zephra invite and the legacy plan switched off, then changes flags,
 * account or answers as it needs. Changes made before `openApp` are there for the first reads;
 * later ones show once the app reads again.
 */
import { screen, waitFor } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { existing } from "~service/automation/partnerAccounts";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { categoryPath, clickWhenOpen } from "~test/projects";
import { siteOf } from "~test/rooms";
import { service } from "~test/service";

const SEND = "POST /v1/accounts/automation/legacy-upgrades";
const CHANGE = "PATCH /v1/accounts/automation/legacy-upgrades/manor";
const STATUS = "GET /v1/accounts/automation/legacy-upgrades/manor";
/**
 * A function, so that the account is looked up when a test uses it and not when the module loads.
 */
const account = () => existing(siteOf("manor").account);

beforeEach(() => {
  // The end lies far ahead, so the licence counts as active. Its date, 01/01/2099, is also what
  // some tests wait for to know that the rows are drawn.
  account().legacyLicenses = [{ name: "Farview Services", expiresDate: "2099-01-01T12:00:00Z" }];
  setFlags({ showZephraInviteUpgrade: false, legacyFarviewOption: false });
});

/**
 * Waits for the Connect option, so a test can click in the dialog straight away.
 */
async function openInvite(button = "Invite To Subscription Plan") {
  const { user } = openApp(categoryPath("manor"));
  await clickWhenOpen(user, button);
  await screen.findByLabelText(/^Keystead Connect/);
  return user;
}

/**
 * These are functions because the table below names the controls before any dialog exists.
 */
const assist = () => screen.getByLabelText(/^Keystead Assist/);
const premium = () => screen.getByTestId("kt-assist-premium-preselected-switch");

// The first click on Premium replaces the preselected Assist, and a second leaves neither
// preselected. Assist is still offered then, so `excludeAssist` stays false and
// `preselectedSubscription` is missing. Clearing the Assist box and ticking it again brings the
// standard preselection back, even after Premium.
it.each([
  { what: "as it opens", clicks: [], sent: { excludeAssist: false, preselectedSubscription: "KT-ASSIST" } },
  { what: "without Assist", clicks: [assist], sent: { excludeAssist: true } },
  { what: "with Assist again", clicks: [premium, assist, assist], sent: { excludeAssist: false, preselectedSubscription: "KT-ASSIST" } },
  { what: "with Premium", clicks: [premium], sent: { excludeAssist: false, preselectedSubscription: "KT-ASSIST-PREMIUM" } },
  { what: "with both switches off", clicks: [premium, premium], sent: { excludeAssist: false } },
])("sends the invite $what", async ({ clicks, sent }) => {
  const user = await openInvite();
  for (const control of clicks) await user.click(control());
  await clickWhenOpen(user, "Send invite");
  await screen.findByText("Invitation successfully sent");
  expect(service.bodies(SEND)).toEqual([{ locationId: "manor", ...sent }]);
  // The button changes its text only after the status has been read again, which shows that
  // closing the dialog led to a new read.
  await screen.findByText("Modify Subscription Invite");
});

it.each([true, false])("modifies and resends a pending invite, combined view: %s", async (ktInternationalAccounts) => {
  setFlags({ ktInternationalAccounts });
  account().upgradeInvite = { status: "PENDING" };
  const user = await openInvite("Modify Subscription Invite");
  await clickWhenOpen(user, "Modify Invite");
  await screen.findByText("Invitation successfully modified");
  await clickWhenOpen(user, "Resend Invite");
  await screen.findByText("Invitation resent successfully");
  // Order matters in this list: the change carries the plans, the resending just its flag. The
  // location is part of the path and so is not in the body.
  expect(service.bodies(CHANGE)).toEqual([
    { excludeAssist: false, preselectedSubscription: "KT-ASSIST", resendInvite: false },
    { resendInvite: true },
  ]);
});

it("refuses the legacy plan, keeps the choice through a failure, and reads the status after Cancel", async () => {
  setFlags({ legacyFarviewOption: true });
  const user = await openInvite();
  // With the legacy plan on offer nothing is preselected, so there is no choice to send yet.
  expect(screen.getByText("Send invite")).toBeDisabled();
  await user.click(screen.getByLabelText(/^Farview/));
  await clickWhenOpen(user, "Send invite");
  await screen.findByText("Only upgrade to Connect is allowed");
  // The refusal comes from the dialog itself, before a request is made.
  expect(service.requests(SEND)).toEqual([]);

  service.refuse(SEND, 500, "", { internalError: "The mail server is down" });
  await user.click(screen.getByLabelText(/^Keystead Connect/));
  await clickWhenOpen(user, "Send invite");
  await screen.findByText("The mail server is down");
  // The dialog is still open after the failure, with its form as it was.
  expect(assist()).toBeChecked();

  // Refused this late so that the first read of the status succeeds and the one after Cancel
  // fails.
  service.refuse(STATUS);
  await clickWhenOpen(user, "Cancel");
  await screen.findByText("Unable to refetch upgrade invite status. Please try again.");
  await screen.findByLabelText("Failed to load upgrade information");
});

// Connect is preselected without the list of plans, so the button can be used although the read
// failed.
it("can still invite to Connect when the plans can't be read", async () => {
  setFlags({ disableInternationalInviteUpgrades: true });
  service.refuse("GET /v1/subscriptions");
  const { user } = openApp(categoryPath("manor"));
  await clickWhenOpen(user, "Invite To Subscription Plan");
  await screen.findByText("The plans could not be read.");
  await clickWhenOpen(user, "Send invite");
  await waitFor(() => expect(service.bodies(SEND)).toMatchObject([{ excludeAssist: false }]));
});

it("offers no plan invite on a project's own card while the Zephra invite stands in for it", async () => {
  setFlags({ showZephraInviteUpgrade: true, ktInternationalAccounts: false });
  openApp(categoryPath("manor"));
  // Waits for the licence row first; on a page not yet drawn the check for the missing button
  // would pass for nothing.
  await screen.findByText("01/01/2099");
  expect(screen.queryByText("Invite To Subscription Plan")).toBeNull();
});

// The date in year 1 stands for "no end". Taken as a real date it would lie in the past and turn
// the status to Expired.
it("does not take a subscription without an end for an expired one", async () => {
  account().subscriptions = [{ name: "Keystead Assist", activationDate: "2025-01-01T12:00:00Z", expirationDate: "0001-01-01T00:00:00Z" }];
  openApp(categoryPath("manor"));
  await waitFor(() => expect(screen.getByTestId("keysteadSubscription_card")).toHaveTextContent(/Assist.*—.*Active$/));
});

it.each([true, false])("does not draw unread subscriptions as none, combined view: %s", async (ktInternationalAccounts) => {
  setFlags({ ktInternationalAccounts });
  // `refuse` returns a function that lifts the refusal, which lets Reload succeed below.
  const recover = service.refuse("GET /v1/systemsubscriptions");
  const { user } = openApp(categoryPath("manor"));
  await screen.findByText("The subscriptions could not be read.");
  expect(screen.queryByText("Renewal/Expiration")).toBeNull();
  recover();
  await clickWhenOpen(user, "Reload");
  await screen.findByText("01/01/2099");
});

it("follows a Zephra invite from the sending to the customer's yes", async () => {
  setFlags({ showZephraInviteUpgrade: true });
  const user = await openInvite("Invite Customer to Zephra");
  expect(screen.queryByText("Invite To Subscription Plan")).toBeNull();
  await clickWhenOpen(user, "Send invite");
  await screen.findByLabelText("Pending customer response.");

  await clickWhenOpen(user, "Invite Customer to Zephra");
  // The answer changes in the service while the dialog is open. The page learns of it through the
  // read that follows Cancel.
  account().upgradeInvite = { status: "ACCEPTED" };
  await clickWhenOpen(user, "Cancel");
  expect(await screen.findByText("Upgrade to Zephra")).toHaveAttribute(
    "href",
    expect.stringMatching(/device\/manor-main\/update-keystead$/),
  );
  expect(screen.queryByLabelText("Pending customer response.")).toBeNull();
});

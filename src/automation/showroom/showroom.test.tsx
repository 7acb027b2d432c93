/*
 * Tests the free plans through the whole app, with a simulated service answering the requests.
 * Each test opens a page as some user, works the menus and dialogs by their visible texts, and
 * checks the page or the requests that were sent. The dealer starts with 2 of 5 plans used:
 * DEMO-4821 is consumed and DEMO-7305 is not. Flags and refusals are set before the step they
 * affect; refuse and loseAnswer return a function that ends the trouble.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { api } from "~/services/api";
import { store } from "~/services/store";
import { dealerMappingsOf } from "~service/automation/partnerAccounts";
import { DEALER_COMPANY } from "~service/seed/people";
import { button, press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { service } from "~test/service";

const CODES = "/v1/subscriptions/codes";
const INVITE = "Invite to Keystead Connect";

/**
 * The customers' answer is put in place before the app opens, so that the page's first request
 * already finds it.
 */
function open(as = "dealer", path = "/account/account-management") {
  service.answer("GET /v1/keystead/customers", { customers: [] });
  return openApp(path, { as }).user;
}

/**
 * Waits for the row's code first, because the rows come with a later answer. The button is
 * searched for within the row, since other rows have a "More" button too.
 */
async function choose(user: UserEvent, rowId: string, action: string) {
  await screen.findByText(`DEMO-${rowId}`);
  await user.click(await within(gridRow(rowId)).findByRole("button", { name: "More" }));
  await user.click(screen.getByText(action));
}

/**
 * A closing MUI dialog stays in the document until its transition ends, so its absence has to be
 * waited for.
 */
const dialogIsGone = () => waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());

it.each([
  { frame: "current", path: "/account/account-management" },
  { frame: "classic", path: "/account/showroom-and-demo-systems" },
])("sends an invitation on the second try and counts it, in the $frame frame", async ({ frame, path }) => {
  setFlags({ ktInternationalAccounts: frame === "current" });
  const recover = service.refuse(`POST ${CODES}`);
  const user = open("dealer", path);
  await screen.findByText("2 / 5");
  await user.click(screen.getByText(INVITE));
  await user.type(screen.getByTestId("email-input"), "lobby@");
  await screen.findByText("Please enter a valid email address");
  expect(button("Send Invite")).toBeDisabled();
  await user.keyboard("wren.example");
  await press(user, "Send Invite");
  await screen.findByText("Failed to send invite.");
  await dialogIsGone();

  recover();
  // Nothing is typed this time: the address must have survived the failed sending, or the button
  // would be disabled.
  await user.click(screen.getByText(INVITE));
  await press(user, "Send Invite");
  await screen.findByText("3 / 5");
  // The last body is the one that counts, as the refused request was recorded before it. An empty
  // inviteCode asks for a new code.
  expect(service.bodies(`POST ${CODES}`).at(-1)).toEqual({ sku: "KT-CONNECT", inviteEmail: "lobby@wren.example", inviteCode: "" });
  await dialogIsGone();
  await user.click(screen.getByText(INVITE));
  // Success, unlike the failure before, has reset the form.
  expect(screen.getByTestId("email-input")).toHaveValue("");
});

it("takes one plan for an invitation whose answer was lost", async () => {
  const user = open();
  await screen.findByText("2 / 5");
  const regain = service.loseAnswer(`POST ${CODES}`);
  await user.click(screen.getByText(INVITE));
  await user.type(screen.getByTestId("email-input"), "van@brightwire.example");
  await press(user, "Send Invite");
  await screen.findByText("Failed to send invite. There was no answer: it may be under way already.");
  await dialogIsGone();

  regain();
  await user.click(screen.getByText(INVITE));
  await press(user, "Send Invite");
  await screen.findByText("Invite sent successfully!");
  await screen.findByText("3 / 5");
  // The lost request had reached the service, so the invitation existed already. The second press
  // must recognise that instead of posting again: one request, and one plan more, from 2 to 3.
  expect(service.requests(`POST ${CODES}`)).toHaveLength(1);
});

it("sends the chosen row's code again, without using up a plan", async () => {
  const user = open();
  await choose(user, "7305", "Resend Invite");
  await user.type(screen.getByTestId("email-input"), ".wrong");
  await user.click(button("Cancel"));
  await dialogIsGone();
  await choose(user, "7305", "Resend Invite");
  await screen.findByText("Reinvite User to Keystead Connect");
  await user.type(screen.getByTestId("email-input"), "s");
  await press(user, "Send Invite");
  await waitFor(() => expect(columnTexts("email")).toEqual(["showroom@brightwire.example", "van@brightwire.examples"]));
  // Both codes are unchanged and the count stays at 2, so the resend reused DEMO-7305 and created
  // nothing.
  expect(columnTexts("code")).toEqual(["DEMO-4821", "DEMO-7305"]);
  expect(screen.getByText("2 / 5")).toBeVisible();
});

it("revokes only when confirmed, and warns of a plan that is in use", async () => {
  const user = open();
  await choose(user, "7305", "Revoke Subscription");
  await screen.findByText("Are you sure you want to remove this invitation?");
  expect(screen.getByRole("dialog")).toHaveTextContent("DEMO-7305");
  await user.click(button("CANCEL"));
  await dialogIsGone();
  await choose(user, "4821", "Revoke Subscription");
  await screen.findByText(/cancellation of the customer's free plan/);
  await user.click(button("Confirm"));
  // One code is left and the total is still 5, so the removed plan went back to the remaining
  // ones: 1 + 4.
  await screen.findByText("1 / 5");
  // A single body also proves that the cancelled question about DEMO-7305 sent nothing.
  expect(service.bodies(`DELETE ${CODES}`)).toEqual([{ code: "DEMO-4821" }]);
  expect(screen.getByText("Invite removed successfully")).toBeVisible();
});

it("offers nothing but revoking without the flag, and says when that fails", async () => {
  setFlags({ showUpdateDemoInvite: false });
  service.refuse(`DELETE ${CODES}`);
  const user = open();
  await choose(user, "7305", "Revoke Subscription");
  await user.click(await screen.findByText("Confirm"));
  await screen.findByText("Failed to remove invite");
  await dialogIsGone();
  await user.click(await within(gridRow("7305")).findByRole("button", { name: "More" }));
  // getByRole throws when several elements match, so this also checks that there is no resend item
  // beside it. The row is still there because the removal failed.
  expect(screen.getByRole("menuitem")).toHaveTextContent("Revoke Subscription");
});

it("tells codes that could not be read from none", async () => {
  service.refuse(`GET ${CODES}`, 500, "Down");
  const user = open();
  await screen.findByText("Failed to load invites");
  // A failed read must not pass for a count of zero.
  expect(screen.queryByText("0 / 0")).toBeNull();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("failed to refresh: Down");

  // A readable answer without codes: the grid gets an empty list rather than none, so its text
  // changes. Zero remaining plans count as used up, which keeps the invite button disabled.
  service.answer(`GET ${CODES}`, { subscriptionCodes: { generatedCodes: {}, remainingCodes: 0 } });
  await user.click(await screen.findByText("Reload"));
  await screen.findByText("There are no free plans.");
  expect(screen.queryByText("Reload")).toBeNull();
  expect(screen.getByText(INVITE)).toBeDisabled();
});

it("asks an unverified owner to link the account", async () => {
  // Has to happen before the app opens, so that the first read already finds the dealer without a
  // mapping.
  dealerMappingsOf(service.world, DEALER_COMPANY).clear();
  open();
  await screen.findByText(/To setup showroom and demo systems/);
  expect(screen.queryByText("Showroom & Demo Systems")).toBeNull();
});

it("is not shown to anyone but the owner", async () => {
  open("sso");
  await screen.findByText("No Keystead Accounts found.");
  await waitFor(() => expect(service.requests(`GET ${CODES}`)).toHaveLength(1));
  // The title would also be missing while the page is still loading. Waiting until the codes have
  // been requested and no query is running makes the check below mean that the section is hidden.
  await waitFor(() => expect(store.dispatch(api.util.getRunningQueriesThunk())).toEqual([]));
  expect(screen.queryByText("Showroom & Demo Systems")).toBeNull();
});

/*
 * Drives the page through the whole app against a simulated service and checks both what the
 * screen shows and what the service received. Most tests follow one pattern: open a location, act
 * as a user, then compare the visible rows with the recorded writes and the stored accounts.
 * Failures are staged by refusing a route, and the function that this returns lets the route work
 * again. The groups cover the list, the actions of a row, new invitations, the arrival from the
 * controller and the handoff of cameras.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import type { ProductAnalytics } from "~/services/analytics/useProductAnalytics";
import { automationSiteOf } from "~service/automation/automationSites";
import { inviteCustomer } from "~service/automation/projectLifecycle";
import {
  box,
  button,
  chooseRowAction,
  dialogGone,
  followLetter,
  INVITATIONS,
  pressWhenEnabled,
  rowActions,
  storedEndUser,
  USERS,
  writes,
} from "~test/access";
import { setFlags } from "~test/flags";
import { columnTexts } from "~test/grid";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const pageOf = (place: string) => `/customers/${place}/project-settings/manage-access`;
const openAccess = (locationId: string) => openApp(pageOf(`wrenfield/${locationId}`));
const names = () => columnTexts("email").map((email) => email?.split("@")[0]);
const emailField = () => screen.getByRole("textbox", { name: "Email Address" });

async function startInvitation(user: UserEvent, email: string) {
  await pressWhenEnabled(user, "Invite User");
  // The field can come prefilled, and pasting without clearing would add to that text.
  await user.clear(emailField());
  await user.paste(email);
}

describe("the list", () => {
  it("is reached from the Settings tab and offers each row what its state allows", async () => {
    const { user } = openApp("/customers/wrenfield/wren-lodge/project-settings");
    await user.click(await screen.findByText("Manage Access"));
    // Waits for the full list because the rows come from two reads, the users and the automation
    // account, which needn't finish together.
    await waitFor(() => expect(names()).toEqual(["tess", "gardener", "lodger", "tenant"]));
    // The number of days left is matched by pattern, so the test doesn't depend on the exact
    // count.
    expect(columnTexts("status")).toEqual(["Active", "Expired", "Disabled", expect.stringMatching(/^Pending \(\d+ days left\)$/)]);
    // This active user already has the camera app, so there is no permission to add. The disabled
    // one below counts as not active and gets the actions of an invitation.
    expect(await rowActions(user, "tess")).toEqual(["Delete User"]);
    expect(await rowActions(user, "lodger")).toEqual(["Resend Invite", "Cancel Invite"]);
  });

  it("leaves a system that was handed over alone", async () => {
    const { user } = openApp(pageOf("harbour/pier-7"));
    // The row belongs to the automation account and has no connect app, so once active it offers
    // nothing.
    expect(await rowActions(user, "pier-7-KT-acct")).toEqual([]);
  });

  it("does not call a list empty that could not be read", async () => {
    const mend = service.refuse(`GET ${USERS}`);
    const { user } = openApp(pageOf("solo/solo-home"));
    await screen.findByText("The users could not be loaded.");
    // The empty message may appear only after a successful read, which the second half of the test
    // brings about by mending the route.
    expect(screen.queryByText(/No users have been invited/)).toBeNull();
    mend();
    await user.click(button("Reload"));
    expect(await screen.findByText("No users have been invited for this customer.")).toBeVisible();
  });

  it("tells of projects that could not be read", async () => {
    // One refused route must produce two messages, a passing one about the projects and a lasting
    // one with a reload button. After the reload the account's own row turns up.
    const mend = service.refuse("GET /v2/accounts/automation");
    const { user } = openAccess("wren-lodge");
    expect(await screen.findByText("Unable to retrieve automation projects")).toBeVisible();
    expect(screen.getByText("The invitations to automation systems could not be loaded.")).toBeVisible();
    mend();
    await user.click(button("Reload"));
    await waitFor(() => expect(names()).toContain("tenant"));
  });

  it("reads no users of a shared customer", async () => {
    openApp(pageOf("lakeside/lakeside-home"));
    await screen.findByText("Unable to add users in a shared location");
    // The page's message alone wouldn't prove this: the request itself must not be made.
    expect(service.requests(`GET ${USERS}`)).toEqual([]);
  });
});

describe("a row's actions", () => {
  it("adds the camera app and keeps every location, also one that a colleague has just added", async () => {
    const { user } = openAccess("wren-house");
    await chooseRowAction(user, "groom", "Add Permission");
    // Nothing has been changed yet, so there is nothing to save.
    expect(await screen.findByRole("button", { name: "SAVE CHANGES" })).toBeDisabled();
    // Changes the stored account after the page has read it. Saving from the page's older copy
    // would drop this location again.
    storedEndUser("groom")?.locationsAccess?.locations?.push("wren-lodge");
    await user.click(box("OculinView"));
    await user.click(button("SAVE CHANGES"));
    await screen.findByText("User permissions updated successfully");
    // The list keeps the two earlier locations and the one added behind the page's back.
    expect(storedEndUser("groom")).toMatchObject({
      oculinView: true,
      locationsAccess: { allLocations: false, locations: ["wren-barn", "wren-house", "wren-lodge"] },
    });
  });

  it("deletes a user once the word is typed", async () => {
    const { user } = openAccess("wren-house");
    await chooseRowAction(user, "groom", "Delete User");
    await waitFor(() => expect(screen.getByRole("dialog")).toHaveTextContent("groom@customers.example"));
    // Typed in lower case on purpose: the field turns it into capitals, so "delet" is a mismatch
    // just for its missing letter.
    await user.type(await screen.findByRole("textbox", { name: /To confirm deletion/ }), "delet");
    expect(screen.getByText("Your input doesn't match DELETE")).toBeVisible();
    expect(button("Confirm")).toBeDisabled();
    await user.keyboard("e");
    // With the list refused from here on, the row can't vanish thanks to a fresh read; the page
    // has to drop it after the deletion itself.
    service.refuse("GET /v1/connect/velmoraconnectusers");
    await user.click(button("Confirm"));
    await dialogGone();
    await waitFor(() => expect(names()).toEqual(["tess", "nanny"]));
  });

  // One row is an invitation to the automation system and the other an account of its own, and
  // each is cancelled through a different route.
  it.each([
    { rowId: "wren-lodge-KT-acct", route: `DELETE ${INVITATIONS}`, left: ["tess", "gardener", "lodger"] },
    { rowId: "gardener", route: "DELETE /v1/connect/users", left: ["tess", "lodger", "tenant"] },
  ])("cancels $rowId by $route alone, and stays open after a failure", async ({ rowId, route, left }) => {
    const mend = service.refuse(route);
    const { user } = openAccess("wren-lodge");
    await chooseRowAction(user, rowId, "Cancel Invite");
    await pressWhenEnabled(user, "Confirm");
    await screen.findByText("Could not cancel invite");
    mend();
    await pressWhenEnabled(user, "Confirm");
    await dialogGone();
    await waitFor(() => expect(names()).toEqual(left));
    // Two entries, the refused try and the one that worked. A call to the other system's route
    // would show up here as well.
    expect(writes()).toEqual([route, route]);
  });

  it("does not cancel the invitation, and with it the account, of somebody who has signed up meanwhile", async () => {
    const { user } = openAccess("wren-house");
    await chooseRowAction(user, "nanny", "Cancel Invite");
    await waitFor(() => expect(screen.getByRole("dialog")).toHaveTextContent(/nanny@customers.example.*Farmhouse/));
    // The user accepts while the dialog is open, so the row on the page is out of date when
    // Confirm is pressed.
    Object.assign(storedEndUser("nanny") ?? {}, { status: "ENABLED" });
    await pressWhenEnabled(user, "Confirm");
    await screen.findByText("This invitation has already been accepted.");
    // The status must be checked before anything is written, or the active account would be
    // removed along with the invitation.
    expect(writes()).toEqual([]);
  });

  it("resends an account's invitation to the address that it has", async () => {
    const { user } = openAccess("wren-lodge");
    await chooseRowAction(user, "gardener", "Resend Invite");
    // The invitation belongs to an existing account, so its address can't be changed here, unlike
    // in the next test.
    expect(emailField()).toHaveAttribute("readonly");
    await pressWhenEnabled(user, "Send invite");
    await screen.findByText("Invitation successfully resent");
    expect(writes()).toEqual([`POST ${USERS}/resend`]);
    expect(storedEndUser("gardener")?.status).toBe("VALIDATING");
  });

  it("resends Orrin's invitation to a corrected address, and picks up after a try that got half-way", async () => {
    // Puts an invitation with a wrong address in place before the page opens.
    inviteCustomer(automationSiteOf(service.world, "wren-barn"), "wrong@customers.example");
    // Refuses just the sending. The old invitation is withdrawn first, so the first try stops
    // between the two steps.
    const mend = service.refuse(`POST ${INVITATIONS}`, 503, "The mail server is down.");
    const { user } = openAccess("wren-barn");
    await chooseRowAction(user, "wren-barn-ORRIN-acct", "Resend Invite");
    expect(box("Orrin")).toBeChecked();
    await user.clear(emailField());
    await user.paste("right@customers.example");
    await pressWhenEnabled(user, "Send invite");
    await screen.findByText("The mail server is down.");
    mend();
    await pressWhenEnabled(user, "Send invite");
    await dialogGone();
    // A single DELETE shows that the second try goes on with sending and doesn't withdraw again
    // what is already gone.
    expect(writes()).toEqual([`DELETE ${INVITATIONS}`, `POST ${INVITATIONS}`, `POST ${INVITATIONS}`]);
    // Index 1 is the body of the second POST, the one that succeeded, and it must carry the
    // corrected address.
    expect(service.bodies(`POST ${INVITATIONS}`)[1]).toEqual({
      locationId: "wren-barn",
      email: "right@customers.example",
      excludeAssist: true,
    });
  });
});

describe("inviting", () => {
  it("gives a person this location, and the letter's link turns the account on", async () => {
    const { user } = openAccess("wren-lodge");
    await startInvitation(user, "cook@customers.example");
    // An address alone isn't enough; an app has to be chosen too.
    expect(button("Send invite")).toBeDisabled();
    expect(box("Keystead")).toBeDisabled();
    await user.click(box("Oculin View"));
    // Ticking the camera app brings the connect app with it.
    expect(box("Velmora Connect")).toBeChecked();
    await pressWhenEnabled(user, "Send invite");
    await waitFor(() => expect(names()).toContain("cook"));
    // Opening the link from the letter is what turns the account on, so the status is checked
    // after this step.
    expect(await followLetter()).toBe(200);
    expect(storedEndUser("cook")).toMatchObject({
      status: "ENABLED",
      oculinView: true,
      locationsAccess: { allLocations: false, locations: ["wren-lodge"] },
    });
  });

  it("names no location without multi-site management, and the invitation runs out after a day", async () => {
    setFlags({ multiSiteManagement: false });
    const { user } = openAccess("wren-lodge");
    await startInvitation(user, "cook@customers.example");
    await user.click(box("Oculin View"));
    // With the flag off the other box stays clear, yet the request below still names both
    // applications.
    expect(box("Velmora Connect")).not.toBeChecked();
    await pressWhenEnabled(user, "Send invite");
    await dialogGone();
    // The exact comparison proves that no location is sent along.
    expect(service.bodies(`POST ${USERS}`)).toEqual([
      { username: "cook@customers.example", applications: "connect+oculin", customerId: "wrenfield" },
    ]);
    // 86,400,000 milliseconds are 24 hours. After that the link answers 410, the status for
    // something that is gone, and the account counts as expired.
    service.world.clock.advance(86_400_000);
    expect(await followLetter()).toBe(410);
    expect(storedEndUser("cook")?.status).toBe("EXPIRED");
  });

  it("closes once one of two invitations is out, and tells that the other has failed", async () => {
    // Refuses the account's invitation but not the automation system's, so the two outcomes differ
    // within one press.
    service.refuse(`POST ${USERS}`);
    const { user } = openAccess("wren-barn");
    await startInvitation(user, "cook@customers.example");
    // The box is disabled at first, so a click without this wait could go nowhere.
    await waitFor(() => expect(box("Orrin")).toBeEnabled());
    await user.click(box("Orrin"));
    await user.click(box("Velmora Connect"));
    await pressWhenEnabled(user, "Send invite");
    await screen.findByText("Invitation can not be sent");
    await screen.findByText("Invitation successfully sent");
    await dialogGone();
    // Both were attempted, and the failure of one neither held back the other nor kept the dialog
    // open.
    expect(writes()).toEqual([`POST ${INVITATIONS}`, `POST ${USERS}`]);
  });
});

describe("arriving from the controller", () => {
  async function arrive() {
    // Starts on another page so that there is an earlier history entry to go back to.
    const { user, goTo } = openApp("/customers/wrenfield/wren-house/notes");
    // The navigation state alone makes the dialog open; no button is pressed.
    await goTo(pageOf("wrenfield/wren-house"), { kthandoff: true, orrinhandoff: false });
    await screen.findByRole("dialog");
    return user;
  }

  it("hands the system over with the chosen plans, and forgets the arrival", async () => {
    const track = vi.fn();
    window.productAnalytics = { track } as unknown as ProductAnalytics;
    // The stub sits on the global window and would otherwise leak into later tests.
    onTestFinished(() => void delete window.productAnalytics);
    const user = await arrive();
    expect(box("Keystead")).toBeChecked();
    // The system being handed over is chosen already and can't be deselected.
    expect(box("Keystead")).toBeDisabled();
    await pressWhenEnabled(user, "Select plans");
    await user.click((await screen.findAllByRole("radio"))[0]);
    await pressWhenEnabled(user, "Send invite");
    await dialogGone();

    // No address was typed, so the one sent here is the prefilled one. Which plan was picked
    // doesn't matter, just that one is sent.
    expect(service.bodies(`POST ${INVITATIONS}`)).toEqual([
      { locationId: "wren-house", email: "wrenfield@customers.example", excludeAssist: false, preselectedSubscription: expect.any(String) },
    ]);
    expect(track).toHaveBeenCalledWith(
      "sendSubscriptionInvite",
      expect.objectContaining({ "Controller ID": "wren-house-main", "Keystead Assist Selected": true }),
    );
    // The path is unchanged but the navigation state is gone, so the dialog has no reason to open
    // again from this entry.
    expect([currentPath(), history.state.usr]).toEqual([pageOf("wrenfield/wren-house"), null]);
    await followLetter();
    // Sending isn't the end of the handoff: it is complete once the customer has followed the
    // letter.
    expect(automationSiteOf(service.world, "wren-house").account?.handoff?.status).toBe("COMPLETE");
  });

  it("goes back when cancelled", async () => {
    const user = await arrive();
    await user.click(button("Cancel"));
    // Cancelling an arrival leaves the page, whereas closing an ordinary invitation stays on it.
    await waitFor(() => expect(currentPath()).toBe("/customers/wrenfield/wren-house/notes"));
  });
});

it("hands the cameras over, and then offers that no more", async () => {
  const { user } = openAccess("wren-house");
  await pressWhenEnabled(user, "Customer Handoff");
  await pressWhenEnabled(user, "Confirm");
  await screen.findByText("System handoff updated successfully.");
  await screen.findByRole("button", { name: "Invite User" });
  // With the handoff no longer on offer, inviting is the one option left, and the button for
  // choosing between options must be gone.
  expect(screen.queryByRole("button", { name: "select-button-option" })).toBeNull();
});

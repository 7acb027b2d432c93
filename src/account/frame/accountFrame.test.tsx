/*
 * Runs the whole account area through the app against a fake service, first in its current frame
 * and then in the classic one. Each test prepares the shared world, the flags or the service's
 * answers before opening an address, because the app reads them once it renders. Assertions that
 * something is absent come after one that waits for visible content or a redirect, since a
 * `queryBy` call would also pass on a page that has not loaded yet.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { addGroup } from "~service/account/groups";
import { dealerMappingsOf } from "~service/automation/partnerAccounts";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

/**
 * Resolves once at least one tab exists and gives the labels in document order, so comparing with
 * `toEqual` checks the order of the tabs as well as their presence.
 */
const tabNames = async () => (await screen.findAllByRole("tab")).map((tab) => tab.textContent);
/**
 * Changes the user's record in place, so it has to run before the app opens. An unknown id changes
 * only a throwaway object and raises no error.
 */
const takeRights = (userId: string) => Object.assign(service.world.users.get(userId) ?? {}, { rights: [] });

describe("the current frame", () => {
  // Both the bare root and an unknown address below it must end at the first tab.
  it.each(["/account", "/account/nothing/here"])("leads from %s to the first tab", async (path) => {
    openApp(path);
    await waitFor(() => expect(currentPath()).toBe("/account/users"));
    expect(await tabNames()).toEqual(["Users", "Groups", "Customer Coverage", "Company Information", "Account Management"]);
    expect(await screen.findByRole("img", { name: "Keystead Certified" })).toBeVisible();
  });

  it("gives operations staff their own users and nothing else", async () => {
    // The groups address is no tab for operations staff, so opening it also proves the redirect to
    // their only tab.
    openApp("/ops/account/groups", { as: "ops" });
    expect(await screen.findByText("Theo Marsh")).toBeVisible();
    expect(currentPath()).toBe("/ops/account/users");
    expect(await tabNames()).toEqual(["Users"]);
  });

  it("hides the account management from an unverified dealer, whose address still works", async () => {
    dealerMappingsOf(service.world, "brightwire").clear();
    openApp("/account/account-management");
    // Waiting for the heading first ensures the page has rendered before the tab list is read.
    expect(await screen.findByRole("heading", { name: "Account Management" })).toBeVisible();
    expect(await tabNames()).not.toContain("Account Management");
    expect(currentPath()).toBe("/account/account-management");
  });

  it("keeps its page while a failed partner mapping is read again", async () => {
    service.refuse("GET /v1/accounts/dealermappings", 400);
    const { goTo } = openApp("/account/company-information");
    await screen.findByText("Account Status:");
    // Nobody who may well be certified is asked to become so.
    expect(await screen.findByText("The certification could not be read.")).toBeVisible();
    expect(screen.queryByRole("button", { name: "Verify Keystead Certification" })).toBeNull();
    // The second read is held open, so the users page has to appear without its answer.
    service.hold("GET /v1/accounts/dealermappings");
    await goTo("/account/users");
    expect(await screen.findByText("Priya Oster")).toBeVisible();
  });

  it("lets in a user without the right, who can change nothing", async () => {
    // The same loss of rights makes the classic page redirect to the customers, while here the
    // page stays readable and only the editing controls go.
    takeRights("dealer");
    openApp("/account/company-information");
    expect(await screen.findByText("Brightwire Integration LLC")).toBeVisible();
    expect(screen.queryByRole("button", { name: "Edit company name" })).toBeNull();
    expect(screen.queryByText("Velmora Connect Information")).toBeNull();
  });
});

describe("the classic page", () => {
  function openClassic(path: string, as = "dealer") {
    // The flag has to be off before the app renders, as it selects the classic page; the tests of
    // the current frame leave it alone.
    setFlags({ ktInternationalAccounts: false });
    return openApp(path, { as });
  }

  it("turns away a user without the right", async () => {
    takeRights("dealer");
    openClassic("/account/users");
    await waitFor(() => expect(currentPath()).toMatch(/^\/customers/));
  });

  it("renames the company, and keeps the field open when that fails", async () => {
    const { user } = openClassic("/account");
    await user.click(await screen.findByRole("button", { name: "More Actions" }));
    await user.click(screen.getByRole("menuitem", { name: "Edit Name" }));
    // The returned function lifts the refusal, which lets one test cover both the failure and the
    // retry.
    const accept = service.refuse("PUT /v1/companies", 400);
    // Typing adds to the name already in the field, so " Ltd" follows the current name, and Enter
    // submits it.
    await user.type(screen.getByPlaceholderText("Company Name"), " Ltd{Enter}");
    expect(await screen.findByText("Something went wrong")).toBeVisible();

    accept();
    // Nothing is typed again: the save succeeds only if the failed attempt left the field open
    // with its text.
    await user.click(screen.getByRole("button", { name: "Save" }));
    expect(await screen.findByRole("heading", { name: "Brightwire Integration Ltd" })).toBeVisible();
    // The refused attempt sent a PUT as well, so the last body is the one that belongs to the
    // retry.
    expect(service.bodies("PUT /v1/companies").at(-1)).toEqual({ companyId: "brightwire", name: "Brightwire Integration Ltd" });
    expect(currentPath()).toBe("/account/users");
  });

  it.each(["dealer", "sso"])("shows the showroom to the owner and to administrators: %s", async (as) => {
    // Membership of this group is what makes "sso" an administrator; the owner's run gets the
    // group too, but does not depend on it.
    addGroup(service.world, "brightwire", { groupId: "admins", name: "Administrators", userIds: new Set(["sso"]) });
    openClassic("/account/showroom-and-demo-systems", as);
    expect(await screen.findByTestId("remaining-codes")).toHaveTextContent("2 / 5");
    expect(screen.getByRole("link", { name: "Showroom & Demo Systems" })).toBeVisible();
  });

  it("shows it to nobody else", async () => {
    openClassic("/account/showroom-and-demo-systems", "phone");
    // The redirect is awaited first, so the missing link is checked on a settled page.
    await waitFor(() => expect(currentPath()).toBe("/account/users"));
    expect(screen.queryByRole("link", { name: "Showroom & Demo Systems" })).toBeNull();
  });

  // Three consumed and two unconsumed codes make five generated. With 5 remaining the page shows 5
  // of 10; with 0 it shows 5 of 5 and disables the invitation. Without a remaining figure it shows
  // 0 of 5 and keeps the button enabled.
  it.each([
    { remainingCodes: 5, count: "5 / 10", disabled: false },
    { remainingCodes: 0, count: "5 / 5", disabled: true },
    { remainingCodes: undefined, count: "0 / 5", disabled: false },
  ])("counts $count plans", async ({ remainingCodes, count, disabled }) => {
    const generatedCodes = { consumedCodes: [{ id: "1" }, { id: "2" }, { id: "3" }], unconsumedCodes: [{ id: "4" }, { id: "5" }] };
    service.answer("GET /v1/subscriptions/codes", { subscriptionCodes: { generatedCodes, remainingCodes } });
    openClassic("/account/showroom-and-demo-systems");
    expect(await screen.findByTestId("remaining-codes")).toHaveTextContent(count);
    expect(screen.getByTestId("invite-user-button")).toHaveProperty("disabled", disabled);
  });

  it("asks an unverified dealer to link the account in place of the showroom", async () => {
    dealerMappingsOf(service.world, "brightwire").clear();
    openClassic("/account/showroom-and-demo-systems");
    // The search is limited to the main landmark, so the same words elsewhere on the page can't
    // satisfy it.
    expect(await within(await screen.findByRole("main")).findByText(/To setup showroom and demo systems/)).toBeVisible();
    expect(screen.queryByTestId("remaining-codes")).toBeNull();
  });

  it("says when the showroom can't know whether the dealer is verified", async () => {
    // A failed read is neither verified nor unverified: the page shows its own message and no
    // codes.
    service.refuse("GET /v1/accounts/dealermappings", 400);
    openClassic("/account/showroom-and-demo-systems");
    expect(await screen.findByText("Failed to get KT dealer account information. Please try again later.")).toBeVisible();
    expect(screen.queryByTestId("remaining-codes")).toBeNull();
  });
});

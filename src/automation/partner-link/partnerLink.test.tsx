/*
 * Tests the link status and the alert against a simulated service that keeps a company's mappings
 * as a set of usernames. Each test sets up that service's data, answers or refusals, opens a page
 * and checks what the screen shows. Where something is written, the set itself is checked as well.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { store } from "~/services/store";
import { dealerMappingsOf } from "~service/automation/partnerAccounts";
import { DEALER_COMPANY, SAMPLE_PASSWORD } from "~service/seed/people";
import { setFlags } from "~test/flags";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { LinkYourAccountAlert } from "./LinkYourAccountAlert";
import { PartnerAccountLinkStatus } from "./PartnerAccountLinkStatus";
import { LinkAccountReason } from "./useDealerVerification";

/**
 * Mappings of the user's own company; the next route gives those of the company that owns the
 * location.
 */
const OWN = "GET /v1/accounts/dealermappings";
const OWNER = "GET /v1/accounts/dealermappingsforlocation";
const LINK = { name: "Link Keystead Partner Account" };
/**
 * A function, so that each call reads the world the service has at that moment.
 */
const mappings = () => dealerMappingsOf(service.world, DEALER_COMPANY);

describe("the link status", () => {
  const open = () => openWorkspace("/customers/harbour/pier-7", { page: <PartnerAccountLinkStatus /> }).user;

  it("links an account on the second try, and keeps its password nowhere", async () => {
    // The seed already holds a link, as the removal test relies on, so this one has to start by
    // emptying the set.
    mappings().clear();
    const user = open();
    await user.click(await screen.findByLabelText("About linking"));
    await user.click(screen.getByRole("button", LINK));
    await user.type(screen.getByTestId("ktemail-input"), "brightwire");
    expect(screen.getByText("Link Keystead Account")).toBeDisabled();
    // All but the last character makes a wrong password. The second try types only the missing
    // one, so it succeeds only if the form kept its input after the refusal.
    await user.type(screen.getByTestId("ktpassword-input"), SAMPLE_PASSWORD.slice(0, -1));
    await user.click(screen.getByText("Link Keystead Account"));
    await screen.findByText("Invalid username or password. Please try again.");

    await user.type(screen.getByTestId("ktpassword-input"), SAMPLE_PASSWORD.slice(-1));
    await user.click(screen.getByText("Link Keystead Account"));
    await screen.findByLabelText("Keystead Partner Account Verified");
    expect([...mappings()]).toEqual(["brightwire"]);
    // Searching for the shortened password finds both the refused and the accepted one, as the
    // full text contains it. The store and both browser storages are covered.
    expect(JSON.stringify([store.getState(), { ...localStorage }, { ...sessionStorage }])).not.toContain(SAMPLE_PASSWORD.slice(0, -1));
  });

  it("removes the link, and stays open when that fails", async () => {
    // Returns the function that lifts the refusal, called below before the second try.
    const recover = service.refuse("DELETE /v1/accounts/dealermapping");
    const user = open();
    await user.click(await screen.findByLabelText("Keystead Partner Account Verified"));
    await screen.findByText("Remove dealer from mapping table: brightwire");
    await user.click(screen.getByText("Remove Account"));
    await screen.findByText("Account can not be removed. Please, try again");

    recover();
    await user.click(screen.getByText("Remove Account"));
    await screen.findByLabelText("About linking");
    expect(mappings().size).toBe(0);
  });

  it("offers no removal without its flag", async () => {
    setFlags({ snowKTDealerMappingRemove: false });
    await open().click(await screen.findByLabelText("Keystead Partner Account Verified"));
    expect(screen.queryByRole("dialog")).toBeNull();
  });

  it("says that it could not be read, and shows neither state", async () => {
    service.refuse(OWN);
    open();
    await screen.findByText("Unable to retrieve dealer mapping information");
    // The button's label has non-breaking spaces, which \s matches and a plain space would not;
    // the same pattern also covers the panel's title.
    expect(screen.queryByText(/Keystead\sPartner/)).toBeNull();
  });
});

describe("the alert", () => {
  const open = () =>
    openWorkspace("/customers/harbour/pier-7", { page: <LinkYourAccountAlert show attemptedToAccess={LinkAccountReason.osUpdate} /> });

  it.each([
    { route: OWN, text: "To update your device(s), you must link your Keystead partner account.", title: "Link Your Account", buttons: 1 },
    { route: OWNER, text: "To update your device(s), your partner must link their Keystead account.", title: LINK.name, buttons: 0 },
  ])("says $text", async ({ route, text, title, buttons }) => {
    // A mapping that exists but is not certified must count as unlinked. Only one route is changed
    // per case, so the other company keeps its seeded standing.
    service.answer(route, { items: [{ username: "uncertified", ktCertified: false }] });
    open();
    await screen.findByText(text);
    expect(screen.getByText(title, { selector: "div" })).toBeVisible();
    expect(screen.queryAllByRole("button", LINK)).toHaveLength(buttons);
  });

  it("blames nobody for a failed read", async () => {
    service.refuse(OWNER);
    open();
    // Before the alert has mounted there is no note either, so waiting for the request first keeps
    // the next check from passing too early.
    await waitFor(() => expect(service.requests(OWNER)).toHaveLength(1));
    await waitFor(() => expect(screen.queryByRole("note")).toBeNull());
  });
});

/*
 * Drives the card, the table and the report through rendered screens against a test service. Each
 * test first trims the seeded accounts to the ones it names or makes the read fail, then opens a
 * screen and acts as a user would. Assertions look at cell texts, links, the current path and the
 * requests that the service received.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { partnerAccountsOf } from "~service/automation/partnerAccounts";
import { DEALER_COMPANY } from "~service/seed/people";
import { button } from "~test/buttons";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { KeysteadAccountsCard } from "./KeysteadAccountsCard";
import { KeysteadAccountsTable } from "./KeysteadAccountsTable";

const ACCOUNTS = "GET /v1/keystead/customers";

/**
 * The order of the names becomes the order of the accounts, which lets tests address rows by
 * position. A name that matches no account is dropped silently.
 */
function keepAccounts(...names: string[]) {
  const accounts = partnerAccountsOf(service.world, DEALER_COMPANY);
  const kept = names.flatMap((name) => accounts.filter(({ accountName }) => accountName === name));
  // Changes the array in place, since it belongs to the service's world; assigning a new one would
  // leave the world as it was.
  accounts.splice(0, accounts.length, ...kept);
  return kept;
}

/**
 * The catch-all path keeps the element mounted when a step navigates away from "/account", as the
 * takeover does.
 */
const open = (element = <KeysteadAccountsCard />) => openScreens([{ path: "*", element }], { path: "/account" }).user;
const tile = (label: string) => screen.getByText(label).closest("button") as HTMLElement;

describe("the card", () => {
  it("counts all accounts while a tile filters the grid", async () => {
    keepAccounts("harbour-pier", "wren-dealer", "wren-update", "wren-offline", "tate-residence", "wren-takeover", "wren-link");
    const user = open();
    await screen.findByText("wren-update");
    await user.click(tile("NEEDS OS UPGRADE"));
    expect(columnTexts("accountName")).toEqual(["wren-update"]);
    expect(screen.getByRole("img", { name: "OS 3.3.1 is out of date." })).toBeVisible();
    const labels = ["HEALTHY ACCOUNTS", "NEEDS OS UPGRADE", "ACCOUNT ISSUES", "UNMAPPED ACCOUNTS"];
    // Read while the filter is on: the counts add up to 7, the number of accounts kept, although
    // the grid shows one row. Removing the label from the tile's text leaves the number.
    expect(labels.map((label) => tile(label).textContent?.replace(label, ""))).toEqual(["2", "1", "1", "3"]);

    // A second press on the same tile lifts the filter.
    await user.click(tile("NEEDS OS UPGRADE"));
    expect(columnTexts("accountName")).toHaveLength(7);
  });

  it("names a customer's only location and counts several", async () => {
    keepAccounts("harbour-pier", "lakeside-home", "tate-residence");
    open();
    // The last account has no location to name and gets the dash.
    await waitFor(() => expect(columnTexts("location")).toEqual(["2 Locations", "Lake House", "—"]));
    expect(screen.getByRole("link", { name: "2 Locations" })).toHaveAttribute("href", "#/customers/harbour/pier-7/dashboard");
  });

  it("resolves the pressed row's account, which then is healthy", async () => {
    // Takes the second kept account, the same one that `gridRow(1)` finds below, as rows count
    // from 0.
    const [, account] = keepAccounts("wren-update", "wren-link");
    const user = open();
    await screen.findByText("wren-link");
    await user.click(within(gridRow(1)).getByText("Resolve"));
    await user.click(await screen.findByText("MAP TO LOCATION"));
    await screen.findByRole("img", { name: "Healthy Account" });
    expect(service.bodies(`POST /v1/keystead/customers/${account.externalAccountId}/required-action`)).toEqual([
      { projectType: "KT", resolutionType: "LINK_ACCOUNT_TO_LOCATION" },
    ]);
    // The untouched account still offers its button, while the resolved one has no required action
    // left and so an empty cell.
    expect(columnTexts("resolve")).toEqual(["Resolve", ""]);
  });

  it("says that the accounts could not be read, in place of counting none", async () => {
    // With no accounts at all, the text after the reload proves that an empty list and a failed
    // read are told apart.
    keepAccounts();
    // The returned function ends the refusal; until it is called, a reload would fail again.
    const recover = service.refuse(ACCOUNTS);
    const user = open();
    await screen.findByText("The Keystead accounts could not be read.");
    expect(screen.queryByText("HEALTHY ACCOUNTS")).toBeNull();
    recover();
    await user.click(button("Reload"));
    await screen.findByText("No Keystead Accounts found.");
    // Without accounts there are no customers whose locations need reading.
    expect(service.requests("GET /v2/customers")).toEqual([]);
  });
});

describe("the table on its own", () => {
  // Keeps a single account because the role query fails when it finds more than one Resolve
  // button.
  async function pressResolve(accountName: string) {
    keepAccounts(accountName);
    const user = open(<KeysteadAccountsTable />);
    await user.click(await screen.findByRole("button", { name: "Resolve" }));
    return user;
  }

  it("only explains an association", async () => {
    await pressResolve("wren-dealer");
    const dialog = within(await screen.findByRole("dialog", { name: "Dealer of Record" }));
    // `getByRole` throws on several matches, so this also proves that Close is the only button and
    // nothing can be submitted.
    expect(dialog.getByRole("button")).toHaveTextContent("Close");
  });

  it("begins a takeover at the account's own location", async () => {
    const user = await pressResolve("wren-takeover");
    await user.click(await screen.findByText("Begin On-Site Takeover"));
    // The path carries the account's own customer and location ids, which the table passes on to
    // the dialog.
    await waitFor(() => expect(currentPath()).toMatch(/^\/customers\/wren\/wren-takeover\/categories\//));
  });
});

describe("the report", () => {
  it("links mapped accounts, and keeps a column that the user has shown", async () => {
    keepAccounts("harbour-pier", "tate-residence");
    const { user, goTo } = openApp("/reports/keystead-accounts");
    expect(await screen.findByRole("link", { name: "Marta Quill" })).toHaveAttribute("href", "#/customers/harbour/pier-7/dashboard");
    expect(screen.getByText("Erin Tate").closest("a")).toBeNull();
    // The status column is among those hidden at first, so its later appearance can only come from
    // the user's choice.
    expect(headerTexts()).not.toContain("Status");

    await user.click(screen.getByText("Customize"));
    await user.click(await screen.findByLabelText("Status"));
    await goTo("/reports/subscriptions");
    // Waits until the report is gone; otherwise the check after the return could pass on the old
    // screen.
    await waitFor(() => expect(screen.queryByText("Erin Tate")).toBeNull());
    await goTo("/reports/keystead-accounts");
    // The report was unmounted in between, so the shown column must have been kept outside the
    // component.
    await waitFor(() => expect(columnTexts("subscriptionStatus")).toEqual(["Pending", "Pending"]));
  });

  it("tells of a failed read", async () => {
    service.refuse(ACCOUNTS);
    openApp("/reports/keystead-accounts");
    expect(await screen.findByText("Failed to load your Keystead Accounts. Please try again later.")).toBeVisible();
  });
});

/*
 * Opens the whole app on the user pages against a simulated service, then checks what is shown and
 * which requests arrived. A flag chooses between the newer grid and the older table, which have a
 * group of tests each, and the last test covers the operations staff. A test bends the service
 * just before the step it is about, by refusing, intercepting or adding data, and removals share
 * one helper for the typed confirmation.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { addGroup } from "~service/account/groups";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

const READ = "GET /v1/users";

/**
 * Walks through both steps of a removal: the first button leads to a text box, where the word and
 * Enter submit. It returns once the dialog has gone, so what follows can look at the page itself.
 */
async function confirmTyped(user: UserEvent, word: string) {
  await user.click(await screen.findByRole("button", { name: "Yes, Continue" }));
  await user.type(within(screen.getByRole("dialog")).getByRole("textbox"), `${word}{Enter}`);
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
}

describe("the users page", () => {
  async function openUsers(as = "dealer") {
    const app = openApp("/account/users", { as });
    await screen.findByText(`${as}@velmora.example`);
    return app;
  }

  // The entries are sought on the whole screen, not inside the row. They come in menu order, on
  // which the indexes used by the callers rely.
  async function openMenu(user: UserEvent, userId: string) {
    await user.click(within(gridRow(userId)).getByRole("button", { name: "More" }));
    return screen.getAllByRole("menuitem");
  }

  it("reads a large company in pages of a thousand, the owner first", async () => {
    await openUsers("large");
    // Leaves out reads of the same address that ask for another number of rows.
    const pages = service.requests(READ).filter(({ query }) => query.limit === "1000");
    // Two offsets, in order, show that each page was read just once.
    expect(pages.map(({ query }) => query.offset)).toEqual(["0", "1000"]);
    expect(columnTexts("fullName")[0]).toBe("Maren Voss");
  });

  // The cases cover the branches of the row menu: an owner who may be replaced, one who may not, a
  // pending user and an active one.
  it.each([
    { as: "dealer", userId: "dealer", entries: ["Transfer"] },
    { as: "phone", userId: "dealer", entries: ["Transfer (disabled)"] },
    { as: "dealer", userId: "apprentice", entries: ["Resend Invitation", "Edit", "Delete"] },
    { as: "dealer", userId: "partner", entries: ["Edit", "Delete"] },
  ])("offers $as $entries for $userId", async ({ as, userId, entries }) => {
    const { user } = await openUsers(as);
    const items = await openMenu(user, userId);
    // A disabled entry carries `aria-disabled`, so label and state can be compared as one text.
    expect(items.map((item) => item.textContent + (item.getAttribute("aria-disabled") ? " (disabled)" : ""))).toEqual(entries);
  });

  it("reports a failed removal, and asks again for the next", async () => {
    const { user } = await openUsers();
    // `refuse` returns the function that ends the refusal.
    const accept = service.refuse("DELETE /v1/users");
    // Index 1 is "Delete" for an active user; for a pending one it would be "Edit".
    await user.click((await openMenu(user, "sso"))[1]);
    await confirmTyped(user, "REMOVE USER");
    expect(screen.getByText("Unable to delete user(s)")).toBeVisible();
    expect(screen.queryByText("User(s) deleted successfully")).toBeNull();

    accept();
    // What is gone is not shown as there, though the list can't be read again.
    service.refuse("GET /v1/users");
    await user.click((await openMenu(user, "partner"))[1]);
    await confirmTyped(user, "REMOVE USER");
    expect(screen.getByText("User(s) deleted successfully")).toBeVisible();
    // The list can't be read again, so the row can go only through the change to the cached
    // answer. The user whose removal failed before must still be there.
    await waitFor(() => expect(columnTexts("fullName")).not.toContain("Nils Aalto"));
    expect(columnTexts("fullName")).toContain("Sol Marchetti");
  });

  it.each([
    { refusal: undefined, text: "You have successfully resent the invitation." },
    { refusal: "Mailbox full.", text: "Mailbox full." },
    { refusal: "", text: "Unable to resend the invitation." },
  ])("resends an invitation: $text", async ({ refusal, text }) => {
    const { user } = await openUsers();
    // Without a refusal the request goes on to the simulated service; otherwise the text returns
    // as the description in a 400 answer.
    service.intercept("POST /v1/users/resendinvite", (_request, pass) =>
      refusal === undefined ? pass() : Response.json({ message: { description: refusal } }, { status: 400 }),
    );
    await user.click((await openMenu(user, "apprentice"))[0]);
    await user.click(await screen.findByRole("button", { name: "Resend" }));
    expect(await screen.findByText(text)).toBeVisible();
    // A single body shows that one confirmation sent one request.
    expect(service.bodies("POST /v1/users/resendinvite")).toEqual([{ userId: "apprentice" }]);
  });

  it("views by group, with the names of several groups joined", async () => {
    // "phone" is in Technicians already, so this second group gives that user a joined name nobody
    // else has.
    addGroup(service.world, "brightwire", { groupId: "sales", name: "Sales", userIds: new Set(["phone"]) });
    const { user } = await openUsers();
    await user.click(screen.getByRole("button", { name: /view by/i }));
    await user.click(await screen.findByText("Group"));
    expect(await screen.findByText(/^No Group/)).toBeInTheDocument();
    // The joined names are expected twice, as the grouping and the Groups column both build them.
    expect(screen.getAllByText(/^Technicians, Sales/)).toHaveLength(2);
  });

  it.each([true, false])("says when the users can't be read (newer: %s)", async (isNewer) => {
    setFlags({ uiNewAccountSection: isNewer });
    // The request succeeds but its answer has no `items`, so the failure arises while the answer
    // is being processed.
    const accept = service.answer(READ, {});
    const { user } = openApp("/account/users");
    const reload = await screen.findByRole("button", { name: "Reload" });
    // Proper answers must be back before the click, because the button reads again at once.
    accept();
    await user.click(reload);
    expect(await screen.findByText("Priya Oster")).toBeVisible();
  });

  it("offers to remove the partner mapping", async () => {
    const { user } = await openUsers();
    await user.click(await screen.findByRole("button", { name: "Keystead Partner Account Verified" }));
    expect(await screen.findByRole("dialog")).toHaveTextContent("brightwire");
  });
});

describe("the older list", () => {
  // The address is the fourth cell, after status, user and groups. The part before the @ is enough
  // to tell the users apart.
  const emails = () => [...document.querySelectorAll("tbody tr")].map((row) => row.children[3].textContent?.split("@")[0]);

  // The awaited address belongs to a row, so the list has been drawn when this returns.
  async function openOlder() {
    setFlags({ uiNewAccountSection: false });
    const app = openApp("/account/users");
    await screen.findByText("dealer@velmora.example");
    return app;
  }

  it("orders by default, and remembers a column's sort", async () => {
    const { user, reload } = await openOlder();
    // Follows `byDefaultOrder`: the owner, then the active users with the external ones ahead,
    // then the pending ones. Names settle the rest.
    expect(emails()).toEqual(["dealer", "partner", "both", "email", "phone", "sso", "terms", "newcomer", "apprentice"]);
    // The owner's row has no delete button.
    expect(screen.queryByRole("button", { name: "Delete Dana Whitlock" })).toBeNull();
    // The company's page has no business reading the operations staff.
    expect(service.requests("GET /v1/opsusers")).toEqual([]);

    await user.click(screen.getByText("Email Address"));
    // Needs waiting for, since the old rows keep their order until those of the new sort arrive.
    await waitFor(() => expect(emails()[0]).toBe("apprentice"));
    expect(sessionStorage.getItem("usersList-sortData")).toBe("username:asc");
    // The sort lies in the session storage, which outlasts the reload, so the rows return by
    // address and not in the default order.
    reload();
    await waitFor(() => expect(emails().slice(0, 3)).toEqual(["apprentice", "both", "dealer"]));
  });

  it("draws more of a large company as the list is scrolled", async () => {
    setFlags({ uiNewAccountSection: false });
    openApp("/account/users", { as: "large" });
    await screen.findByText("large@velmora.example");
    // The loader asks for up to 2000 rows at once, so the limit of 50 is on what is drawn, not on
    // what was read.
    expect(emails()).toHaveLength(50);
    await waitFor(() => {
      // The test doesn't need to know which element scrolls: the event goes to the table and each
      // of its ancestors, again and again until more rows appear.
      for (let area: HTMLElement | null = document.querySelector("table"); area; area = area.parentElement) fireEvent.scroll(area);
      expect(emails().length).toBeGreaterThan(50);
    });
  });

  it("names up to five groups and counts more", async () => {
    // Both users join five groups. One of them is in another already and so comes to six, just
    // past the limit for naming them.
    for (const name of ["A", "B", "C", "D", "E"])
      addGroup(service.world, "brightwire", { groupId: name, name, userIds: new Set(["sso", "phone"]) });
    await openOlder();
    // The names stand on separate lines, and the matcher turns each line break into a space.
    expect(screen.getByText("Sol Marchetti").closest("tr")).toHaveTextContent("A B C D E");
    expect(screen.getByText("Priya Oster").closest("tr")).toHaveTextContent("6 Groups");
  });

  it("keeps the search under a filter, and ignores the late answer to the earlier question", async () => {
    // Comes before the app opens, so that the search delay runs on the test's clock.
    controlTime();
    const { user } = await openOlder();
    let answerSearch = () => {};
    const searchAnswered = new Promise<void>((resolve) => {
      answerSearch = resolve;
    });
    // Holds back only the search on its own. Once a filter is added the text differs, and that
    // request is answered at once.
    service.intercept(READ, ({ query }, pass) => (query.filter === "fullName:*new" ? searchAnswered.then(pass) : pass()));
    await user.type(screen.getByPlaceholderText("Search Users"), "new");
    // Lets the search delay of 800 ms run out, so the first request is under way before the filter
    // is chosen.
    await passTime(800);
    await user.click(screen.getByRole("combobox", { name: "Filter" }));
    await user.click(screen.getByRole("option", { name: "Active" }));
    // The user who matches "new" is still pending, so nothing is left among the active ones.
    expect(await screen.findByText("No Results")).toBeInTheDocument();
    // Filter and search are both in the request, so choosing the one has not dropped the other.
    expect(service.requests(READ).at(-1)?.query.filter).toBe("status:ENABLED,fullName:*new");

    // The held rows arrive now, but the stored key is that of the filtered search, so they must
    // not be shown.
    answerSearch();
    await passTime(100);
    expect(emails()).toEqual([]);
  });

  it("removes one user after another, and keeps the rest", async () => {
    const { user } = await openOlder();
    // The second removal works on the list that the first one left behind, and must not bring the
    // first user back.
    for (const name of ["Nils Aalto", "Bo Lindqvist"]) {
      await user.click(screen.getByRole("button", { name: `Delete ${name}` }));
      // The message goes by itself.
      const told = screen.findByText("User(s) deleted successfully");
      await confirmTyped(user, "REMOVE USER");
      await told;
      await waitFor(() => expect(screen.queryByRole("button", { name: `Delete ${name}` })).toBeNull());
    }
    // Nine users at the start, less the two removed.
    expect(emails()).toHaveLength(7);
  });
});

it("lets operations staff delete a colleague, or open one, also of those without a group", async () => {
  service.intercept("GET /v1/opsusers", async (_request, pass) => {
    const answer = await (await pass()).json();
    // A replacer that returns undefined leaves the property out, so every member of staff arrives
    // without `groups` and the page still has to draw them.
    return new Response(JSON.stringify(answer, (name, value) => (name === "groups" ? undefined : value)));
  });
  const { user } = openApp("/ops/account/users", { as: "ops" });
  async function choose(name: string, entry: string) {
    await user.click(within((await screen.findByText(name)).closest("tr") as HTMLElement).getByLabelText("actions_more"));
    await user.click(screen.getByRole("menuitem", { name: entry }));
  }

  await choose("Theo Marsh", "Delete");
  // With reading refused, the deleted colleague can vanish only through the change to the cached
  // list.
  const recover = service.refuse("GET /v1/opsusers");
  await confirmTyped(user, "DELETE");
  expect(await screen.findByText("User successfully deleted")).toBeVisible();
  await waitFor(() => expect(screen.queryByText("Theo Marsh")).toBeNull());

  recover();
  await choose("T-OPS", "Edit");
  // The address ends in the user id, not in the name shown in the row.
  expect(currentPath()).toBe("/ops/account/edit-user/ops");
});

/*
 * Drives the group editor through the whole app against a simulated service, and judges it by the
 * requests sent and the groups stored afterwards. The shared block runs each case with the flag
 * for the new account section on and off, so both editors have to keep the same promises:
 * untouched values survive, edits outlast a change of tab or a failed save, and leaving asks only
 * when something was changed. Later cases cover large companies, "Add All" and the dialogs of the
 * older editor. The usual order is to open, edit, `save`, wait in `leftEditor` and only then look
 * at `stored`.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { beforeEach, describe, expect, it } from "vitest";
import { groupsOf } from "~service/account/groups";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const TECHNICIANS = "/account/edit-group/technicians";
/**
 * Gives the service's own record, not a copy. A test can write to it to act as a colleague, and
 * has to clone it to remember an earlier state.
 */
const stored = (groupId = "technicians", companyId = "brightwire") => groupsOf(service.world, companyId).get(groupId);
const click = async (user: User, text: string) => user.click(await screen.findByText(text));
/**
 * The name stands in the content of the tile, so the checkbox is reached through the label around
 * both.
 */
const tile = async (name: string) => (await screen.findByText(name)).closest("label")?.querySelector("input") as HTMLInputElement;
/**
 * The editor returns to the list once its save has succeeded, so the stored group is worth reading
 * only after this.
 */
const leftEditor = () => waitFor(() => expect(currentPath()).toBe("/account/groups"));

type User = ReturnType<typeof openApp>["user"];

/**
 * Save can still be disabled right after an edit, and a click on it would then do nothing.
 */
async function save(user: User) {
  await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
  await click(user, "Save");
}

/**
 * Answers like a service that leaves out empty lists: returning undefined from the replacer drops
 * the key, so `customers: []` disappears from its group.
 */
async function withoutEmptyLists(_request: unknown, pass: () => Promise<Response>) {
  const answer = await (await pass()).json();
  return new Response(JSON.stringify(answer, (_name, value) => (Array.isArray(value) && value.length === 0 ? undefined : value)));
}

/**
 * `clear` leaves the field focused, and `paste` writes to whatever has the focus.
 */
async function rename(user: User, name: string) {
  const field = await screen.findByLabelText(/Group Name/);
  await user.clear(field);
  await user.paste(name);
}

// Fewer customers keep the tiles that the tests look for on the first page.
beforeEach(() => {
  for (const customerId of service.world.customers.keys())
    if (customerId.startsWith("household")) service.world.customers.delete(customerId);
});

// On a refused save the newer editor shows the message of the service, the older one a text of its
// own.
describe.each([
  { generation: "newer", isNewer: true, failure: "The name is reserved." },
  { generation: "older", isNewer: false, failure: "Unable to update group. Please try again." },
])("the $generation editor", ({ isNewer, failure }) => {
  // Set before the test opens the app, so the first render already picks the right editor.
  beforeEach(() => setFlags({ uiNewAccountSection: isNewer }));

  it.each(["permissions", "customer-access"])("changes nothing but the name when renaming on the tab %s", async (tab) => {
    // Cloned, since saving may change the live record and the comparison would then be with
    // itself.
    const before = structuredClone(stored());
    service.intercept("GET /v1/users", withoutEmptyLists);
    // Adds a customer that is neither whole nor has any locations. It must end up in neither list
    // of the body, or the save would widen what the group sees.
    service.intercept("GET /v1/groups", async (request, pass) => {
      const answer = await (await withoutEmptyLists(request, pass)).json();
      for (const { customers } of answer.items) customers?.push({ customerId: "chain", hasAllLocations: false });
      return Response.json(answer);
    });
    const { user } = openApp(`${TECHNICIANS}/${tab}`);
    // Waits for the content of the tab, so that its selector has been drawn and could have altered
    // the form before the renaming.
    await screen.findByText(tab === "permissions" ? "Delete Actions" : "Seven Oaks Dental");
    await rename(user, "Field Crew");
    await save(user);
    await leftEditor();
    // The whole record is compared, so a lost user, customer or permission fails the test too.
    expect(stored()).toEqual({ ...before, name: "Field Crew" });
  });

  it("gives back no permission that a colleague has withdrawn since", async () => {
    const group = stored();
    if (!group) throw new Error("The sample group is missing");
    // Set before opening, so the editor shows the permission as granted.
    group.hasDeleteActions = true;
    const { user } = openApp(`${TECHNICIANS}/permissions`);
    await rename(user, "Field Crew");
    // Withdrawn while the editor is open. The switch was not touched, so the save has to take the
    // present value, not the one on screen.
    group.hasDeleteActions = false;
    await save(user);
    await leftEditor();
    expect(stored()).toMatchObject({ name: "Field Crew", hasDeleteActions: false });
  });

  it("creates a group of whole customers, single locations and users, across tabs", async () => {
    // Few enough for the first page of tiles.
    for (const id of service.world.customers.keys()) if (!["harbour", "empty"].includes(id)) service.world.customers.delete(id);
    const { user } = openApp("/account/add-group/permissions");
    await rename(user, "Night Shift");
    await user.click(screen.getByLabelText("View Snapshots"));
    // The sections are tabs in the newer editor and links in the older one.
    const openTab = (name: string) => user.click(screen.getByRole(isNewer ? "tab" : "link", { name }));
    await openTab("Customer Access");
    await click(user, "Select which customers this group can access.");
    await user.click(await tile("Erin Tate"));
    await user.click(await tile("Harbour Marina"));
    await user.click(screen.getByLabelText("Locations of Harbour Marina"));
    // From here on Harbour Marina is no longer whole: it is missing from `customerIds` below and
    // appears through a single location, while Erin Tate, merely ticked, is sent as the whole
    // customer "empty".
    await click(user, "Boathouse");
    await user.keyboard("{Escape}");
    expect(await tile("Harbour Marina")).toBeChecked();
    await openTab("Users");
    await user.click(await tile("Priya Oster"));
    await openTab("Customer Access");
    // The selector was left for another tab in between, so the partial choice has to come back
    // from the form.
    expect(await tile("Harbour Marina")).toBeChecked();
    await save(user);

    await leftEditor();
    expect(service.bodies("POST /v1/groups")).toMatchObject([
      {
        companyId: "brightwire",
        name: "Night Shift",
        hasSurveillanceActions: true,
        hasDeleteActions: false,
        hasAllCustomers: false,
        customerIds: ["empty"],
        locationIds: ["pier-7"],
        userIds: ["phone"],
      },
    ]);
    expect(await screen.findByText("Night Shift")).toBeVisible();
  });

  it("saves no customers after Remove All", async () => {
    const { user } = openApp(`${TECHNICIANS}/customer-access`);
    await screen.findByText("Seven Oaks Dental");
    // The text can occur more than once on the page; the first one is used.
    await user.click(screen.getAllByText("Remove All")[0]);
    await save(user);
    await leftEditor();
    // An empty choice must stay empty and not be taken for access to all customers.
    expect(stored()).toMatchObject({ hasAllCustomers: false, customerIds: new Set(), locationIds: new Set() });
  });

  it("gives a group with administrative actions all customers", async () => {
    const { user } = openApp(`${TECHNICIANS}/permissions`);
    await user.click(await screen.findByLabelText("Administrative Actions"));
    await user.click(screen.getByRole(isNewer ? "tab" : "link", { name: "Customer Access" }));
    await screen.findByText("Give this group access to all customers.");
    // `queryByText` doesn't wait, so this means something only because the other option was found
    // first.
    expect(screen.queryByText("Select which customers this group can access.")).toBeNull();
    await save(user);
    await leftEditor();
    // The access option itself was not clicked; `hasAllCustomers` follows from the administrative
    // actions when the body is built.
    expect(service.bodies("PUT /v1/groups")).toMatchObject([{ hasAdministrationActions: true, hasAllCustomers: true }]);
  });

  it("takes no customers away or adds any when administrative actions were only looked at", async () => {
    const before = structuredClone(stored());
    const { user } = openApp(`${TECHNICIANS}/permissions`);
    // On and off again. The switch must not overwrite the chosen customers on the way, or turning
    // it off could not bring them back.
    await user.click(await screen.findByLabelText("Administrative Actions"));
    await user.click(screen.getByLabelText("Administrative Actions"));
    await rename(user, "Field Crew");
    await save(user);
    await leftEditor();
    expect(stored()).toEqual({ ...before, name: "Field Crew" });
  });

  it("keeps the page and the edits when saving on the way out fails", async () => {
    service.refuse("PUT /v1/groups", 409, "The name is reserved.");
    const { user } = openApp(`${TECHNICIANS}/permissions`);
    await rename(user, "Reserved");
    await user.click(screen.getByLabelText("navigate back"));
    // Confirming the question saves before leaving, so a refusal has to stop the navigation as
    // well.
    await click(user, isNewer ? "Ok" : "Submit");
    expect(await screen.findByText(failure)).toBeVisible();
    expect(screen.getByLabelText(/Group Name/)).toHaveValue("Reserved");
  });

  it("starts from a save that was still under way when it was opened again", async () => {
    const { user, goTo } = openApp(`${TECHNICIANS}/permissions`);
    await rename(user, "Field Crew");
    // Keeps the request unanswered until `release` is called.
    const release = service.hold("PUT /v1/groups");
    await save(user);
    // Going through another page takes the first editor off the screen while its save is still
    // pending.
    await goTo("/account/add-user");
    await screen.findByText("Add User(s)");
    await goTo(`${TECHNICIANS}/permissions`);
    await screen.findByText("Groups Settings");
    // The second editor has to wait for the pending save before it reads, or it would show the
    // former name.
    release();
    expect(await screen.findByLabelText(/Group Name/)).toHaveValue("Field Crew");
    // The first editor's save has now finished, and it must not send the user from the reopened
    // editor to the list.
    expect(currentPath()).toBe(`${TECHNICIANS}/permissions`);
  });

  it("asks before leaving when only a customer was unticked", async () => {
    const { user } = openApp(`${TECHNICIANS}/customer-access`);
    await user.click(await tile("Sam Solano"));
    await user.click(screen.getByLabelText("navigate back"));
    await click(user, isNewer ? "Ok" : "Submit");
    await leftEditor();
    // Sam Solano was the only other whole customer, so just "harbour" is left.
    expect(stored()?.customerIds).toEqual(new Set(["harbour"]));
  });

  // No dialog is answered here, so a question would keep the list from being reached and fail the
  // test.
  it("leaves without a question after only looking", async () => {
    const { user } = openApp(`${TECHNICIANS}/customer-access`);
    await screen.findByText("Seven Oaks Dental");
    await user.click(screen.getByLabelText("navigate back"));
    await leftEditor();
  });

  it("offers no Save until the users have been read", async () => {
    const recover = service.refuse("GET /v1/users");
    const { user } = openApp(`${TECHNICIANS}/users`);
    await screen.findByText("The group and its users could not be loaded.");
    // A save replaces the whole group, so one sent before its members are known would remove them.
    expect(screen.queryByText("Save")).toBeNull();
    // Lifts the refusal first, so that the reload gets an answer.
    recover();
    await click(user, "Reload");
    expect(await tile("Priya Oster")).toBeChecked();
  });
});

it("keeps members beyond the first page, and takes none from a group of the same name", async () => {
  const group = stored("meridian-service-west", "meridian");
  // `add` returns the live set, and `new Set` copies it, so the expected members can't change
  // along with the stored ones.
  const members = new Set(group?.userIds.add("meridian-1049"));
  const { user } = openApp("/account/edit-group/meridian-service-west/permissions", { as: "large" });
  await rename(user, "Service West");
  await save(user);
  await leftEditor();
  expect(group).toMatchObject({ name: "Service West", userIds: members });
});

it("adds every user with Add All, and does not save on Enter in the search", async () => {
  const { user } = openApp(`${TECHNICIANS}/users`);
  // Had Enter submitted the form, the editor would have been left and "Add All" could not be
  // found.
  await user.type(await screen.findByPlaceholderText("Search Users"), "{Enter}");
  await click(user, "Add All");
  // Counted before saving, because the tiles are gone once the editor is left.
  const tiles = within(screen.getByRole("group", { name: "Users" })).getAllByRole("checkbox");
  await save(user);
  await leftEditor();
  // "Add All" toggles all tiles within one event. If each toggle started from the ids of the last
  // render, the stored group would end up with too few users.
  expect(stored()?.userIds.size).toBe(tiles.length);
});

describe("only the older editor", () => {
  beforeEach(() => setFlags({ uiNewAccountSection: false }));

  it("refuses a name that is taken, and then saves under the former one", async () => {
    const { user } = openApp(`${TECHNICIANS}/permissions`);
    await rename(user, "Help Desk");
    await save(user);
    await screen.findByText("Group names need to be unique");
    await user.click(within(screen.getByRole("dialog")).getByRole("button"));
    // Closing the dialog empties the field.
    await waitFor(() => expect(screen.getByLabelText(/Group Name/)).toHaveValue(""));
    // Saved with the field still empty, which sends the stored name "Technicians" instead of a
    // blank one.
    await save(user);
    await leftEditor();
    expect(service.bodies("PUT /v1/groups")).toMatchObject([{ name: "Technicians" }]);
  });

  it("has a word typed before a user is removed", async () => {
    const { user } = openApp(`${TECHNICIANS}/users`);
    await user.click(await tile("Priya Oster"));
    await save(user);
    await click(user, "Yes, Continue");
    // The first confirmation alone must not send anything.
    expect(service.requests("PUT /v1/groups")).toEqual([]);
    // Enter submits the typed words, so no further button is clicked.
    await user.type(screen.getByLabelText(/To delete type/), "REMOVE USERS{Enter}");
    await leftEditor();
    expect(stored()?.userIds).toEqual(new Set(["email", "terms"]));
  });
});

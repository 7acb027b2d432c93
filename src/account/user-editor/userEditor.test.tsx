/*
 * Drives the add and edit pages through the whole app against a test service, checking both what
 * the screen says and which requests went out. `refuse`, `disconnect` and `hold` make a request
 * fail, go unanswered or wait. Each returns a function that ends this, so a test can fail first
 * and then succeed on the next save. Some tests also read or change the service's data directly,
 * to compare it with the page or to play another person.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { groupsOfUser, setUserGroups } from "~service/account/groups";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

const CREATE = "POST /v1/users";
const ASSIGN = "PUT /v1/users/groups";

const groupNames = (userId: string) => groupsOfUser(service.world, "brightwire", userId).map(({ name }) => name);
const emailFields = () => screen.findAllByLabelText(/User Email/);

/**
 * Choosing an option switches it, so the same call adds a group or takes it away. Escape closes
 * the list, which would otherwise stay open over the page.
 */
async function toggleGroup(user: UserEvent, name: string) {
  await user.click(screen.getByRole("combobox", { name: "Select groups" }));
  await user.click(await screen.findByRole("option", { name }));
  await user.keyboard("{Escape}");
}

/**
 * A click on a disabled button does nothing, so without the wait a save could be lost while the
 * page is still reading or checking.
 */
async function save(user: UserEvent) {
  const button = await screen.findByRole("button", { name: "Save" });
  await waitFor(() => expect(button).toBeEnabled());
  await user.click(button);
}

describe("adding users", () => {
  // The page opens with one empty row, so a row is added only from the second address on. The
  // fields are looked up anew each time, since the list grows with the rows. Without addresses the
  // page is just opened.
  async function openWith(...addresses: string[]) {
    const app = openApp("/account/add-user");
    await emailFields();
    for (const [index, address] of addresses.entries()) {
      if (index > 0) await app.user.click(screen.getByRole("button", { name: "Add another user" }));
      await app.user.type((await emailFields())[index], `${address}{Enter}`);
    }
    return app;
  }

  it("invites a person, who follows the link, signs in and is in the chosen group", async () => {
    const { user } = await openWith("o'neil@new.example");
    // With a single row there is nothing to remove, as the form needs at least one.
    expect(screen.getByRole("button", { name: "Remove email 1" })).toBeDisabled();
    // `openWith` ended the address with Enter, which must not have submitted the form.
    expect(service.requests(CREATE)).toEqual([]);
    await toggleGroup(user, "Help Desk");
    await save(user);
    expect(await screen.findByText("User(s) created successfully")).toBeVisible();
    expect(currentPath()).toBe("/account/users");

    // The activation id is what remains of the link in the newest message once the path is cut
    // off.
    const activationId = service.world.outbox.at(-1)?.link?.replace("/user-register/", "");
    await apiClient.post("/v1/users/activate", { activationId, firstName: "Pat", lastName: "O'Neil", password: SAMPLE_PASSWORD });
    const login = await apiClient.post("/v1/users/login", { username: "o'neil@new.example", password: SAMPLE_PASSWORD });
    // The password is accepted, but the answer names the terms of service as the next step.
    expect(login.data.nextActionType).toBe("termsOfServiceUpdate");
    const { data } = await apiClient.get("/v1/users", { params: { filter: "fullName:*Pat" } });
    expect(data.items).toMatchObject([{ status: "ENABLED", groups: ["Help Desk"] }]);
  });

  it("refuses an address twice, and assigns even no groups", async () => {
    const { user } = await openWith("a@new.example", "a@new.example", "b@new.example");
    await save(user);
    expect(await screen.findByText("Remove duplicate emails")).toBeVisible();
    await user.click(screen.getByRole("button", { name: "Remove email 1" }));
    await save(user);
    await screen.findByText("User(s) created successfully");
    // Taking out the first row leaves one of each address. The refused save sent nothing, so there
    // is a single create request.
    expect(service.bodies(CREATE)).toEqual([{ usernames: ["a@new.example", "b@new.example"] }]);
    // No group was chosen, and the assignment still goes out with an empty list.
    expect(service.bodies(ASSIGN)).toEqual([{ userIds: [expect.any(String), expect.any(String)], groupIds: [] }]);
  });

  it("repeats only the assignment when only that failed", async () => {
    const { user } = await openWith("a@new.example");
    // Only the assignment is refused, so the user already exists when the message appears.
    const accept = service.refuse(ASSIGN, 500, "Groups are locked.");
    await save(user);
    expect(await screen.findByText("Groups are locked.")).toBeVisible();
    accept();
    await save(user);
    await screen.findByText("User(s) created successfully");
    expect(service.requests(CREATE)).toHaveLength(1);
    // The second assignment has the same user id although nothing was created again: the page kept
    // the id from the first save.
    expect(service.bodies(ASSIGN)[1]).toEqual(service.bodies(ASSIGN)[0]);
  });

  it("says what has failed when the line is lost", async () => {
    const { user } = await openWith("a@new.example");
    // Without an answer the page has no ids to keep, so the next save has to create again.
    const reconnect = service.disconnect(CREATE);
    await save(user);
    await screen.findByText(/^The user\(s\) could not be added. Please try again. There was no answer/);
    reconnect();

    // This save creates the user and loses only the assignment, so the last save has just the
    // groups left to send.
    const accept = service.disconnect(ASSIGN);
    await save(user);
    // A plain string has to match the whole text, so this also shows that no sentence about a
    // missing answer was added.
    await screen.findByText("The user(s) were added, but not to the groups. Please try again.");
    accept();
    await save(user);
    await screen.findByText("User(s) created successfully");
  });

  it("calls no address unavailable that could not be looked up", async () => {
    controlTime();
    service.refuse("GET /v1/users/lookup", 503);
    await openWith();
    // The value is set in one step and time is moved by hand, so the lookup starts without a real
    // wait.
    fireEvent.change((await emailFields())[0], { target: { value: "a@new.example" } });
    await passTime(700);
    // Shows that the lookup was really tried. Without this, the missing label below would prove
    // nothing.
    expect(service.requests("GET /v1/users/lookup")).not.toEqual([]);
    expect(screen.queryByLabelText("Email unavailable")).toBeNull();
  });

  it("shows what is known of an address only while the row holds it", async () => {
    controlTime();
    await openWith();
    const [field] = await emailFields();
    const enter = (value: string) => fireEvent.change(field, { target: { value } });

    enter("large@velmora.example");
    await passTime(500);
    expect(await screen.findByText("Meridian Home Technology")).toBeVisible();
    expect(screen.getByLabelText("Email available")).toBeVisible();

    enter("phone@velmora.example");
    // The company belonged to the former address and has to go at once, before anything is known
    // of the new one.
    expect(screen.queryByText("Meridian Home Technology")).toBeNull();
    // Leaving the field takes the place of passing time here.
    fireEvent.blur(field);
    expect(await screen.findByLabelText("Email unavailable")).toBeVisible();

    const release = service.hold("GET /v1/users/lookup");
    enter("kim@site.co");
    await passTime(500);
    enter("kim@site.co.");
    enter("kim@site.co.uk");
    release();
    await passTime(100);
    expect(field).toHaveValue("kim@site.co.uk");
    expect(screen.queryByLabelText("Email available")).toBeNull();
  });
});

describe("editing a user", () => {
  it("can't save until the user's groups have been read, and then saves them unchanged", async () => {
    // The list of all groups and the groups of one user are read from this same address, so both
    // fail here.
    const accept = service.refuse("GET /v1/groups");
    const { user } = openApp("/account/edit-user/phone");
    const failure = await screen.findByText("The user and the user's groups could not be read.");
    expect(screen.getByRole("button", { name: "Save" })).toBeDisabled();
    accept();
    // The button is taken from beside this message, because the list of all groups reports its own
    // failure too.
    await user.click(failure.parentElement?.querySelector("button") as HTMLElement);
    await save(user);
    expect(await screen.findByText("User edited successfully")).toBeVisible();
    // Nothing was changed in the form, so the group that was read goes back as it was. Had the
    // save been possible before the read, the list could have been empty.
    expect(service.bodies(ASSIGN)).toEqual([{ userIds: ["phone"], groupIds: ["technicians"] }]);
  });

  it("shows the user's groups also while the list of all groups can't be read", async () => {
    // Only the read of this user's own groups has a filter, and that one is passed on. The read of
    // all groups has none and gets a 500.
    service.intercept("GET /v1/groups", ({ query }, pass) => (query.filter ? pass() : new Response("{}", { status: 500 })));
    const { user } = openApp("/account/edit-user/phone");
    await screen.findByText("The groups could not be read.");
    expect(await screen.findByRole("button", { name: "Technicians" })).toBeVisible();
    await save(user);
    await screen.findByText("User edited successfully");
    expect(groupNames("phone")).toEqual(["Technicians"]);
  });

  it("shows the owner's group, which nobody else can be given", async () => {
    openApp("/account/edit-user/dealer");
    // The expected name is read from the service's data, so the test holds whatever the owner's
    // group is called.
    expect(await screen.findByRole("button", { name: groupNames("dealer")[0] })).toBeVisible();
  });

  it("starts from a colleague's change, and lists the customers of the groups chosen now", async () => {
    const { user, goTo } = openApp("/account/edit-user/phone");
    await screen.findByText("Sam Solano");
    await goTo("/account/users");
    // Changed directly in the service's data, so the app can learn of it only by reading the user
    // again.
    setUserGroups(service.world, "brightwire", "phone", ["help-desk"]);
    await goTo("/account/edit-user/phone");
    await screen.findByText("Harbour Marina");
    expect(screen.queryByText("Sam Solano")).toBeNull();

    // Help Desk was the only group, so switching it off leaves none and the hint appears.
    // Switching on Technicians brings back its customer before anything is saved, so the list
    // follows the form and not the stored groups.
    await toggleGroup(user, "Help Desk");
    expect(screen.getByText("Assign groups to grant customer access.")).toBeVisible();
    await toggleGroup(user, "Technicians");
    expect(await screen.findByText("Sam Solano")).toBeVisible();
    await save(user);
    await waitFor(() => expect(groupNames("phone")).toEqual(["Technicians"]));
  });

  it("starts from a save that was still under way when it was opened again", async () => {
    const { user, goTo } = openApp("/account/edit-user/phone");
    await screen.findByText("Sam Solano");
    await toggleGroup(user, "Help Desk");
    // The assignment is still waiting when the page is left and opened again, so a read that did
    // not wait for it would find the old groups.
    const release = service.hold(ASSIGN);
    await save(user);
    await goTo("/account/edit-user/sso");
    await goTo("/account/edit-user/phone");
    release();
    await screen.findByText("User edited successfully");
    // Nothing is chosen before this second save, so it sends what the reopened page started from.
    // Had that been read too early, Help Desk would be lost again.
    await save(user);
    await waitFor(() => expect(currentPath()).not.toBe("/account/edit-user/phone"));
    expect(groupNames("phone")).toEqual(["Technicians", "Help Desk"]);
  });

  it("does not offer to delete the owner", async () => {
    openApp("/account/edit-user/dealer");
    await screen.findByRole("heading", { name: "Dana Whitlock" });
    expect(screen.getByRole("button", { name: "Delete user" })).toBeDisabled();
  });

  it("deletes after asking, and stays when that fails", async () => {
    const { user } = openApp("/account/edit-user/partner");
    await screen.findByText("Northlight Systems");
    const accept = service.refuse("DELETE /v1/users");
    // The first round is refused and the second goes through, because `accept` is called at the
    // end of the first. The address check that opens the second round is what shows that the page
    // stayed after the failure.
    for (const text of ["Unable to delete a user.", "User deleted"]) {
      expect(currentPath()).toBe("/account/edit-user/partner");
      await user.click(await screen.findByRole("button", { name: "Delete user" }));
      await user.click(await screen.findByRole("button", { name: "Confirm" }));
      expect(await screen.findByText(text)).toBeVisible();
      accept();
    }
    expect(currentPath()).toBe("/account/users");
  });
});

describe("operations staff", () => {
  it("add a colleague with the full phone number", async () => {
    const { user } = openApp("/ops/account/users", { as: "ops" });
    await user.click(await screen.findByRole("link", { name: "Add User" }));
    await user.type(await screen.findByLabelText(/First Name/), "Ivy");
    await user.type(screen.getByLabelText(/Last Name/), "Chen");
    await user.type(screen.getByLabelText(/Technician ID/), "T-9");
    await toggleGroup(user, "Billing");
    // Ten digits are typed, and the form puts the country code before them: "7045550111" is sent
    // as "+17045550111".
    await user.type(screen.getByLabelText(/Phone Number/), "7045550111");
    expect(screen.queryByText("Customer Access")).toBeNull();
    await save(user);
    expect(await screen.findByText("Ivy Chen")).toBeVisible();
    // The groups go along with the new colleague, so no second request is needed as it is for
    // company users.
    expect(service.bodies("POST /v1/opsusers")).toEqual([
      { firstName: "Ivy", lastName: "Chen", technicianId: "T-9", phoneNumber: "+17045550111", groupIds: ["ops-billing"] },
    ]);
  });

  it("change a colleague's groups", async () => {
    const { user } = openApp("/ops/account/edit-user/trainee", { as: "ops" });
    await screen.findByRole("heading", { name: "Theo Marsh" });
    await toggleGroup(user, "Billing");
    await save(user);
    await screen.findByText("User edited successfully");
    // The trainee was already in support, and the request names that group along with the added
    // one.
    expect(service.bodies("PUT /v1/opsusers")).toEqual([{ userId: "trainee", groupIds: ["ops-support", "ops-billing"] }]);
  });
});

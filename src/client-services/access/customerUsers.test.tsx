/*
 * Drives the customer's users page through its visible controls against a simulated service, then
 * checks the requests written and the state that the service holds afterwards. The groups cover
 * the page itself, invitations and the editing or deletion of accounts. Several tests change the
 * service's world after the page has read it, to show that an action starts from the present state
 * and not from the list. Row ids such as "groom-wren-barn" join account and location, as the row
 * builder does.
 */
import { act, screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it } from "vitest";
import { automationSiteOf } from "~service/automation/automationSites";
import { inviteCustomer } from "~service/automation/projectLifecycle";
import {
  box,
  button,
  chooseRowAction,
  dialogGone,
  INVITATIONS,
  pressWhenEnabled,
  rowActions,
  storedEndUser,
  USERS,
  writes,
} from "~test/access";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow, headerTexts } from "~test/grid";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { CustomerUsersPage } from "./CustomerUsersPage";
import { storedCustomerLocations } from "./customer/useCustomerUsers";

/**
 * Returns before anything has loaded, so a test must first wait for a row or a message.
 */
const openUsers = (customerId = "wrenfield") =>
  openScreens([{ path: "/customers/:customerId/users", element: <CustomerUsersPage /> }], { path: `/customers/${customerId}/users` }).user;

/**
 * Works both ways: an option already chosen is taken away by the same click. "All locations" is an
 * option like the others.
 */
async function toggleLocation(user: UserEvent, name: string) {
  await user.click(screen.getByRole("combobox", { name: "Locations" }));
  await user.click(screen.getByRole("option", { name }));
}

describe("the page", () => {
  it("hides the column by which it groups", async () => {
    setFlags({ multiSiteUnassigned: false });
    const user = openUsers();
    // The headers are read only after a row has arrived, since the assertion below does not wait.
    await waitFor(() => expect(gridRow("tess-wren-barn")).toHaveTextContent("Velmora Connect, Oculin View"));
    // The address is missing because it is the default grouping and stands in the groups'
    // headings.
    expect(headerTexts()).toEqual(["Location Name", "System Type", "Status"]);
    await user.click(button(/View By/i));
    await user.click(screen.getByRole("radio", { name: "System Type" }));
    // The address column returns, and the system type gives way in its turn.
    await waitFor(() => expect(headerTexts()).toEqual(["Email Address", "Location Name", "Status"]));
    expect(screen.queryByText("Unassigned Users")).toBeNull();
  });

  it("finds a user by the address under which the rows are grouped", async () => {
    setFlags({ multiSiteUnassigned: false });
    const user = openUsers();
    await waitFor(() => gridRow("tess-wren-barn"));
    await user.type(screen.getByRole("searchbox"), "groom@");
    // The address column is not drawn under this grouping, yet the search must still reach its
    // values. The two rows left are that user's two locations.
    await waitFor(() => expect(columnTexts("location")).toEqual(["Barn", "Farmhouse"]));
  });

  it("offers each row what its state allows", async () => {
    // Produces an account without a status before the page reads the list. It must be treated like
    // one that is neither active nor pending.
    Reflect.deleteProperty(storedEndUser("lodger") ?? {}, "status");
    const user = openUsers();
    // The four rows run through the combinations: active, pending, neither, and no status.
    expect(await rowActions(user, "tess-wren-barn")).toEqual(["Edit Permissions", "Delete User"]);
    expect(await rowActions(user, "nanny-wren-house")).toEqual(["Resend Invite", "Cancel Invite"]);
    expect(await rowActions(user, "gardener-wren-lodge")).toEqual(["Resend Invite", "Delete User"]);
    expect(await rowActions(user, "lodger-wren-lodge")).toEqual(["Resend Invite", "Delete User"]);
  });

  it("calls nobody unassigned when the locations could not be read", async () => {
    service.refuse("GET /v1/locations/morelocations");
    openUsers();
    // Waiting for the failure message comes first. Straight after opening, the heading would be
    // absent in any case and the next line would prove nothing.
    await screen.findByText("The users could not be loaded.");
    expect(screen.queryByText("Unassigned Users")).toBeNull();
  });

  it("manages no shared customer", async () => {
    openUsers("lakeside");
    await screen.findByText("Unable to add users to a shared customer.");
    // The users are not even requested, which is checked once the page has settled on its message.
    expect(service.requests(`GET ${USERS}`)).toEqual([]);
  });
});

describe("invitations", () => {
  it("cancels an expired invitation to a system, which is no user to delete", async () => {
    const user = openUsers("ashgrove");
    // The row id of an invitation is made of location, project type and "account".
    await chooseRowAction(user, "hayloft-KT-account", "Cancel Invite");
    await pressWhenEnabled(user, "Confirm");
    await dialogGone();
    // A single withdrawal of the invitation, and no write to the users.
    expect(writes()).toEqual([`DELETE ${INVITATIONS}`]);
    expect(automationSiteOf(service.world, "hayloft").account?.handoff).toBeUndefined();
  });

  it("resends Keystead's by way of the plans", async () => {
    const user = openUsers("ashgrove");
    await chooseRowAction(user, "cottage-KT-account", "Resend Invite");
    await pressWhenEnabled(user, "Select Plans");
    await pressWhenEnabled(user, "Send invite");
    await screen.findByText("Invitation successfully resent");
    // The order is part of the check: the old invitation is withdrawn before the new one is
    // created.
    expect(writes()).toEqual([`DELETE ${INVITATIONS}`, `POST ${INVITATIONS}`]);
  });

  it("does not withdraw a handoff that the customer has accepted meanwhile", async () => {
    const user = openUsers("ashgrove");
    await chooseRowAction(user, "cottage-KT-account", "Resend Invite");
    // The customer accepts while the wizard is already open, so the row still shows the old state.
    inviteCustomer(automationSiteOf(service.world, "cottage"), "nora@customers.example", "COMPLETE");
    await pressWhenEnabled(user, "Select Plans");
    await pressWhenEnabled(user, "Send invite");
    await screen.findByText("This system has already been handed off.");
    // The present status has to be read before the old invitation is withdrawn; otherwise a DELETE
    // would appear here.
    expect(writes()).toEqual([]);
  });

  it("resends an account's in one step", async () => {
    const user = openUsers();
    await chooseRowAction(user, "gardener-wren-lodge", "Resend Invite");
    expect(box("Oculin View")).toBeChecked();
    await pressWhenEnabled(user, "Send invite");
    await dialogGone();
    // An account's invitation is resent by its id alone, with no location and no withdrawal first.
    expect(service.bodies(`POST ${USERS}/resend`)).toEqual([{ velmoraConnectUserId: "gardener" }]);
  });

  it("adds a user to the chosen locations, keeping the choice through a failure", async () => {
    // `mend` ends the refusal later in the test, so that the same open dialog can be tried again.
    const mend = service.refuse(`POST ${USERS}`);
    const user = openUsers();
    await pressWhenEnabled(user, "Add new user");
    // `paste` goes to the focused element, so the field must have the focus first.
    await waitFor(() => expect(screen.getByRole("textbox", { name: "Email Address" })).toHaveFocus());
    await user.paste("cook@farm.example");
    await user.click(box("OculinView"));
    // Turning off the end-user app takes the camera app with it here, and with neither chosen
    // there is no way on. In the editing dialog the same click is ignored.
    await user.click(box("Velmora Connect"));
    expect(box("OculinView")).not.toBeChecked();
    expect(button("Continue")).toBeDisabled();
    await user.click(box("OculinView"));
    await user.click(button("Continue"));
    // No location is chosen yet, and the step does not save an empty choice.
    expect(button("Save changes")).toBeDisabled();
    await toggleLocation(user, "All locations");
    await user.click(button("Save changes"));
    await screen.findByText("Unable to add user, please try again");
    mend();
    // From here the creation works but reading the list again fails. The dialog must still close,
    // with a message that separates the saved change from the failed refresh.
    service.refuse(`GET ${USERS}`);
    await pressWhenEnabled(user, "Save changes");
    await dialogGone();
    await screen.findByText(/^The change was saved, but/);
    // Choosing all locations by hand stores the three ids and does not grant access to all, which
    // would include later ones.
    expect(storedEndUser("cook")).toMatchObject({
      oculinView: true,
      locationsAccess: { allLocations: false, locations: ["wren-house", "wren-barn", "wren-lodge"] },
    });
  });
});

// The address belongs to an existing account. An answered refusal gets the plain message, and a
// lost answer adds that the request may be under way already.
it.each([
  { isLost: false, answer: "Unable to add user, please try again" },
  { isLost: true, answer: "Unable to add user, please try again. There was no answer: it may be under way already." },
])("answers $answer to an invitation of somebody who is there", async ({ isLost, answer }) => {
  if (isLost) service.loseAnswer(`POST ${USERS}`);
  const user = openUsers();
  await pressWhenEnabled(user, "Add new user");
  await waitFor(() => expect(screen.getByRole("textbox", { name: "Email Address" })).toHaveFocus());
  await user.paste("tess@customers.example");
  await user.click(box("Velmora Connect"));
  await user.click(button("Continue"));
  await toggleLocation(user, "All locations");
  await user.click(button("Save changes"));
  await screen.findByText(answer);
});

describe("editing", () => {
  // With no names given, the second step is saved unchanged, which shows what a mere pass through
  // the dialog does to an account.
  async function edit(user: UserEvent, rowId: string, ...toggled: string[]) {
    await chooseRowAction(user, rowId, "Edit Permissions");
    await pressWhenEnabled(user, "CONTINUE");
    for (const name of toggled) await toggleLocation(user, name);
    await user.click(button("Save changes"));
    await dialogGone();
  }

  // Access to all survives an unchanged save and ends when one location is taken away. The last
  // case adds a location for an account whose other one is not on offer: the offered choice comes
  // first, and "sold-mill" is kept behind it.
  it.each([
    { rowId: "tess-wren-barn", toggled: [], allLocations: true, locations: ["wren-house", "wren-barn", "wren-lodge"] },
    { rowId: "tess-wren-barn", toggled: ["Lodge"], allLocations: false, locations: ["wren-house", "wren-barn"] },
    { rowId: "groom-wren-barn", toggled: [], allLocations: false, locations: ["wren-barn", "wren-house"] },
    { rowId: "groom-wren-barn", toggled: ["Lodge"], allLocations: false, locations: ["wren-barn", "wren-house", "wren-lodge"] },
    { rowId: "miller-sold-mill", toggled: ["Barn"], allLocations: false, locations: ["wren-barn", "sold-mill"] },
  ])("$rowId with $toggled toggled reaches $locations", async ({ rowId, toggled, allLocations, locations }) => {
    // The part before the first hyphen is the account's id: "tess-wren-barn" gives "tess".
    const [name] = rowId.split("-");
    // Read before the edit, so that the comparison below shows the applications were left as they
    // were.
    const oculinView = storedEndUser(name)?.oculinView;
    await edit(openUsers(), rowId, ...toggled);
    expect(writes()).toEqual([`PUT ${USERS}`]);
    expect(storedEndUser(name)).toMatchObject({ oculinView, locationsAccess: { allLocations, locations } });
  });

  it("starts from what a colleague has changed since the list was read", async () => {
    const user = openUsers();
    // The list must have been read before the world changes, or the page would start from the new
    // state and the test would show nothing.
    await waitFor(() => gridRow("groom-wren-barn"));
    Object.assign(storedEndUser("groom") ?? {}, { oculinView: true, locationsAccess: { allLocations: false, locations: ["wren-lodge"] } });
    await edit(user, "groom-wren-barn");
    // Location and applications are the colleague's, although the row that was clicked still says
    // Barn.
    expect(service.bodies(`PUT ${USERS}`)).toEqual([
      { connectUserId: "groom", allLocations: false, locations: ["wren-lodge"], applications: "connect+oculin" },
    ]);
  });

  it("keeps the end-user app under the camera app, and the choice through a refresh", async () => {
    const user = openUsers();
    await chooseRowAction(user, "groom-wren-barn", "Edit Permissions");
    await user.click(await screen.findByRole("checkbox", { name: "OculinView" }));
    // Has no effect while the camera app is on.
    await user.click(box("Velmora Connect"));
    Object.assign(service.world.locations.get("wren-barn") ?? {}, { name: "Stables" });
    // Brings the renamed location into the store while the form is open. A form that took its
    // state from the props again would lose the box ticked above.
    await act(() => storedCustomerLocations("wrenfield").read());
    expect(box("Velmora Connect")).toBeChecked();
    expect(box("OculinView")).toBeChecked();
  });

  it("ends the editing of a user who is deleted from there", async () => {
    const user = openUsers();
    await chooseRowAction(user, "groom-wren-barn", "Edit Permissions");
    await pressWhenEnabled(user, "DELETE USER");
    // Lower-case letters are enough, because the field hands them on as capitals.
    await user.type(screen.getByRole("textbox", { name: /To delete this user/ }), "delete");
    await user.click(button("Delete User"));
    await screen.findByText("This user has been successfully deleted.");
    // The editing dialog beneath has closed too, not just the one that asked for the word.
    await waitFor(() => expect(screen.queryByText("CONTINUE")).toBeNull());
  });

  it("deletes a user, showing what is revoked", async () => {
    const user = openUsers();
    await chooseRowAction(user, "groom-wren-barn", "Delete User");
    // The pattern also fixes the order of the locations, which is that of the account's own list.
    expect(within(screen.getByRole("dialog")).getByRole("group", { name: "Selected locations" })).toHaveTextContent(/Barn.*Farmhouse/);
    await user.click(screen.getByRole("textbox", { name: /To delete this user/ }));
    // Leaves the field empty, which counts as a mismatch and brings up the message.
    await user.tab();
    expect(screen.getByText("Your input doesn't match DELETE")).toBeVisible();
    await user.type(screen.getByRole("textbox", { name: /To delete this user/ }), "delete");
    await user.click(button("Delete User"));
    await screen.findByText("This user has been successfully deleted.");
    // The account is gone as a whole, although the deletion was chosen from the row of one
    // location.
    expect(storedEndUser("groom")).toBeUndefined();
  });
});

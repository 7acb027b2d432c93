/*
 * Drives the account page through its real routes and checks both what the user sees and what the
 * test service received or stored. A test opens a page with `openPage`, enters text with `fill`
 * where it needs to, and presses a button once that is enabled. Requests are looked up by method
 * and path, stored accounts by name.
 */
import { screen } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { button, pressWhenEnabled, storedEndUser } from "~test/access";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { EndUserAppUserPage } from "./EndUserAppUserPage";

const BASE = "/customers/:customerId/:locationId/client-services/users";
/**
 * These keys name a request to the test service, both for cutting its connection and for reading
 * the bodies it was sent.
 */
const CREATE = "POST /v1/connect/users";
const UPDATE = "PUT /v1/connect/users";

/**
 * Both routes get the same element, so the page itself has to tell adding from editing by the
 * `userId`. The address fills `:customerId` with "wrenfield", which is the customer expected in
 * the created account.
 */
function openPage(page: string) {
  const routes = ["add", "edit/:userId"].map((path) => ({ path: `${BASE}/${path}`, element: <EndUserAppUserPage /> }));
  return openScreens(routes, { path: `/customers/wrenfield/wren-house/client-services/users/${page}` }).user;
}

/**
 * Goes through the fields in the order they are written.
 */
async function fill(user: UserEvent, fields: Record<string, string>) {
  for (const [label, text] of Object.entries(fields)) {
    // The click comes first because focus lifts the read-only lock of the email and password
    // inputs, which would otherwise take no pasted text. Waiting for the label also covers the
    // edit page, whose fields appear only after the account is read.
    await user.click(await screen.findByLabelText(label));
    await user.paste(text);
    // Leaves the field, so that whatever depends on losing focus has happened before the next
    // step.
    await user.tab();
  }
}

/**
 * Meets all rules of the form. Another test replaces just the email.
 */
const newcomer = { Name: "Cook", Email: "cook@farm.example", Password: "secret", "Confirm Password": "secret" };

it("creates an account, also after a lost connection", async () => {
  // The connection has to be cut before the first attempt and mended before the second.
  const mend = service.disconnect(CREATE);
  const user = openPage("add");
  expect(await screen.findByRole("button", { name: "Send Invitation" })).toBeDisabled();
  await fill(user, newcomer);
  await pressWhenEnabled(user, "Send Invitation");
  await screen.findByText(/^An unexpected error occurred. Please try again in a few moments. There was no answer/);
  mend();
  await pressWhenEnabled(user, "Send Invitation");
  await screen.findByText("Elsewhere");
  // Index 1 is the second attempt, as the unanswered first one is counted too. `toEqual` also
  // shows that the confirmation is not sent along.
  expect(service.bodies(CREATE)[1]).toEqual({ customerId: "wrenfield", name: "Cook", username: "cook@farm.example", password: "secret" });
});

it("marks a refused address until it is changed", async () => {
  const user = openPage("add");
  await fill(user, { ...newcomer, Email: "tess@customers.example" });
  await pressWhenEnabled(user, "Send Invitation");
  await screen.findByText("This email is already in use.");
  // One more letter makes the text differ from the refused address, which is enough to remove the
  // message without asking the service again.
  await user.type(screen.getByLabelText("Email"), "s");
  expect(screen.queryByText("This email is already in use.")).toBeNull();
});

// In the last case the confirmation is too short, and the message for that is a single space,
// which becomes "" when trimmed.
it.each([
  [{ Password: "short" }, "Password must be longer than 6 characters"],
  [{ Password: "secret", "Confirm Password": "secrets" }, "The passwords do not match"],
  [{ Password: "secret", "Confirm Password": "sec" }, ""],
])("saves no account with %o", async (fields, text) => {
  // An edit page already has a name and shows the email as plain text, so only the passwords can
  // keep the form from being saved.
  await fill(openPage("edit/tess"), fields);
  expect(screen.getAllByRole("alert").map((alert) => alert.textContent.trim())).toContain(text);
  expect(button("Save")).toBeDisabled();
});

it.each(["tess", "nanny", "lodger", "miller"])("saving %s unchanged changes nothing", async (name) => {
  // Not a state that is known here.
  Object.assign(storedEndUser("miller") ?? {}, { status: "LOCKED" });
  // A deep copy, so that a change made to the stored record in place would still show up in the
  // comparison.
  const before = structuredClone(storedEndUser(name));
  await pressWhenEnabled(openPage(`edit/${name}`), "Save");
  await screen.findByText("User was successfully updated.");
  // The untouched password field must go out as null. The status is not compared here but through
  // the stored record below, which has to stay equal for each kind of account.
  expect(service.bodies(UPDATE)).toMatchObject([{ email: before?.username, password: null }]);
  expect(storedEndUser(name)).toEqual(before);
});

it("switches an account off", async () => {
  const user = openPage("edit/tess");
  // The box starts ticked for this account, so a single click clears it.
  await user.click(await screen.findByLabelText("Enabled"));
  await user.click(button("Save"));
  await screen.findByText("Elsewhere");
  expect(storedEndUser("tess")?.status).toBe("DISABLED");
});

it("has nothing to save without the account", async () => {
  openPage("edit/nobody");
  await screen.findByText("An unexpected error occurred. Please try again in a few moments.");
  // Without an account the editor is not shown at all, so there is no form that could be sent.
  expect(screen.queryByRole("button", { name: "Save" })).toBeNull();
});

it("deletes an account after asking", async () => {
  const user = openPage("edit/groom");
  await pressWhenEnabled(user, "Delete User");
  await screen.findByText("Are you sure you want to delete this user?");
  // Found by the id that the page gives to the confirm button of its question.
  await user.click(document.getElementById("clientUserConfirm__confirmButton") as HTMLElement);
  await screen.findByText("User has been deleted.");
  expect(storedEndUser("groom")).toBeUndefined();
});

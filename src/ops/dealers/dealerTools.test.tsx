/*
 * Drives the dealer tools of the operations pages through the whole app: activation link, location
 * transfer and merge. Each test opens a page signed in as "ops", types into fields found by label,
 * then checks both the screen and the state of the test service behind it. `service.world` shows
 * what a request changed, `service.requests` whether one was sent at all.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { keepLocks } from "~test/locks";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

/**
 * Opens the page and types the fields in the order given, but does not submit. The returned `user`
 * is the one to go on with for clicks and keys.
 */
async function fill(path: string, fields: Record<string, string>) {
  const { user } = openApp(path, { as: "ops" });
  // The label is matched by its start alone, so text after it, such as a mark for a required
  // field, does no harm. Braces in the text are read by `user.type` as keys, not as characters.
  for (const [label, text] of Object.entries(fields)) await user.type(await screen.findByLabelText(new RegExp(`^${label}`)), text);
  return user;
}

it("makes an activation link to copy", async () => {
  const user = await fill("/ops/activation", { Email: "invited@velmora.example" });
  await user.click(screen.getByRole("button", { name: "Submit" }));
  await user.click(await screen.findByText("Copy"));
  expect(await navigator.clipboard.readText()).toMatch(/#\/user-register\/sample-invitation$/);
  expect(screen.getByText("Activation Link")).toBeVisible();
});

it("says when no user has the address", async () => {
  const user = await fill("/ops/activation", { Email: "nobody@velmora.example" });
  await user.click(screen.getByRole("button", { name: "Submit" }));
  expect(await screen.findByText("Unable to find provided user")).toBeVisible();
});

it("moves a location to another dealer and opens it there", async () => {
  // The blanks in the ID are typed on purpose: " solo -home" has to arrive as "solo-home".
  // "{Enter}" presses the key, which submits the form without a click on a button.
  const user = await fill("/ops/transfer-location", { "Location ID": " solo -home", "Dearler ID": "oakes {Enter}" });
  await user.click(await screen.findByText("Sam Solano"));
  // The switch stands at the moved location, so its company has to change along with it.
  expect(service.world.devices.get("solo-switch")?.companyId).toBe("oakes");
  expect(currentPath()).toBe(`/customers/${service.world.locations.get("solo-home")?.customerId}/solo-home/dashboard`);
});

it("merges two dealers of one name, after asking also on Enter", async () => {
  const unfinished = keepLocks();
  const user = await fill("/ops/merge", { Survivor: "D20918", Victim: "D20917" });
  await screen.findByText("will be merged into");
  // Typing both codes brings up the preview only. `queryByText` is used since it gives null for
  // absent text, where `getByText` would throw.
  expect(screen.queryByText(/You are about to merge/)).toBeNull();
  await user.keyboard("{Enter}");
  const dialog = await screen.findByRole("dialog");
  expect(dialog).toHaveTextContent("merge Northlight Systems (D20917) into the Northlight Systems (D20918)?");
  // Enter has only opened the question; nothing may be sent before the button in the dialog is
  // clicked.
  expect(service.requests("POST /v1/companies/merge")).toEqual([]);
  await user.click(within(dialog).getByText("Merge"));

  await screen.findByText("Successfully merged Northlight Systems into Northlight Systems!");
  // Both dealers bear the same name, so the messages cannot tell which one survived. The company
  // ID of a moved customer can.
  expect(service.world.customers.get("foreign")?.companyId).toBe("northlight-east");
  expect(screen.getByLabelText(/^Victim/)).toHaveValue("");
  // Focus and locks settle after the success message appears, so both are waited for rather than
  // read once.
  await waitFor(() => expect(screen.getByLabelText(/^Survivor/)).toHaveFocus());
  await waitFor(() => expect(unfinished).toEqual([]));
});

// Survivor D40118 is the dealer with fewer, and the warning must still name the victim first and
// the survivor second.
it("warns in the true direction when the survivor is the smaller", async () => {
  await fill("/ops/merge", { Survivor: "D40118", Victim: "D10442" });
  expect(await screen.findByText(/existing company Brightwire Integration into Oakes, Marsh & Partners which has fewer/)).toBeVisible();
});

// The first victim is the survivor itself. The second, D209181, is the known code D20918 with one
// digit more, so a match on the start of a code would wrongly find a dealer.
it.each([
  { victim: "D10442", text: "You cannot merge the company into itself" },
  { victim: "D209181", text: "The dealer could not be found." },
])("does not merge $victim into D10442", async ({ victim, text }) => {
  await fill("/ops/merge", { Survivor: "D10442", Victim: victim });
  await screen.findByText(text);
  expect(screen.getByRole("button", { name: "Merge" })).toBeDisabled();
});

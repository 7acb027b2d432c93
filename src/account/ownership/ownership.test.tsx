/*
 * Runs both transfer pages inside the whole application, against a test service that records
 * requests and can refuse them. `open` sets the flag that picks the page and adds a group before
 * the application starts, so that the first read already finds it. The tests then work through
 * roles and labels, and check the screen as well as what reached the service.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { addGroup, groupsOfUser, isOwner } from "~service/account/groups";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const TRANSFER = "POST /v1/users/transferownership";
const CANDIDATES = ["Bo Lindqvist", "Sol Marchetti", "Emil Navarro", "Tess Okafor", "Priya Oster"];

/**
 * A function, not a value: each call looks up the list that is open at that moment.
 */
const options = () => within(screen.getByRole("listbox")).getAllByRole("option");
const optionNames = () => options().map((option) => option.textContent);
const formerOwnersGroups = () => groupsOfUser(service.world, "brightwire", "dealer").map(({ name }) => name);

function open(isNewer: boolean, path = "/account/transfer-ownership") {
  setFlags({ uiNewAccountSection: isNewer });
  // The small initial tells the two sort orders apart. `localeCompare` on the newer page puts
  // "apprentices" before "Help Desk", while the older page compares code units, where "a" (97)
  // comes after "T" (84).
  addGroup(service.world, "brightwire", { groupId: "apprentices", name: "apprentices" });
  return openApp(path);
}

it("hands the company on from the newer page, after a failure too", async () => {
  const { user } = open(true, "/account/transfer-ownership/brightwire-owner");
  await user.click(await screen.findByRole("combobox", { name: /Select User/ }));
  expect(optionNames()).toEqual(CANDIDATES);
  // Index 4 is Priya Oster, the user "phone" whose ownership is checked at the end.
  await user.click(options()[4]);
  const confirm = await screen.findByRole("button", { name: "Confirm" });
  expect(confirm).toBeDisabled();
  await user.click(screen.getByRole("combobox", { name: "New Group(s) *" }));
  expect(optionNames()).toEqual(["Select all", "Owner", "apprentices", "Help Desk", "Technicians"]);
  await user.click(options()[0]);
  // Enter in the field must not submit the form, so no transfer may have been requested by now.
  await user.keyboard("{Enter}{Enter}");
  expect(service.requests(TRANSFER)).toEqual([]);

  // The refusal lasts until `accept` is called. The second click on Confirm then succeeds without
  // anything being chosen again, which shows that the form keeps its values after a failure.
  const accept = service.refuse(TRANSFER);
  await user.click(confirm);
  expect(await screen.findByText("Failed to transfer ownership")).toBeVisible();
  accept();
  await user.click(confirm);
  expect(await screen.findByText("Ownership transferred successfully")).toBeVisible();
  await waitFor(() => expect(currentPath()).toMatch(/^\/customers/));
  expect(isOwner(service.world, "brightwire", "phone")).toBe(true);
  // "Owner" is absent although "Select all" was clicked, because its option is disabled.
  expect(formerOwnersGroups()).toEqual(["Technicians", "Help Desk", "apprentices"]);
});

it("does the same from the older page, and starts the application anew", async () => {
  const { user } = open(false);
  await user.click(await screen.findByRole("combobox", { name: /Select User/ }));
  expect(optionNames()).toEqual(CANDIDATES);
  await user.click(options()[0]);
  const confirm = await screen.findByRole("button", { name: "Confirm" });
  expect(confirm).toBeDisabled();
  await user.click(screen.getByRole("combobox", { name: /New Group/ }));
  expect(optionNames()).toEqual(["Owner", "Help Desk", "Technicians", "apprentices"]);
  expect(options()[0]).toHaveAttribute("aria-disabled", "true");
  await user.click(options()[1]);
  await user.keyboard("{Escape}");
  await user.click(confirm);
  await waitFor(() => expect(location.reload).toHaveBeenCalled());
  // The first candidate has the id "both", and option 1 was "Help Desk".
  expect(service.bodies(TRANSFER)).toEqual([{ newOwnerUserId: "both", transferOwnerToGroupIds: ["help-desk"] }]);
});

it.each([true, false])("says when a list can't be read, and tries again (newer: %s)", async (isNewer) => {
  // Refusing the groups alone is enough: either page shows one message for both lists.
  const accept = service.refuse("GET /v1/groups", 400);
  const { user } = open(isNewer);
  await screen.findByText("Failed to load users and groups. Please try again.");
  accept();
  await user.click(screen.getByRole("button", { name: "Reload" }));
  expect(await screen.findByText("Select the new owner")).toBeVisible();
});

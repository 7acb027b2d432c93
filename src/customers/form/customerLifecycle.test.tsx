/*
 * Takes one customer through its whole life in a single app session: created with a first
 * location, given a second, renamed, then deleted piece by piece. The steps build on each other,
 * as each uses addresses and records left by the one before. The whole course runs once for each
 * generation of deletion dialogs, and the service's records are compared after the main steps.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { setBrowserZone } from "~test/clock";
import { setFlags } from "~test/flags";
import { choosePlace, fill, giveConsents, saveButton } from "~test/locationForm";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

/** Answers the address of the new location's details. */
async function saveNewLocation(user: UserEvent, name: string, street: string) {
  await fill(user, "Location Name", name);
  await choosePlace(user, street);
  await giveConsents(user);
  await user.click(saveButton());
  // A match inside a list item does not count, so a street that is merely listed cannot pass for
  // the saved location's page.
  await screen.findByText(new RegExp(street), { ignore: "li" });
  expect(currentPath()).toMatch(/\/dashboard$/);
  // Keeps the customer and location ids of the dashboard's address and swaps its last part, so the
  // test need not know the ids.
  return currentPath().replace("dashboard", "project-settings/location-details");
}

async function confirmDeletion(user: UserEvent, button: string, word: string) {
  await user.click(await screen.findByText(button));
  await user.click(await screen.findByText("Yes, Continue"));
  // The search is narrowed to the dialog because the page behind it has a button with the same
  // words.
  const dialog = within(screen.getByRole("dialog"));
  await user.click(dialog.getByRole("textbox"));
  await user.paste(word);
  // Case is ignored, so one label finds the button however a dialog capitalises it.
  const submit = dialog.getByRole("button", { name: new RegExp(button, "i") });
  // The button becomes usable only after the word has been entered, so clicking without waiting
  // could do nothing.
  await waitFor(() => expect(submit).toBeEnabled());
  await user.click(submit);
}

it.each([
  { dialogs: "newer", flags: {} },
  { dialogs: "older", flags: { newDeleteModal: false, deleteKTLocation: false } },
])(
  "takes a first customer with two locations from creation to deletion, with the $dialogs dialogs",
  { timeout: 120_000 },
  async ({ flags }) => {
    setFlags(flags);
    setBrowserZone("America/New_York");
    const { customers, locations, devices } = service.world;
    // Starting from an empty service lets the checks below compare exact counts and names.
    for (const records of [customers, locations, devices]) records.clear();
    // A function, because the names have to be read anew after each step.
    const locationNames = () => [...locations.values()].map(({ name }) => name);

    const { user, goTo } = openApp("/customers/add");
    await fill(user, "First Name", "Ada");
    await fill(user, "Last Name", "Lane");
    const home = await saveNewLocation(user, "Home", "120 Main Street");
    await goTo(`/customers/${[...customers.keys()][0]}/location-info`);
    const office = await saveNewLocation(user, "Office", "19 Beacon Street");

    await goTo(office);
    await fill(user, "Location Name", "Studio");
    // Display As is still "Ada Lane", the same as the joined names, so it follows to "Ada Marsh"
    // without being filled in.
    await fill(user, "Last Name", "Marsh");
    await waitFor(() => expect(saveButton()).toBeEnabled());
    await user.click(saveButton());
    await screen.findByText("Studio", { selector: "h1" });
    expect([...customers.values()]).toMatchObject([{ displayAs: "Ada Marsh" }]);

    await confirmDeletion(user, "Delete location", "DELETE LOCATION");
    // With the office gone, the app has to land on the location that remains.
    await screen.findByText(/120 Main Street/);
    expect([customers.size, locationNames()]).toEqual([1, ["Home"]]);

    await goTo(home);
    await confirmDeletion(user, "Delete customer", "DELETE CUSTOMER");
    await waitFor(() => expect(currentPath()).toBe("/customers"));
    // Deleting the customer takes its last location along.
    expect([customers.size, locationNames()]).toEqual([0, []]);
  },
);

/*
 * Runs the linked resources page and the dashboard widget inside the whole workspace against a
 * simulated service. The tests arrange the service's stored list, act through the screen, and then
 * check what is shown, what was sent or what is stored. Several of them hold, refuse or delay an
 * answer to fix the order in which reads and changes end. The seeded location has three resources,
 * which the row numbers and expected lengths rely on.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { linkedResourcesOf } from "~service/locations/linkedResources.routes";
import { columnTexts, gridRow } from "~test/grid";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { withoutDoubledPreset } from "./linkedResource";

const PATH = "/v1/locations/linkedresources";
const BAD_ADDRESS = "Please enter a valid resource address.";

/**
 * Looks the list up anew at each call. Tests write to the result to change what the service holds,
 * as a colleague would.
 */
const stored = () => linkedResourcesOf(service.world, "pier-7");
const inRow = (place: number) => within(gridRow(`resource-${place}`));

/**
 * Adds copies of the third entry under new ids and names until the list has the wanted length.
 * With three seeded entries, a count of 7 adds resource-4 to resource-7. The favorite flag applies
 * to the added entries alone.
 */
function fillTo(count: number, isFavorite = false) {
  while (stored().length < count) {
    const place = stored().length + 1;
    stored().push({ ...stored()[2], linkedResourceId: `resource-${place}`, name: `Resource ${place}`, isFavorite });
  }
}

/**
 * Waiting for a seeded name means the first read has ended, so whatever a test changes in the
 * store afterwards is unknown to the screen.
 */
async function open(page = "linked-resources") {
  const view = openWorkspace(`/customers/harbour/pier-7/${page}`);
  await screen.findByText("Rack photo");
  return view;
}

it("shows the first five on the dashboard, and a script address as plain text in both places", async () => {
  fillTo(7);
  // Must come before the page is opened, so that the first read already brings the script address.
  stored()[1].url = "javascript:alert(1)";
  const { user } = await open("dashboard");
  const widget = within(screen.getByRole("region", { name: "Linked Resources (7)" }));
  expect(widget.getAllByRole("listitem")).toHaveLength(5);
  expect(widget.getByRole("link", { name: /^Rack photo ?Priya Oster - Jan 05, 2024$/ })).toHaveAttribute("rel", "noreferrer");
  expect(widget.getByText("Wiring plan").closest("a")).toBeNull();

  await user.click(widget.getByText("View all"));
  expect((await screen.findByText("javascript:alert(1)")).closest("a")).toBeNull();
});

it("adds a public address, and keeps what was typed through a failure", async () => {
  const { user } = await open();
  await user.click(screen.getByText("Add Resource"));
  const address = screen.getByPlaceholderText("Address");
  await user.type(address, "192.168.1.4");
  await user.type(screen.getByPlaceholderText("Resource Name"), "Gate");
  expect(screen.getByText(BAD_ADDRESS)).toBeVisible();
  expect(screen.getByText("Save")).toBeDisabled();

  await user.type(address, `${"{Backspace}".repeat(11)}https://gate.example.com`);
  await user.click(screen.getByLabelText("Type: link"));
  await user.click(screen.getByRole("menuitem", { name: "image" }));
  // The refusal lasts until the returned function is called, so the first save fails and the
  // second one passes with the same typed values.
  const stopRefusing = service.refuse(`POST ${PATH}`);
  await user.click(screen.getByText("Save"));
  await screen.findByText("Unable to add the resource. Please try again.");

  stopRefusing();
  await user.click(screen.getByText("Save"));
  await waitFor(() => expect(address).not.toBeInTheDocument());
  // Three seeded entries and one new one: the refused attempt has left nothing behind.
  expect(stored()).toHaveLength(4);
  expect(stored()[3]).toMatchObject({ name: "Gate", type: "image", url: "https://gate.example.com", isFavorite: false });
  expect(columnTexts("name").at(-1)).toBe("Gate");
});

// In the third case, cutting off the first eight characters leaves "example.com?next=...", which
// doesn't begin with a scheme. An address that merely contains another one is therefore kept
// whole.
it.each([
  ["https://http://nas.example.com", "http://nas.example.com"],
  ["https://HTTPS://nas.example.com", "HTTPS://nas.example.com"],
  ["https://example.com?next=http://nas.example.com", "https://example.com?next=http://nas.example.com"],
])("takes %s for %s", (typed, address) => expect(withoutDoubledPreset(typed)).toBe(address));

it("checks an edited row like a new one, and leaves a colleague's change to another field alone", async () => {
  const { user } = await open();
  await user.click(inRow(3).getByLabelText("Edit"));
  await user.clear(inRow(3).getByLabelText("Address"));
  // This text has the double slash and host of a web address, so it is the scheme that has to be
  // rejected.
  await user.paste("javascript://example.com/%0aalert(1)");
  expect(inRow(3).getByText(BAD_ADDRESS)).toBeVisible();
  expect(inRow(3).getByLabelText("Done")).toBeDisabled();
  await user.click(inRow(3).getByLabelText("Close"));

  await user.click(inRow(3).getByLabelText("Edit"));
  await user.type(inRow(3).getByLabelText("Resource Name"), " 2");
  // A click outside the row must not end the edit, as Done is still pressed in it below.
  await user.click(screen.getByText("Rack photo"));
  // Changed after the page has read the list. The update reads the entry again before sending it,
  // so the request carries this address together with the new name.
  stored()[2].url = "https://moved.example.net";
  await user.click(inRow(3).getByLabelText("Done"));
  await screen.findByText("Provider portal 2");
  // The date is the one the service had stored: the new stamp goes into the shown list and not
  // into the request.
  expect(service.bodies(`PUT ${PATH}`)).toMatchObject([
    { name: "Provider portal 2", url: "https://moved.example.net", dateModified: "2024-03-05T12:00:00Z" },
  ]);
});

it("takes no typing into a row that is being saved, which would be dropped with its draft", async () => {
  const { user } = await open();
  await user.click(inRow(3).getByLabelText("Edit"));
  const name = inRow(3).getByLabelText("Resource Name");
  await user.type(name, " 2");
  // Holding the answer keeps the save under way long enough to see that the name field lies within
  // an inert element.
  const release = service.hold(`PUT ${PATH}`);
  await user.keyboard("{Enter}");
  await waitFor(() => expect(name.closest("[inert]")).not.toBeNull());
  release();
  await screen.findByText("Provider portal 2");
});

it("stars at most five, also when the clicks are quicker than the service", async () => {
  // With entries 4 to 6 starred here and the first one starred from the start, four are taken and
  // one star is free.
  fillTo(6, true);
  const { user } = await open();
  const star = (place: number) => inRow(place).getByLabelText("Favorite");
  const release = service.hold(`PUT ${PATH}`);
  // The three clicks come before any answer. Star 2 makes five, star 3 is then turned down, and
  // star 1 is taken away, which leaves four. Checking the limit against the list on the screen
  // would still have counted four at the second click and let it through.
  await user.click(star(2));
  await user.click(star(3));
  await user.click(star(1));
  release();
  await waitFor(() => expect(star(1)).toHaveAttribute("aria-pressed", "false"));
  expect(stored().map(({ isFavorite }) => isFavorite)).toEqual([false, true, false, true, true, true]);
});

it("deletes after asking, which makes room in a full list", async () => {
  // 25 is the limit at which adding is disabled, so a single deletion must enable it again.
  fillTo(25);
  const { user } = await open();
  expect(screen.getByText("Add Resource")).toBeDisabled();
  await user.click(inRow(2).getByLabelText("Delete"));
  expect(await screen.findByRole("dialog")).toHaveTextContent(stored()[1].name);
  await user.click(await screen.findByText("Confirm"));
  await waitFor(() => expect(screen.getByText("Add Resource")).toBeEnabled());
  expect(service.bodies(`DELETE ${PATH}`)).toEqual([{ id: "resource-2", locationId: "pier-7" }]);
  await waitFor(() => expect(screen.queryByText("Wiring plan")).toBeNull());
});

it("shows on the dashboard what was being saved when the page was left, though its read was slower than the save", async () => {
  const { user, goTo } = await open();
  const releaseDeletion = service.hold(`DELETE ${PATH}`);
  await user.click(inRow(2).getByLabelText("Delete"));
  await user.click(await screen.findByText("Confirm"));
  // The body is written out here, while the deletion is still held, so this answer keeps the
  // deleted entry whatever happens to the store later.
  const listOfBefore = Response.json({ items: stored() });
  let answerRead = () => {};
  const stopDelaying = service.intercept(
    `GET ${PATH}`,
    () =>
      new Promise((resolve) => {
        answerRead = () => resolve(listOfBefore);
      }),
  );
  await goTo("/customers/harbour/pier-7/dashboard");
  // The second request is the dashboard's own read. It has to be out before the deletion is
  // released, or the old list would not arrive late.
  await waitFor(() => expect(service.requests(`GET ${PATH}`)).toHaveLength(2));
  // Ends the delay for later reads, while the one already caught still waits for answerRead.
  stopDelaying();
  releaseDeletion();
  await screen.findByText("Linked Resources (2)");

  // The old answer was made before this rename, so the new name can reach the screen only through
  // a further read. That read also removes the entry which the late answer brought back.
  stored()[0].name = "Read again";
  answerRead();
  await screen.findByText("Read again");
  await waitFor(() => expect(screen.queryByText("Wiring plan")).toBeNull());
});

// An answer without items makes the query's transform throw, which ends the read as an error just
// as a refusal does.
it.each([
  { how: "is refused", fail: () => service.refuse(`GET ${PATH}`) },
  { how: "comes without its items", fail: () => service.answer(`GET ${PATH}`, {}) },
])("adds nothing to a list that $how", async ({ fail }) => {
  fail();
  openWorkspace("/customers/harbour/pier-7/linked-resources");
  await screen.findByText("The linked resources could not be loaded.");
  expect(screen.getByText("Add Resource")).toBeDisabled();
});

/*
 * Drives the Rooms tab through the rendered workspace against a simulated service, and checks both
 * what the user sees and which requests were sent. Shared helpers read the menu and drag a row by
 * keyboard. Tests can make the service refuse a request and later lift the refusal, which shows
 * how the page recovers. Some change the service's data directly, behind the page's back.
 */
import { screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { describe, expect, it, vi } from "vitest";
import { register } from "~service/automation/projectLifecycle";
import { selectedIds } from "~test/deviceList";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { controlTime, currentPath, passTime } from "~test/render";
import { openRoom, roomPath, siteOf } from "~test/rooms";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { suggestionsFor, withSuggestion } from "./roomNameSuggestions";

const UPDATE = "PUT /v1/locations/rooms";
/**
 * Includes hidden elements, because an open dialog hides the rest of the page from the
 * accessibility tree.
 */
const menu = () => within(screen.getByRole("navigation", { name: /^main /, hidden: true }));
const menuTexts = () =>
  menu()
    .getAllByRole("link", { hidden: true })
    .map((link) => link.textContent);
const storedNames = () => siteOf("manor").rooms.map(({ name }) => name);

/**
 * The positions count from 1 and are those passed on the way up, in order. For the third row, 2
 * and 1 mean two steps to the top.
 */
async function dragUp(user: UserEvent, handle: HTMLElement, ...positions: number[]) {
  // The test DOM has no layout and would report empty rectangles. Each element gets a row of 40
  // pixels by its index among its siblings, so the third spans 80 to 120.
  vi.spyOn(Element.prototype, "getBoundingClientRect").mockImplementation(function (this: Element) {
    return new DOMRect(0, 40 * [...(this.parentElement?.children ?? [])].indexOf(this), 200, 40);
  });
  handle.focus();
  await user.keyboard(" ");
  // The start is one below the first target. Waiting for each announcement keeps the next key from
  // arriving before the drag has taken in the last one.
  await screen.findByText(`Over position ${positions[0] + 1} of 4.`);
  for (const position of positions) {
    await user.keyboard("{ArrowUp}");
    await screen.findByText(`Over position ${position} of 4.`);
  }
  await user.keyboard(" ");
}

it("opens the first room, later the remembered one; the default room holds the devices without a room", async () => {
  const { user, goTo } = await openRoom("new-build");
  expect(currentPath()).toBe(roomPath("new-build", "unassigned"));
  expect(columnTexts("name")).toHaveLength(3);
  await user.click(menu().getByText("Living Room"));
  // No room has this id, so the page falls back to the room that was opened last.
  await goTo(roomPath("new-build", "gone"));
  await waitFor(() => expect(currentPath()).toBe(roomPath("new-build", "living-room")));
});

it.each([true, false])("takes no selection to the next room, and asks nothing for it (newer: %s)", async (isNewer) => {
  setFlags({ dataGridUpdate: isNewer, uiRoomsNewDeviceList: isNewer });
  controlTime();
  const { user } = await openRoom("manor", "kitchen");
  await user.click(within(gridRow("manor-switch")).getByLabelText("Select row"));
  await passTime(20_000);
  // Requests up to here do not count. Going to another room and back must add none, even though 20
  // seconds have passed on the controlled clock.
  const sent = service.requests().length;

  await user.click(menu().getByText("Library"));
  await waitFor(() => gridRow("manor-second"));
  await user.click(menu().getByText("Kitchen"));
  await waitFor(() => gridRow("manor-switch"));
  expect(selectedIds()).toEqual([]);
  expect(service.requests().slice(sent)).toEqual([]);
});

it("says that the rooms could not be read, and keeps the address", async () => {
  // The returned function lifts the refusal.
  const recover = service.refuse("GET /v1/locations/rooms");
  const { user } = openWorkspace(roomPath("manor", "kitchen"));
  await screen.findByText("Could not initialize rooms");
  recover();
  await user.click(screen.getByText("Reload"));
  // Kitchen is the room in the address, so the failed read has not led the page elsewhere.
  expect(await screen.findByTestId("details-room-name-input")).toHaveValue("Kitchen");
});

describe("the order", () => {
  it("sends the dragged room alone, as it is stored by then; a refusal puts it back", async () => {
    const { user } = await openRoom("manor");
    const [first, second, third, fourth] = storedNames();
    // Changed at the service after the page has read the rooms. The request below must carry this
    // value, not the older one the page still holds.
    siteOf("manor").rooms[2].nameInProject = "Reading Room";
    await dragUp(user, screen.getByLabelText(`Reorder ${third}`), 2, 1);
    await screen.findByText("Room order updated");
    expect(service.bodies(UPDATE)).toMatchObject([{ room: { name: third, nameInProject: "Reading Room", order: 1 } }]);

    service.refuse(UPDATE);
    await dragUp(user, screen.getByLabelText(`Reorder ${fourth}`), 3);
    await screen.findByText("Could not update room order");
    // The order left by the first drag, which had succeeded; the refused one has no lasting
    // effect.
    await waitFor(() => expect(menuTexts()).toEqual([third, first, second, fourth]));
  });

  it("is arranged in a dialog, which sends only rooms that have moved", async () => {
    const { user, press } = await openRoom("manor");
    const [first, second, third, fourth] = storedNames();
    async function arrange() {
      await press("Arrange Rooms");
      // Looked up within the dialog, since the side menu has handles of its own.
      await dragUp(user, within(screen.getByRole("dialog")).getByLabelText(`Reorder ${fourth}`), 3);
    }
    await arrange();
    await press("Cancel");
    await press("Arrange Rooms");
    await press("Save");
    // Cancel has dropped the draft, so Save after reopening finds no moved room and sends nothing.
    expect(service.bodies(UPDATE)).toEqual([]);

    await arrange();
    const recover = service.refuse(UPDATE);
    await press("Save");
    await screen.findByText("Could not update room order");
    // Moving the fourth room up by one changes two numbers, its own and the third's, and each
    // takes a request.
    expect(service.bodies(UPDATE)).toHaveLength(2);
    recover();
    // No new drag is needed, as the dialog has kept the arrangement after the refusal.
    await press("Save");
    await waitFor(() => expect(menuTexts()).toEqual([first, second, fourth, third]));
  });
});

describe("quick creation", () => {
  // Matching is on the last word, anywhere in a suggestion. "Big room" finds Bathroom and Bedroom
  // but not Room, which is already complete. After "Guest " the last word is empty, so every
  // suggestion fits and the first, Attic, is appended.
  it.each([
    { text: "Guest bed", offered: ["Bedroom"], name: "Guest Bedroom" },
    { text: "kit", offered: ["Kitchen"], name: "Kitchen" },
    { text: "Big room", offered: ["Bathroom", "Bedroom"], name: "Big Bathroom" },
    { text: "Guest ", offered: expect.arrayContaining(["Room"]), name: "Guest Attic" },
  ])("completes '$text'", ({ text, offered, name }) => {
    expect(suggestionsFor(text)).toEqual(offered);
    expect(withSuggestion(text, suggestionsFor(text)[0])).toBe(name);
  });

  it("gives a refused name back", async () => {
    const { user, press } = await openRoom("manor");
    await press("CREATE NEW ROOM");
    await user.keyboard("Kitchen{Enter}");
    await screen.findByText("A room of that name already exists.");
    expect(await screen.findByLabelText("New room name")).toHaveValue("Kitchen");
  });

  it("creates nothing from blanks, takes a suggestion by keyboard, and opens the new room", async () => {
    const { user, press } = await openRoom("manor");
    await press("CREATE NEW ROOM");
    await user.keyboard("  {Enter}");
    // Enter on blanks has closed the field, so it must be opened again.
    await press("CREATE NEW ROOM");
    // The arrow reaches the one suggestion and this Enter only chooses it; the room is created by
    // the next one.
    await user.keyboard("Guest bed{ArrowDown}{Enter}");
    expect(screen.getByLabelText("New room name")).toHaveValue("Guest Bedroom");
    await user.keyboard("{Enter}");
    await waitFor(() => expect(screen.getByTestId("details-room-name-input")).toHaveValue("Guest Bedroom"));
    // One request in total, so the blanks sent none. The order is 5 because there were four rooms.
    expect(service.bodies("POST /v1/locations/rooms")).toEqual([
      { locationId: "manor", room: { name: "Guest Bedroom", order: 5, isDefault: false } },
    ]);
  });
});

describe("an Orrin project's unapplied changes", () => {
  it("cannot be applied, nor the rooms arranged, without a registration", async () => {
    siteOf("studio").countChange();
    await openRoom("studio");
    await screen.findByText("Unapplied changes");
    expect(screen.getByText("REFRESH PROJECT")).toBeDisabled();
    expect(screen.getByText("Arrange Rooms")).toBeDisabled();
  });

  it("stay marked until the sync has succeeded", async () => {
    // Without a registration the refresh button would be disabled.
    register(siteOf("studio"), siteOf("studio").controllers[0]);
    siteOf("studio").countChange();
    const { press } = await openRoom("studio", undefined, { phone: true });
    await screen.findByText("Changes are waiting");
    // The button's name is its text followed by the title of the warning icon, which is there only
    // while the card is collapsed.
    await press("Room Utilities Changes are waiting");
    const recover = service.refuse("POST /v1/keystead/syncproject");
    await press("REFRESH PROJECT");
    await screen.findByText("Project synchronization failed.");
    // A refused sync must leave the mark, because the changes are still not applied.
    expect(screen.getByText("Unapplied changes")).toBeInTheDocument();

    recover();
    await press("REFRESH PROJECT");
    await screen.findByText("Project synced.");
    expect(screen.queryByText("Unapplied changes")).toBeNull();
  });
});

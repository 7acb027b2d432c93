/*
 * Exercises the room card, its dialogs and the deletion of a room through the rendered app,
 * against a simulated service whose stored sites the tests read and change directly. Changing a
 * stored record after the page has opened plays the part of a colleague. Tests of deletion compare
 * the list of requests sent, because their order and where they stop matter as much as the final
 * state.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import { inviteCustomer } from "~service/automation/projectLifecycle";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { openRoom, roomPath, siteOf } from "~test/rooms";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { RoomDialog } from "./RoomDialog";

/**
 * The four requests a deletion can send, in the order in which it sends them.
 */
const UNREGISTER = "DELETE /v2/accounts/automation/registration";
const CLEAR = "POST /v1/keystead/clearproject";
const MOVE = "POST /v1/locations/rooms/devices";
const DELETE = "DELETE /v1/locations/rooms";

const nameField = () => screen.getByTestId("details-room-name-input");
/**
 * Looks the room up anew on each call, so it shows the state after a save and gives undefined once
 * the room is deleted.
 */
const storedRoom = (id: string) => siteOf("manor").rooms.find((room) => room.id === id);
/**
 * Lists the deletion requests in the order they were made. Others, such as reads, match no route
 * and drop out, so an empty list means that the deletion has not begun.
 */
const writes = () =>
  service.requests().flatMap(({ method, path }) => [UNREGISTER, CLEAR, MOVE, DELETE].filter((route) => route === `${method} ${path}`));

describe("the card", () => {
  it("locks the default room", async () => {
    setFlags({ ktOrrinUpgrades: true });
    await openRoom("manor", "unassigned");
    for (const control of [nameField(), screen.getByLabelText("Delete Room"), screen.getByLabelText("Room Settings")]) {
      expect(control).toBeDisabled();
    }
  });

  it("locks a synchronised room while the project is not registered", async () => {
    // Set before the page opens, so the form starts from a synchronised room.
    Object.assign(siteOf("studio").rooms.find(({ id }) => id === "patio") ?? {}, { syncToProject: true });
    await openRoom("studio", "patio");
    for (const control of [nameField(), screen.getByLabelText("Display As"), screen.getByText("Add Devices to Room")]) {
      expect(control).toBeDisabled();
    }
  });

  it("saves a changed name over a colleague's other changes, and keeps it through a refusal", async () => {
    const { user, press } = await openRoom("manor", "kitchen");
    // The draft is now the old name with a space after it. Names are compared trimmed, so nothing
    // counts as changed and Save stays off.
    await user.type(nameField(), " ");
    expect(screen.getByText("Save")).toBeDisabled();
    await user.type(nameField(), "2");
    // Changes the stored room behind the open form. The draft holds just the name, so the save
    // must not send a project name that would overwrite this one.
    Object.assign(storedRoom("kitchen") ?? {}, { nameInProject: "Galley" });

    // The refusal lasts until recover is called. The second press of Save then succeeds without
    // retyping, which shows that the draft outlived the failure.
    const recover = service.refuse("PUT /v1/locations/rooms");
    await press("Save");
    await screen.findByText("Could not update room");
    recover();
    await press("Save");
    await screen.findByText("Kitchen 2 successfully updated");
    expect(storedRoom("kitchen")).toMatchObject({ name: "Kitchen 2", nameInProject: "Galley" });
  });

  it("switches the sync on for good, under the room's name", async () => {
    setFlags({ ktOrrinUpgrades: true });
    const { user, press } = await openRoom("manor", "kitchen");
    await press("Room Settings");
    // Neither synchronised nor hidden, so there is nothing this switch may do yet.
    expect(screen.getByLabelText("Hide Room from Navigator")).toBeDisabled();
    await user.click(screen.getByLabelText("Sync with Project"));
    await user.click(screen.getByLabelText("Hide Room from Navigator"));
    await press("Save");
    await screen.findByText("Kitchen successfully updated");
    // The project name was never typed: switching the sync on filled it with the room's name.
    expect(storedRoom("kitchen")).toMatchObject({ nameInProject: "Kitchen", syncToProject: true, hideFromNavigator: true });
    await press("Room Settings");
    // The lock follows the saved room, so it appears only when the updated room has reached the
    // page.
    await waitFor(() => expect(screen.getByLabelText("Sync with Project")).toBeDisabled());
  });

  it("hides no room that nothing could show again", async () => {
    setFlags({ ktOrrinUpgrades: true });
    const { user, press } = await openRoom("manor", "kitchen");
    await press("Room Settings");
    const [sync, hide] = [screen.getByLabelText("Sync with Project"), screen.getByLabelText("Hide Room from Navigator")];
    await user.click(sync);
    await user.click(hide);
    // Taking the sync back also returns the hiding and the project name to their saved values.
    // Each edited field then equals the saved one, so no change is left and Save is off.
    await user.click(sync);
    expect(hide).not.toBeChecked();
    expect(within(screen.getByRole("dialog")).getByText("Save")).toBeDisabled();
  });

  it("shows a room again that was hidden without the sync", async () => {
    setFlags({ ktOrrinUpgrades: true });
    // Hidden but not synchronised, the one case in which the hide switch works without the sync.
    Object.assign(storedRoom("kitchen") ?? {}, { hideFromNavigator: true });
    const { user, press } = await openRoom("manor", "kitchen");
    await press("Room Settings");
    await user.click(screen.getByLabelText("Hide Room from Navigator"));
    await press("Save");
    await screen.findByText("Kitchen successfully updated");
    expect(storedRoom("kitchen")).toMatchObject({ syncToProject: false, hideFromNavigator: false });
  });

  it("updates a room in a dialog, which then closes", async () => {
    const setIsOpen = vi.fn();
    // The clone keeps the dialog's room from changing together with the stored record when the
    // save goes through.
    const page = (
      <RoomDialog isUpdateMode roomInsertModalOpen room={structuredClone(storedRoom("kitchen"))} setRoomInsertModalOpen={setIsOpen} />
    );
    const { user } = openWorkspace(roomPath("manor", "kitchen"), { page });
    await screen.findByRole("dialog", { name: "Update Room" });
    await user.type(nameField(), "ette");
    // Save waits for the location's rooms and its project to be read, so it is not enabled right
    // after typing.
    await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
    await user.click(screen.getByText("Save"));
    // The mock does not really close the dialog, so the request to close is what gets checked.
    await waitFor(() => expect(setIsOpen).toHaveBeenCalledWith(false));
    expect(storedRoom("kitchen")?.name).toBe("Kitchenette");
  });

  it("creates a room from a phone's top bar and opens it", async () => {
    setFlags({ leftNavigationChanges: true });
    const { user } = openApp(roomPath("manor", "kitchen"), { phone: true });
    await user.click(await screen.findByRole("combobox", { name: /^Go to/ }));
    await user.click(screen.getByText("CREATE ROOM"));
    const dialog = within(await screen.findByRole("dialog", { name: "Create New Room" }));
    await user.type(dialog.getByLabelText("Room Name"), "Cellar");
    await waitFor(() => expect(dialog.getByText("Save")).toBeEnabled());
    await user.click(dialog.getByText("Save"));
    await screen.findByText("Cellar successfully added");
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    // Index 4 is the room just added, so this counts on it standing fifth among the site's rooms.
    expect(currentPath()).toBe(roomPath("manor", siteOf("manor").rooms[4].id));
    expect(nameField()).toHaveValue("Cellar");
  });
});

describe("deletion", () => {
  // Goes through both questions for a room that holds the primary controller, up to the typed
  // confirmation. What follows the last Enter is left to the test.
  async function deletePrimaryRoom() {
    const { user, press } = await openRoom("manor", "kitchen");
    // Moved there since the page was read.
    changeDevice("manor-main", { roomId: "kitchen", roomName: "Kitchen" });
    await press("Delete Room");
    await screen.findByText("Deleting room will clear the entire project. Do you wish to continue?");
    expect(screen.getByRole("dialog")).toHaveTextContent("Kitchen");
    await press("Yes, continue");
    // The phrase is compared with its case: in small letters it is refused, the message shows, and
    // no request goes out.
    await user.keyboard("delete room{Enter}{Tab}");
    expect(screen.getByText("Your input doesn't match DELETE ROOM")).toBeVisible();
    expect(writes()).toEqual([]);
    await user.clear(screen.getByLabelText("Confirmation"));
    await user.keyboard("DELETE ROOM{Enter}");
  }

  it("runs every step for the primary controller's room, also after its handoff, then opens the default room", async () => {
    // A completed handoff does not stand in the way, unlike the one in progress below.
    inviteCustomer(siteOf("manor"), "nora@ashgrove.example", "COMPLETE");
    await deletePrimaryRoom();
    await waitFor(() => expect(currentPath()).toBe(roomPath("manor", "unassigned")));
    // Unregistering comes before clearing, and the devices leave the room before it is deleted.
    expect(writes()).toEqual([UNREGISTER, CLEAR, MOVE, DELETE]);
    expect(storedRoom("kitchen")).toBeUndefined();
  });

  it("begins nothing during a handoff", async () => {
    changeDevice("manor-main", { roomId: "kitchen", roomName: "Kitchen" });
    // Without a status the invitation counts as a handoff under way, which keeps the confirmation
    // disabled.
    inviteCustomer(siteOf("manor"), "nora@ashgrove.example");
    const { press } = await openRoom("manor", "kitchen");
    await press("Delete Room");
    await screen.findByText(/Do you wish to continue\? Customer handoff started/);
    expect(screen.getByTestId("delete-room-confirmation")).toBeDisabled();
  });

  it("stops at the step that fails", async () => {
    // The refused request is still recorded, so it ends the list. Neither the move nor the
    // deletion follows, and the page stays on the room.
    service.refuse(CLEAR);
    await deletePrimaryRoom();
    await screen.findByText("Could not delete room");
    expect(writes()).toEqual([UNREGISTER, CLEAR]);
    expect(currentPath()).toBe(roomPath("manor", "kitchen"));
  });

  it("leaves alone a device that a colleague has moved to another room meanwhile", async () => {
    const { press } = await openRoom("manor", "kitchen");
    await press("Delete Room");
    // Moved after the dialog opened but before the confirmation. The devices are read at the
    // confirming press, so this one is no longer among those to be sent to the default room.
    const moved = changeDevice("manor-switch", { roomId: "library", roomName: "Library" });
    await press("Delete Room");
    await screen.findByText("Kitchen was successfully deleted");
    expect(moved.roomId).toBe("library");
  });

  it("asks once for an empty room, but not before the controllers are known", async () => {
    const { press } = await openRoom("new-build", "living-room");
    // Refused once the page is open, so that it is the dialog's own reading that fails.
    const recover = service.refuse("GET /v1/automation/controllers");
    await press("Delete Room");
    await screen.findByText("The controllers of this location could not be read.");
    expect(screen.getByTestId("delete-room-confirmation")).toBeDisabled();
    recover();
    await press("Reload");
    await press("Delete Room");
    await screen.findByText("Living Room was successfully deleted");
    // An empty room needs no move and this one has no project to clear, which leaves a single
    // request.
    expect(writes()).toEqual([DELETE]);
  });
});

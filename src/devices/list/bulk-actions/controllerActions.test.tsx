/*
 * Covers the bulk actions where automation controllers, their rooms and their projects are
 * involved: moving devices to a room, and deleting controllers. Most tests open an action through
 * `openAction`, change the simulated site before or during the dialog, and then compare the
 * requests sent with the state of the site. The order of steps is the main subject: synchronising,
 * clearing or unregistering has to come before the move or the deletion that depends on it.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { automationSiteOf } from "~service/automation/automationSites";
import { inviteCustomer, register, unregister } from "~service/automation/projectLifecycle";
import { findDialog, openDeviceList, selectedIds } from "~test/deviceList";
import { columnTexts } from "~test/grid";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";

const MOVE = "POST /v1/locations/rooms/devices";
const CLEAR = "POST /v1/keystead/clearproject";
const UNREGISTER = "DELETE /v2/accounts/automation/registration";
/**
 * Looks the site up in the current service world on each call, so no test holds on to the site of
 * another.
 */
const siteOf = (locationId: string) => automationSiteOf(service.world, locationId);

/**
 * Devices are named without their site: "manor" with "switch" selects "manor-switch". The action
 * is then applied to all of them.
 */
async function openAction(action: string, locationId: string, ...devices: string[]) {
  const list = await openDeviceList(`ashgrove/${locationId}`);
  const { user } = list;
  await list.select(...devices.map((device) => `${locationId}-${device}`));
  await list.apply(action);

  async function press(text: string) {
    // Waits for the button to be enabled, since many become so only after a read or an earlier
    // step. The selector keeps out titles and other texts with the same words.
    await waitFor(() => expect(screen.getByText(text, { selector: "button" })).toBeEnabled());
    await user.click(screen.getByText(text, { selector: "button" }));
  }
  // Typing a room's full name is enough to pick it; the tests that use this click no option.
  const pickRoom = async (name: string) => user.type(await screen.findByLabelText("Search or Create Rooms"), name);
  return { user, press, pickRoom };
}

describe("Move to Room", () => {
  it("creates the typed room and moves a row's device into it; a failure keeps the dialog", async () => {
    // This name has 31 characters. The test types a 32nd, "g", and expects the offer to create the
    // room without it.
    const name = "Wine cellar below the north win";
    const { user, choose } = await openDeviceList("ashgrove/manor");
    await choose("manor-switch", "Move to Room");
    const dialog = await findDialog("Move to Room");
    await user.type(dialog.getByLabelText("Search or Create Rooms"), `${name}g`);
    await user.click(await screen.findByText(`Create "${name}"`));
    await screen.findByText(`${name} has been created.`);
    expect(dialog.getByLabelText("Search or Create Rooms")).toHaveValue(name);
    // The new room is the last of the site and is not synchronised to the project, as no
    // controller has asked for that.
    expect(siteOf("manor").rooms.at(-1)).toMatchObject({ name, nameInProject: name, order: 5, syncToProject: false });

    // Refuses the move only; the room has been created by now and is not created again for the
    // repeat.
    const recover = service.refuse(MOVE);
    await waitFor(() => expect(dialog.getByText("Continue")).toBeEnabled());
    await user.click(dialog.getByText("Continue"));
    await screen.findByText(`Error while trying to move devices to ${name}.`);
    recover();
    // The second press needs no new pick, as the dialog has kept its room after the failure.
    await user.click(dialog.getByText("Continue"));
    await waitFor(() => expect(columnTexts("roomName")).toContain(name));
    expect(screen.queryByRole("dialog")).toBeNull();
  });

  it("sends no device that is in the room already", async () => {
    const { press, pickRoom } = await openAction("Move to Room", "manor", "switch", "second");
    await pickRoom("Library");
    await screen.findByText("1 device will not be updated because it is already in the selected room.");
    await press("Continue");
    await screen.findByText("Devices moved to Library.");
    // "manor-second" is in the library already, so the request names only the other device.
    expect(service.bodies(MOVE)).toEqual([{ locationId: "manor", roomId: "library", ids: ["manor-switch"] }]);
    expect(selectedIds()).toEqual([]);
  });

  it("first synchronises the room that an Orrin device goes to, under the name that it has by then", async () => {
    // Registers the site's first controller before the list opens, so that the dialog finds it
    // registered.
    register(siteOf("studio"), siteOf("studio").controllers[0]);
    const room = siteOf("studio").addRoom({ id: "booth", name: "Booth" });
    const { press, pickRoom } = await openAction("Move to Room", "studio", "second");
    await pickRoom("Booth");
    // Renamed in the service after the pick, so the dialog still knows the old name. The message
    // therefore says "Booth", while the synchronised name must be "Vocal Booth".
    room.name = "Vocal Booth";
    await press("Continue");
    await screen.findByText("Devices moved to Booth.");
    expect(room).toMatchObject({ name: "Vocal Booth", nameInProject: "Vocal Booth", syncToProject: true });
  });

  // `moved` is the number of move requests expected, 0 or 1, and `page` is where the user ends up.
  // The controller itself is never sent; only the switch beside it can move before a project
  // exists.
  it.each([
    { devices: ["main", "switch"], button: "Move only", moved: 1, page: "devices" },
    {
      devices: ["main", "switch"],
      button: "Move + Create",
      moved: 1,
      page: "categories/control-automation/configuration/set_up_project/KT",
    },
    { devices: ["second"], button: "Create", moved: 0, page: "categories/entertainment/configuration/set_up_project/ORRIN" },
  ])("without a project, $button leads to $page", async ({ devices, button, moved, page }) => {
    const { press, pickRoom } = await openAction("Move to Room", "new-build", ...devices);
    await pickRoom("Living Room");
    await screen.findByText(/cannot be moved until a project is created\./);
    await press(button);
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    expect(currentPath()).toBe(`/customers/ashgrove/new-build/${page}`);
    // The setup page receives the picked room through the router's state, which the browser
    // history keeps under `usr`. "Move only" stays on the device list and passes none.
    expect(history.state.usr?.preselectedRoomId).toBe(page === "devices" ? undefined : "living-room");
    // `Array(0).fill(...)` is an empty list, so the last case also proves that no move request was
    // sent when the controller was selected alone.
    expect(service.bodies(MOVE)).toEqual(Array(moved).fill({ locationId: "new-build", roomId: "living-room", ids: ["new-build-switch"] }));
  });

  it("clears a project, also after its handoff, before the primary controller leaves all rooms", async () => {
    // Puts the site into the state after a completed handoff, in which clearing must still be
    // possible.
    inviteCustomer(siteOf("manor"), "nora@ashgrove.example", "COMPLETE");
    const { user, press, pickRoom } = await openAction("Move to Room", "manor", "main");
    await pickRoom("Unassigned");
    await screen.findByText("Changing rooms will clear the entire project. Do you wish to continue?");
    await press("Clear Project");
    await press("Yes, Continue");
    // Typed without clicking a field, so the confirmation must already have the focus.
    await user.keyboard("CLEAR{Enter}");
    await screen.findByText("Project has been cleared");
    // The move is a separate step after the clearing; "Continue" is pressed only when the project
    // is gone.
    await press("Continue");
    await screen.findByText("Devices moved to Unassigned.");
    expect(service.world.devices.get("manor-main")).toMatchObject({ hasProject: false, roomId: "unassigned" });
  });

  it("moves no primary controller out of the rooms whose project can't be cleared", async () => {
    const { pickRoom } = await openAction("Move to Room", "cottage", "main");
    await pickRoom("Unassigned");
    await screen.findByText(/Do you wish to continue\? Customer handoff started/);
    // The started handoff blocks the clearing, and the disabled button leaves no way on to the
    // move.
    expect(screen.getByText("Clear Project")).toBeDisabled();
  });

  it("locks a Keystead secondary while its project is unregistered", async () => {
    // Unregisters the primary, although the device to be moved is the secondary: the lock depends
    // on the project's primary controller.
    unregister(siteOf("manor"), siteOf("manor").controllers[0]);
    const { pickRoom } = await openAction("Move to Room", "manor", "second");
    await pickRoom("Kitchen");
    await screen.findByText("This action is disabled because the primary controller in this project is not registered.");
    expect(screen.getByText("Continue")).toBeDisabled();
  });
});

describe("deleting controllers", () => {
  // The controllers have a count of their own, asked before the device count of the deletion
  // itself.
  const countField = () => screen.findByPlaceholderText("Controller count");

  it("unregisters the primary first, and keeps its project unless told otherwise", async () => {
    const { user, press } = await openAction("Delete Devices", "manor", "main", "switch");
    // Two devices are selected but only one is a controller, so "2" is wrong here and "1" is
    // right.
    await user.type(await countField(), "2");
    expect(screen.getByText("Please enter correct controller count")).toBeVisible();
    await user.keyboard("{Backspace}1");
    await press("Perform Actions");

    // Now the switch counts too, so the deletion asks for 2.
    await user.type(await screen.findByPlaceholderText("Device count"), "2");
    await press("Delete");
    await screen.findByText("The devices have been deleted from this location.");
    // One unregistration and no clearing: without choosing "Unregister & Clear Project" the
    // project stays.
    expect([service.requests(UNREGISTER).length, service.requests(CLEAR).length]).toEqual([1, 0]);
  });

  it("unregisters no controller whose project can't be cleared", async () => {
    const { user, press } = await openAction("Delete Devices", "cottage", "main");
    await user.click(await screen.findByLabelText("Unregister & Clear Project"));
    await user.type(await countField(), "1");
    await press("Perform Actions");
    await screen.findByText(/^Customer handoff started/);
    // The failed clearing must also prevent the unregistration, or the controller would be
    // unregistered with its project left behind.
    expect(service.requests(UNREGISTER)).toEqual([]);
  });

  it("clears a project that was handed off to its customer", async () => {
    inviteCustomer(siteOf("manor"), "owner@customers.example", "COMPLETE");
    const { user, press } = await openAction("Delete Devices", "manor", "main");
    await user.click(await screen.findByLabelText("Unregister & Clear Project"));
    await user.type(await countField(), "1");
    await press("Perform Actions");
    // The device count appears only after the controller step has succeeded, so waiting for it
    // makes the check below come late enough.
    await screen.findByPlaceholderText("Device count");
    expect(service.bodies(CLEAR)).toEqual([{ deviceId: "manor-main" }]);
  });

  it("clears the project of a controller that has come back meanwhile", async () => {
    // The clock is taken over before the list opens, so that `passTime` can later move it on while
    // the dialog is showing.
    controlTime();
    changeDevice("manor-main", { connectionState: "DISCONNECTED", connected: false });
    const { user, press } = await openAction("Delete Devices", "manor", "main");
    await user.click(await screen.findByLabelText("Unregister & Clear Project"));
    await user.type(await countField(), "1");
    await press("Perform Actions");
    await screen.findByText("Controller is not connected.");

    // The controller comes back only in the service; time then passes before the second press, and
    // the dialog has to act on the new state.
    changeDevice("manor-main", { connectionState: "STATE1", connected: true });
    await passTime(125_000);
    await press("Perform Actions");
    await screen.findByPlaceholderText("Device count");
    // Exactly one clearing request: the attempt made while the controller was disconnected sent
    // none.
    expect(service.bodies(CLEAR)).toEqual([{ deviceId: "manor-main" }]);
  });

  it("repeats only what has failed", async () => {
    // Makes the second controller another type than its site gives it, so that one run has to deal
    // with two controllers under different rules.
    changeDevice("duplex-second", { type: "ORRIN" });
    const recover = service.refuse(CLEAR);
    const { user, press } = await openAction("Delete Devices", "duplex", "main", "second");
    await screen.findByText("Must Clear the project");
    await user.click(screen.getByLabelText("Unregister & Clear Project"));
    await user.type(await countField(), "2");
    await press("Perform Actions");
    await screen.findByText("Failed to clear project for duplex-second");
    // Waits until both failures are shown, so that the repeat starts after the first run has
    // ended.
    await waitFor(() => expect(screen.getAllByTitle("Failed")).toHaveLength(2));

    recover();
    await press("Perform Actions");
    await screen.findByPlaceholderText("Device count");
    // Over both runs the unregistration was sent once, for the main controller. A repeat of
    // finished work would add a second entry.
    expect(service.bodies(UNREGISTER)).toEqual([{ deviceId: "duplex-main" }]);
    // Both projects are gone in the end, and both controllers are out of their rooms.
    expect(siteOf("duplex").controllers).toMatchObject(Array(2).fill({ hasProject: false, roomId: "unassigned" }));
  });

  it("deletes no controller while the controllers cannot be read", async () => {
    const recover = service.refuse("GET /v1/automation/controllers");
    const { user, press } = await openAction("Delete Devices", "manor", "main");
    await screen.findByText("The controllers of this location could not be read.");
    // The count is right and Enter is pressed, yet nothing may be sent: until the controllers are
    // read, it is unknown whether one of the devices needs unregistering first.
    await user.type(screen.getByPlaceholderText("Device count"), "1{Enter}");
    expect(service.requests("POST /v2/devices/unclaim")).toEqual([]);

    recover();
    await press("Reload");
    // After the reload the device is known to be a controller, so its own count is asked for.
    await countField();
  });
});

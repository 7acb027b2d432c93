/*
 * Drives the system page against a simulated service and checks both what the user sees and which
 * writes arrive. Most cases open the page through one helper, enter values by row name and label,
 * and save while waiting for a given message. The stored groups can be changed directly, which
 * stands for someone else working on the same system. The last two cases cover the way to the page
 * from the Entertainment category.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { barSystem, CONTROLLER, castlineWrites, findGroup, openSportsBar, SPORTS_BAR, storedGroup } from "~test/castline";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";

async function openSystem() {
  const { user } = openSportsBar("settings/castline");
  // Waits for a receiver, a transmitter and a wall, so that all three lists are on screen before a
  // test touches them.
  await Promise.all(["Booth TV", "Cable box", "Main wall"].map(findGroup));
  // A function rather than an element, so that each use finds the button as it is now rendered.
  const saveButton = () => screen.getByText("save").closest("button") as HTMLElement;
  return {
    user,
    saveButton,
    async enter(row: string, label: string, value: string) {
      // A wall's group also contains its receivers, whose fields may have the same label, such as
      // "Input". The first match is the wall's own field.
      fireEvent.change((await findGroup(row)).getAllByLabelText(label)[0], { target: { value } });
    },
    async save(message = "Settings saved successfully.") {
      await waitFor(() => expect(saveButton()).toBeEnabled());
      await user.click(saveButton());
      await screen.findByText(message);
      // Waits for the button again, so that the next step doesn't begin while this save is still
      // running.
      await waitFor(() => expect(saveButton()).toBeEnabled());
    },
  };
}

it("renames one receiver with one write, while a colleague switches sources", async () => {
  controlTime();
  const { enter, save } = await openSystem();
  const { id } = storedGroup("Booth TV");
  await enter("Booth TV", "Output Name", "Corner TV");
  const signage = storedGroup("Signage player").id;
  // Changes the source behind the page's back. Passing 30 seconds triggers the next poll, which
  // has to show the new source without losing the name typed before.
  storedGroup("Booth TV").associations.paired_tx = signage;
  await passTime(30_000);
  await waitFor(async () => expect((await findGroup("Booth TV")).getByLabelText("Input")).toHaveValue(String(signage)));
  // This change comes after the poll, so the page doesn't know of it. The body expected below has
  // the name alone: neither source may be sent back.
  storedGroup("Bar TV").associations.paired_tx = signage;

  await save();
  expect(castlineWrites()).toEqual(["PUT group_rx"]);
  expect(service.bodies("PUT /v1/castline/group_rx")).toEqual([{ deviceId: CONTROLLER, endpointId: id, settings: { name: "Corner TV" } }]);

  // The old name is a change again, because the comparison is with the latest read and not with
  // what the page first loaded. The save after it finds nothing to write.
  await enter("Corner TV", "Output Name", "Booth TV");
  await save();
  expect(storedGroup("Booth TV").id).toBe(id);
  await save("No values have changed from the original");
});

it("sets one diagnostic mode of two, and leaves it alone afterwards", async () => {
  const { user, save } = await openSystem();
  await user.click(screen.getByLabelText("Test Mode"));
  // With both switches on, modeToSet looks at "cycle" first, so that is the mode written, and the
  // form then turns "identify" off.
  await user.click(screen.getByLabelText("Identify Mode"));
  await save();
  expect(screen.getByLabelText("Identify Mode")).not.toBeChecked();
  await save("No values have changed from the original");

  await user.click(screen.getByLabelText("Identify Mode"));
  await save();
  expect(screen.getByLabelText("Test Mode")).not.toBeChecked();
  // Turning off the active switch leaves a change without any switch on, which is written as
  // "idle", the third of the bodies below.
  await user.click(screen.getByLabelText("Identify Mode"));
  await save();
  expect(service.bodies("PUT /v1/castline/system")).toMatchObject(["cycle", "identify", "idle"].map((diag_mode) => ({ diag_mode })));
});

it("goes on after a refused mode without claiming success, and stops at a refused row", async () => {
  const { user, enter, save } = await openSystem();
  service.refuse("PUT /v1/castline/system");
  await user.click(screen.getByLabelText("Test Mode"));
  await enter("Booth TV", "Output Name", "Corner TV");
  // The refused mode is reported, yet the receiver's new name is still written after it.
  await save("Unable to set diagnostic mode");
  expect(screen.queryByText("Settings saved successfully.")).toBeNull();

  service.refuse("PUT /v1/castline/group_tx");
  await enter("Cable box", "Input Name", "Satellite");
  await enter("Main wall", "Video Wall Name", "Big wall");
  await save("Update failed, please try again.");
  // The first two writes are from the first save. The second save tries the mode again, as it
  // still differs, then stops at the refused transmitter; the wall comes later in the order and is
  // never sent.
  expect(castlineWrites()).toEqual(["PUT system", "PUT group_rx", "PUT system", "PUT group_tx"]);
  // What was typed stays in the field after a refusal, so the user can try again.
  expect(screen.getByDisplayValue("Satellite")).toBeVisible();
});

it("writes a wall's source before that of one of its receivers", async () => {
  const { enter, save } = await openSystem();
  const signage = storedGroup("Signage player").id;
  // Both receivers belong to the main wall. Writing the wall's source sets them both to the
  // signage player, and the 0 chosen for "Wall 2" survives only if it is written afterwards.
  await enter("Wall 2", "Input", "0");
  await enter("Main wall", "Input", String(signage));
  await save();
  expect(["Wall 1", "Wall 2"].map((name) => storedGroup(name).associations.paired_tx)).toEqual([signage, 0]);
  // A receiver in a wall is listed under that wall and not a second time among the free ones.
  expect(screen.getAllByDisplayValue("Wall 2")).toHaveLength(1);

  const cable = storedGroup("Cable box").id;
  // The page must first show the source that came from the wall; only then does the next entry
  // test a change of a single receiver against it.
  await waitFor(async () => expect((await findGroup("Wall 1")).getByLabelText("Input")).toHaveValue(String(signage)));
  await enter("Wall 1", "Input", String(cable));
  await save();
  await waitFor(() => expect(storedGroup("Wall 1").associations.paired_tx).toBe(cable));
});

it("keeps the IDs of receivers and walls apart, but not from those of transmitters", async () => {
  // This row is never touched, so its stored -1 must outlast the save, as the last line of the
  // test checks.
  storedGroup("Patio TV").settings.index = -1;
  const { enter, save, saveButton } = await openSystem();
  await enter("Booth TV", "ID", "-2");
  await screen.findByText("Negative");
  const wallIndex = String(barSystem().config.walls[0].settings.index);
  await enter("Booth TV", "ID", wallIndex);
  // Both sides of a clash are marked, the receiver and the wall.
  await waitFor(() => expect(screen.getAllByText("Duplicate")).toHaveLength(2));
  expect(saveButton()).toBeDisabled();

  // Giving the wall 0 frees its number, since 0 may repeat. The transmitter can take the same
  // number as the receiver because transmitters are counted apart.
  await enter("Main wall", "ID", "0");
  await enter("Cable box", "ID", wallIndex);
  await waitFor(() => expect(screen.queryByText("Duplicate")).toBeNull());
  await save();
  expect(["Booth TV", "Patio TV"].map((name) => storedGroup(name).settings.index)).toEqual([Number(wallIndex), -1]);
});

it("reads each list once and each unit once, and shows the picture of a video transmitter", async () => {
  const { user } = await openSystem();
  await (await findGroup("Zone 2")).findByText("Bar amplifier");
  expect(service.requests("GET /v1/castline/receivers")).toHaveLength(1);
  // Rows of the same unit share a query key, so the requests number as many as the units, not as
  // the rows.
  expect(service.requests("GET /v1/castline/unit")).toHaveLength(barSystem().config.units.length);

  // The button is there for transmitters of type "Video" alone.
  expect((await findGroup("Music streamer")).queryByText("view snapshot")).toBeNull();
  await user.click((await findGroup("Cable box")).getByText("view snapshot"));
  expect((await screen.findByAltText("Snapshot")).getAttribute("src")).toMatch(/^data:image\/jpeg;base64,/);
});

it("says which reads have failed, and reads again", async () => {
  service.refuse("GET /v1/castline/unit");
  // The returned function lifts the refusal, so that the reload further down can succeed.
  const mend = service.refuse("GET /v1/castline/vidwalldetails");
  const { user } = openSportsBar("settings/castline");
  await screen.findByText("The video walls could not be read.");
  await (await findGroup("Cable box")).findByText("Error");
  mend();
  await user.click(screen.getByText("Reload"));
  expect((await findGroup("Main wall")).getByText("2x2")).toBeVisible();
});

it("reboots the controller and all units, and has no diagnostic modes in a mixed system", async () => {
  changeDevice(CONTROLLER, { castlineVersion: "mixed" });
  const { user } = await openSystem();
  expect(screen.getByLabelText("Test Mode")).toBeDisabled();
  await user.click(screen.getByText("reboot all"));
  // A text given as a string has to match in full, so "reboot" finds the dialog's button and not
  // "reboot all".
  await user.click(await screen.findByText("reboot"));
  await screen.findByText("Rebooting all units");
  await waitFor(() => expect(screen.queryByText("reboot")).toBeNull());

  const accept = service.refuse("PUT /v1/devices/notifications");
  await user.click(screen.getByLabelText("Notifications"));
  await screen.findByText("Unable to change notifications");
  accept();
  await user.click(screen.getByLabelText("Notifications"));
  await user.click(screen.getByLabelText("Reboot controller"));
  await user.click(await screen.findByText("reboot"));
  await waitFor(() => expect(screen.queryByText("Reboot Castline Controller")).toBeNull());
  expect(service.world.devices.get(CONTROLLER)).toMatchObject({ connectionState: "STATE4", hasNotificationsEnabled: false });
  expect(currentPath()).toBe(`${SPORTS_BAR}/settings/castline`);
});

it("is reached from the Entertainment category", async () => {
  const { user } = openSportsBar("categories/entertainment/configuration");
  await screen.findByText("Transmitters");
  expect(screen.queryByText("Transceivers")).toBeNull();
  await user.click(screen.getByText("Manage"));
  await screen.findByText("Castline Controller");
});

it("is not offered at a location without a controller", async () => {
  openWorkspace("/customers/harbour/boathouse/categories/entertainment/configuration");
  await screen.findByLabelText("Please install a Castline system at this location that supports this feature.");
  expect(screen.getByText("Manage")).toHaveAttribute("aria-disabled", "true");
});

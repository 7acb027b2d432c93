/*
 * Drives the dialog for adding devices through the room page against a simulated service. The
 * tests look at three things: what is shown, which move requests the service received, and what is
 * left in local storage. The feature flags set at the start of a test decide whether the plain
 * buttons or those with the project rules appear.
 */
import { cleanup, screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { register } from "~service/automation/projectLifecycle";
import { setFlags } from "~test/flags";
import { gridRow } from "~test/grid";
import { currentPath } from "~test/render";
import { openRoom, siteOf } from "~test/rooms";
import { service } from "~test/service";

const MOVE = "POST /v1/locations/rooms/devices";

/**
 * The click on the field opens the options, which have to be there before one can be picked.
 */
async function choose(user: UserEvent, name: RegExp) {
  await user.click(screen.getByLabelText("Search Devices"));
  await user.click(await screen.findByRole("option", { name }));
}

it("moves the chosen devices; a failure keeps the list, and so does a reload during the move", async () => {
  setFlags({ ktOrrinUpgrades: false });
  const before = await openRoom("manor", "kitchen");
  await before.press("Add Devices to Room");
  await choose(before.user, /^Library controller/);
  await before.user.click(screen.getByLabelText("Search Devices"));
  // The device just chosen is no longer offered, which leaves a single option.
  expect(screen.getAllByRole("option").map((option) => option.textContent)).toEqual([expect.stringMatching(/^Manor controller/)]);

  // The request never gets an answer, so the dialog stays busy until cleanup unmounts the page in
  // mid-move.
  service.intercept(MOVE, () => new Promise(() => {}));
  await before.press("Add Devices");
  expect(screen.getByText("Cancel")).toBeDisabled();
  cleanup();

  const recover = service.refuse(MOVE);
  // The opening button is not pressed this time: the dialog and its list come back from storage,
  // and are ready to submit.
  const { press } = await openRoom("manor", "kitchen");
  await press("Add Devices");
  await screen.findByText("Error while trying to move devices to Kitchen.");
  recover();
  await press("Add Devices");
  await screen.findByText("Devices moved to Kitchen.");
  // Earlier attempts were sent as well, so the last body is the one that counts.
  expect(service.bodies(MOVE).at(-1)).toEqual({ locationId: "manor", roomId: "kitchen", ids: ["manor-second"] });
  expect(localStorage.getItem("dialog-add-devices-to-room-kitchen")).toBeNull();
});

it("shows the move, and says so when the devices can't be read again", async () => {
  setFlags({ ktOrrinUpgrades: false });
  const { user, press } = await openRoom("manor", "kitchen");
  await press("Add Devices to Room");
  await choose(user, /^Library controller/);
  // Refused only now, because the dialog needed the devices for its options. The move itself
  // succeeds and just the reading after it fails.
  service.refuse("GET /v1/devices");
  await press("Add Devices");
  await screen.findByText(/^The change was saved, but/);
  gridRow("manor-second");
});

it("refuses a second controller for a room that has one", async () => {
  register(siteOf("studio"), siteOf("studio").controllers[0]);
  const { user, press } = await openRoom("studio", "live-room");
  await press("Add Devices to Room");
  await user.click(screen.getByLabelText("Search Devices"));
  // The option is present but disabled, which a search for a missing option would not tell apart.
  expect(await screen.findByRole("option", { name: /^Patio zone/ })).toHaveAttribute("aria-disabled", "true");
});

it("leads to the project's set-up instead of moving a controller without one", async () => {
  setFlags({ ktOrrinUpgrades: true });
  const { user, press } = await openRoom("new-build", "living-room");
  await press("Add Devices to Room");
  await choose(user, /^New Build controller/);
  await press("Create");
  await waitFor(() => expect(currentPath()).toMatch(/set_up_project\/KT$/));
  expect(service.bodies(MOVE)).toEqual([]);
  // Nothing was moved, so the dialog is still stored as open for the return from the set-up.
  expect(localStorage.getItem("dialog-add-devices-to-room-living-room")).toBe("open");
});

it("greys out the chosen devices that will not move", async () => {
  const { user, press } = await openRoom("new-build", "living-room");
  await press("Add Devices to Room");
  await choose(user, /^New Build controller/);
  await choose(user, /switch/i);
  // The colour is compared between the rows, not with a fixed value, so the test doesn't depend on
  // the theme. Row 0 is the controller and row 1 the switch.
  const nameColor = (row: number) => getComputedStyle(document.getElementById(`rooms_add_devices_modal_item_name_${row}`) as Element).color;
  expect(nameColor(0)).not.toBe(nameColor(1));
});

it("fills an empty room from the older grid's own button", async () => {
  setFlags({ dataGridUpdate: false, uiRoomsNewDeviceList: false, ktOrrinUpgrades: true });
  const { user, press } = await openRoom("new-build", "living-room");
  await press("Add devices to room");
  await choose(user, /switch/i);
  await press("Continue");
  await waitFor(() => gridRow("new-build-switch"));
  // This button stores its dialog under a name of its own, and a finished move removes the entry.
  expect(localStorage.getItem("dialog-add-device-to-room-living-room")).toBeNull();
});

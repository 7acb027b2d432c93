/*
 * Drives the PTZ settings tabs through the rendered page, against a simulated service whose
 * records the tests can read and change directly. A typical test opens a tab, acts as a user
 * would, and then checks the screen, the stored records or the request bodies. Failures and delays
 * are staged with `service.refuse` and `service.hold`; where a test needs the service to recover,
 * it calls the function they return. The place of that call matters, since the steps before it run
 * under the disturbance and the steps after it without.
 */
import { act, cleanup, screen, waitFor, within } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { ptzOf } from "~service/cameras/ptzSettings.routes";
import { expectBodies, HANDED_OFF_DEVICES, openCamera, setField } from "~test/cameras";
import { gridRow } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

const deviceId = "ptz-camera-1";
/**
 * A function and not a constant, so that each call looks the records up in the world of the
 * running test.
 */
const stored = () => ptzOf(service.world, deviceId);
const openTab = (tab: string) => openCamera(`${deviceId}/ptz-settings/${tab}`);
const press = async (user: UserEvent, name: string) => user.click(await screen.findByRole("button", { name }));

/**
 * `line` picks among selects that share a label, counted from 0: in a form with two entries, 1 is
 * the second one.
 */
async function pick(user: UserEvent, select: string, option: string, line = 0) {
  await user.click((await screen.findAllByLabelText(select))[line]);
  await user.click(await screen.findByRole("option", { name: option }));
}

async function chooseInRow(user: UserEvent, id: number, item: string) {
  // The row may not be drawn yet, so the lookup is repeated until it stops throwing. The menu item
  // below is looked up just once, as the click has opened the menu by then.
  await user.click(await waitFor(() => within(gridRow(String(id))).getByLabelText("more")));
  await user.click(screen.getByRole("menuitem", { name: item }));
}

it("creates a preset within the camera's free numbers, keeps the entries when that fails, and deletes one", async () => {
  const { user } = openTab("");
  await press(user, "Create Preset");
  const id = screen.getByLabelText("ptz-preset-modal-ID-field");
  // One above the upper limit of 360.
  setField(id, 361);
  await screen.findByText("Please enter a number between 1 and 360");
  // Number 2 belongs to a stored preset, so it is within the range and still refused.
  setField(id, 2);
  await screen.findByText("This ID is already in use");
  setField(id, 9);
  // Two spaces count as an empty name.
  setField(screen.getByLabelText("ptz-preset-modal-preset-name-field"), "  ");
  await screen.findByText("This field is required");
  setField(screen.getByLabelText("ptz-preset-modal-preset-name-field"), "");
  // Typed key by key into the emptied field. The name has 13 characters and ends up with 12, which
  // is why "North slipwa" is looked for further down.
  await user.type(screen.getByLabelText("ptz-preset-modal-preset-name-field"), "North slipway");
  const answerAgain = service.refuse("POST /v1/oculin/ptz/presets");
  await press(user, "Add");
  await screen.findByText("There was an issue creating a new preset. Please try again.");
  answerAgain();
  // Nothing is filled in again before this second attempt, so its success shows that the refused
  // one left the dialog and its entries as they were.
  await press(user, "Add");
  await screen.findByText("North slipwa");

  await chooseInRow(user, 9, "Delete Preset");
  // The request carries the number twice, as `presetId` and as `id`, along with the shortened
  // name.
  await expectBodies("DELETE /v1/oculin/ptz/presets", { deviceId, presetId: 9, id: 9, presetName: "North slipwa" });
  await waitFor(() => expect(screen.queryByText("North slipwa")).toBeNull());
});

it("saves the camera's position under a preset", async () => {
  const { user } = openTab("preset");
  await press(user, "Save position as Fuel dock");
  await screen.findByText("Preset successfully saved.");
  // "Fuel dock" is preset 2. Comparing the whole list also proves that just one request was sent.
  expect(service.bodies("POST /v1/oculin/ptz/presets/position")).toEqual([{ deviceId, presetId: 2 }]);
});

it("takes an empty waiting time for none, and shows none as empty", async () => {
  const { user } = openTab("home");
  // The stored 30 has to be on the screen first; otherwise the test would clear a field that had
  // nothing in it yet.
  await waitFor(() => expect(screen.getByLabelText("ptz-wait-time")).toHaveValue(30));
  await user.clear(screen.getByLabelText("ptz-wait-time"));
  await press(user, "Save Settings");
  await screen.findByText("Home Position data has been successfully updated.");
  expect(stored().home.waitTime).toBe(0);

  // Takes the first page away, so that the lookups below find one field and not two. The second
  // page then has to show the stored 0 as an empty field.
  cleanup();
  openTab("home");
  // A field that is still waiting for its value could be empty as well, so the check comes after
  // the button is enabled.
  await waitFor(() => expect(screen.getByRole("button", { name: "Save Settings" })).toBeEnabled());
  expect(screen.getByLabelText("ptz-wait-time")).toHaveValue(null);
});

it("leads back, whichever tab was chosen since", async () => {
  const { user } = openTab("preset");
  await user.click(await screen.findByText("Trace"));
  await screen.findByText("Rounds");
  expect(screen.getByTestId("Title")).toHaveTextContent("PTZ Settings");
  expect(screen.getByLabelText("navigate back")).toBeEnabled();
});

it("edits a trace as the camera holds it now: a removed step is gone, a kept one keeps its speed, a new one has speed 1", async () => {
  const { user } = openTab("trace");
  await screen.findByText("Rounds");
  // Changed after the tab has shown its list, so the 60 expected at the end can only come from a
  // read made later, for the dialog.
  stored().traces[0].presets[0].presetHoldTime = 60;
  await chooseInRow(user, 1, "Edit Trace");
  const [first, second] = await screen.findAllByLabelText("Remove");
  expect(first).toBeDisabled();
  await user.click(second);
  await press(user, "Add Preset");
  // The old second step is gone, so index 1 is the step just added.
  await pick(user, "preset-name-dropdown", "Overview", 1);
  await pick(user, "preset-hold-time-dropdown", "30", 1);
  await press(user, "Edit");
  await screen.findByText("Trace has been successfully updated.");
  // The kept step has the new hold time of 60 and its old speed of 4. The added one, for which no
  // speed was chosen, gets 1.
  expect(stored().traces[0].presets).toEqual([
    { presetId: 1, presetHoldTime: 60, presetSpeed: 4 },
    { presetId: 70, presetHoldTime: 30, presetSpeed: 1 },
  ]);
});

it("offers a new trace for running once the camera has told its number", async () => {
  controlTime();
  // The camera reports after 20 seconds; the 30 seconds passed below go beyond that.
  service.pace.reportSeconds = 20;
  const { user } = openTab("trace");
  await screen.findByText("Rounds");
  await press(user, "Create Trace");
  setField(screen.getByLabelText("ptz-trace-modal-name-input"), "Night");
  await press(user, "Add");
  await within(gridRow("Night")).findByText("Night");
  // Without a number there is nothing a run request could name, so the row has no buttons yet.
  expect(within(gridRow("Night")).queryByRole("button")).toBeNull();
  // The new trace is the second in the list. Giving it 5 and not 2 shows that the run request uses
  // the number the camera told, not one worked out from the position.
  stored().traces[1].traceId = 5;
  await passTime(30_000);
  await press(user, "Run Night");
  await expectBodies("POST /v1/oculin/ptz/traces/run", { deviceId, traceId: 5 });
});

it("fills and clears a slot of the group, which runs only while it holds a trace", async () => {
  const { user } = openTab("group");
  await chooseInRow(user, 5, "Add Trace");
  await pick(user, "select-trace-dropdown", "Rounds");
  await press(user, "Add");
  await within(gridRow("5")).findByText("Rounds");
  await press(user, "Run group");
  await screen.findByText("Group run is successful.");
  await chooseInRow(user, 5, "Delete Trace");
  // Slot 5 held the only trace, so clearing it leaves the group with nothing to run.
  await waitFor(() => expect(screen.getByLabelText("Run group")).toBeDisabled());
  // Filling the slot used the same path, so the last body is the one that cleared it: the name is
  // still sent, and `traceId` 0 empties the slot.
  expect(service.bodies("PUT /v1/oculin/ptz/group").at(-1)).toEqual({ deviceId, index: 5, traceName: "Rounds", traceId: 0 });
});

it("records a patrol, and stays recording when saving fails", async () => {
  const { user } = openTab("patrol");
  await chooseInRow(user, 3, "Add Patrol");
  // Refused only after the recording has started, so the start itself succeeds.
  const answerAgain = service.refuse("POST /v1/oculin/ptz/patrols/save");
  await press(user, "Save");
  await screen.findByText("There was a problem saving this patrol. Please try again.");
  answerAgain();
  // The button is still there because a failed save does not end the recording.
  await press(user, "Save");
  await within(gridRow("3")).findByText("PATROL 3");
  expect(screen.queryByRole("button", { name: "Save" })).toBeNull();
});

it("plans a task from what the camera holds now, with times that exist", async () => {
  const { user } = openTab("task");
  await screen.findByText("Create Task");
  // Put into the store once the tab is open, as if someone else had planned it. Its start time
  // "7:5" is not padded and must come through the save unchanged.
  const colleagues = { ptzFunction: "Preset", ptzFunctionId: 2, startTime: "7:5", endTime: "08:00" };
  stored().tasks = [colleagues];
  await press(user, "Create Task");
  await press(user, "Add Function");
  await pick(user, "ptz-task-function-dropdown", "Random Scanning", 1);
  setField(screen.getAllByLabelText("ptz-start-time-text-field")[1], "23:00");
  const end = screen.getAllByLabelText("ptz-end-time-text-field")[1];
  // The hour 24 does not exist, so 24:10 is rejected.
  setField(end, "24:10");
  await screen.findByText("Please provide a valid time");
  // An end before the start is accepted: 23:00 to 1:30 runs past midnight.
  setField(end, "1:30");
  await waitFor(() => expect(screen.getByRole("button", { name: "Edit Task" })).toBeEnabled());
  await press(user, "Edit Task");
  await screen.findByText("Task updated successfully");
  // Random scanning names no stored record, so its id is 0.
  expect(stored().tasks).toEqual([colleagues, { ptzFunction: "Random Scanning", ptzFunctionId: 0, startTime: "23:00", endTime: "1:30" }]);
});

it.each([
  { tab: "task", path: "tasks", name: "Delete Task" },
  { tab: "group", path: "group", name: "Delete All" },
])("offers no $name where the camera leaves the empty list out", async ({ tab, path, name }) => {
  // The answer reports success but has no list in it, which must count as an empty list.
  service.answer(`GET /v1/oculin/ptz/${path}`, { message: { code: 200 } });
  openTab(tab);
  await waitFor(() => expect(screen.getByRole("button", { name })).toBeDisabled());
});

it.each([
  { tab: "task", path: "tasks", role: "button", name: "Edit Task" },
  { tab: "task", path: "tasks/status", role: "switch", name: "Run Task" },
  { tab: "home", path: "home", role: "switch", name: "Run Home Position" },
])("offers no $name while $path cannot be read", async ({ tab, path, role, name }) => {
  service.refuse(`GET /v1/oculin/ptz/${path}`);
  openTab(tab);
  // The message is awaited first, since before the read has ended a missing control would prove
  // nothing.
  await screen.findByText("The camera's PTZ settings could not be read.");
  expect(screen.queryByRole(role, { name })).not.toBeInTheDocument();
});

it.each([
  { tab: "preset", path: "presets", role: "button", name: "Create Preset" },
  { tab: "task", path: "tasks/status", role: "switch", name: "Run Task" },
])("$name waits until the $path are known", async ({ tab, path, role, name }) => {
  // With a task in store, the held status is what the "Run Task" switch is left waiting for.
  stored().tasks = [{ ptzFunction: "Preset", ptzFunctionId: 2, startTime: "07:00", endTime: "08:00" }];
  // Held before the tab opens, so that its first read is caught.
  const release = service.hold(`GET /v1/oculin/ptz/${path}`);
  openTab(tab);
  expect(await screen.findByRole(role, { name })).toBeDisabled();
  release();
  await waitFor(() => expect(screen.getByRole(role, { name })).toBeEnabled());
});

it.each([
  { path: "traces", tab: "group", open: (user: UserEvent) => chooseInRow(user, 5, "Add Trace") },
  { path: "presets", tab: "task", open: (user: UserEvent) => press(user, "Create Task") },
])("a dialog says itself that the $path to choose from could not be read", async ({ path, tab, open }) => {
  // Only the read behind the choices fails. The tab's own read succeeds, so the dialog can still
  // be opened.
  const mend = service.refuse(`GET /v1/oculin/ptz/${path}`);
  const { user } = openTab(tab);
  await open(user);
  // Searching within the dialog keeps a message elsewhere on the page from satisfying the test.
  const dialog = within(await screen.findByRole("dialog"));
  await dialog.findByText(/could not be read/);
  mend();
  await user.click(dialog.getByText("Reload"));
  await waitFor(() => expect(dialog.queryByText(/could not be read/)).toBeNull());
});

it("asks anew for the home position's name when its type changes, and saving leaves the switch alone", async () => {
  const { user } = openTab("home");
  await screen.findByText("Overview");
  await pick(user, "preset-location-dropdown", "Trace");
  // The preset chosen before is no trace, so the name is empty again and the form cannot be saved
  // until one is picked.
  await waitFor(() => expect(screen.getByRole("button", { name: "Save Settings" })).toBeDisabled());
  await pick(user, "location-name-dropdown", "Rounds");
  // Switched on after the form was filled. Saving must take `run` from a fresh read, or it would
  // write the old value back.
  stored().home.run = true;
  await press(user, "Save Settings");
  await screen.findByText("Home Position data has been successfully updated.");
  expect(stored().home).toEqual({ location: "Trace", number: 1, run: true, waitTime: 30 });
});

it("keeps one stream open while the tabs change", async () => {
  // Sockets that are closing, closed or still connecting are not counted.
  const openSockets = () => service.sockets().filter(({ readyState }) => readyState === WebSocket.OPEN);
  const { user } = openTab("preset");
  for (const name of ["Trace", "Group", "Preset"]) {
    await waitFor(() => expect(openSockets()).toHaveLength(1));
    await user.click(screen.getByRole("tab", { name }));
    await screen.findByRole("heading", { name });
  }
  await waitFor(() => expect(openSockets()).toHaveLength(1));
});

it("a late answer does not close the dialog that was opened after it", async () => {
  const release = service.hold("PUT /v1/oculin/ptz/presets");
  const { user } = openTab("preset");
  await chooseInRow(user, 1, "Edit Preset");
  await press(user, "Edit");
  // The request must be under way before the dialog is closed, or there would be no late answer.
  await waitFor(() => expect(service.requests("PUT /v1/oculin/ptz/presets")).toHaveLength(1));
  // Keys go to the focused element, so a click inside the dialog makes sure that Escape reaches
  // it.
  await user.click(screen.getByText("Range 1-360"));
  await user.keyboard("{Escape}");
  await chooseInRow(user, 1, "Edit Preset");
  release();
  // This text shows that the late answer has arrived; only then does the open dialog prove
  // anything.
  await screen.findByText("Preset has been successfully updated.");
  expect(screen.getByLabelText("ptz-preset-modal-ID-field")).toBeVisible();
});

it("opens a task that is still being saved only once the camera has it", async () => {
  stored().tasks = [{ ptzFunction: "Preset", ptzFunctionId: 2, startTime: "07:00", endTime: "08:00" }];
  const { user } = openTab("task");
  await screen.findByText("07:00");
  await press(user, "Edit Task");
  setField(await screen.findByLabelText("ptz-end-time-text-field"), "09:00");
  const release = service.hold("PUT /v1/oculin/ptz/tasks");
  await press(user, "Edit Task");
  await waitFor(() => expect(service.requests("PUT /v1/oculin/ptz/tasks")).toHaveLength(1));
  await user.click(screen.getByText(/^Select a function/));
  await user.keyboard("{Escape}");
  // Opened while the write is still held. The dialog's read has to wait for that write, or it
  // would show the old 08:00.
  await press(user, "Edit Task");
  release();
  expect(await screen.findByLabelText("ptz-end-time-text-field")).toHaveValue("09:00");
});

it("counts down anew for another patrol, and saves it once for a double click", async () => {
  const { user } = openTab("patrol");
  await chooseInRow(user, 1, "Add Patrol");
  const firstCountdown = await screen.findByLabelText("Countdown Timer");
  await chooseInRow(user, 2, "Add Patrol");
  const save = await within(gridRow("2")).findByText("Save");
  // Another element means that the countdown was mounted anew and does not go on with the time
  // left for patrol 1.
  expect(screen.getByLabelText("Countdown Timer")).not.toBe(firstCountdown);
  // Holding the answer keeps the first save under way during the second click, which
  // `usePtzOperation` then drops.
  const release = service.hold("POST /v1/oculin/ptz/patrols/save");
  await user.dblClick(save);
  release();
  await screen.findByText("PATROL 2");
  expect(service.requests("POST /v1/oculin/ptz/patrols/save")).toHaveLength(1);
});

it("shows a saved patrol, though the camera can't be asked for it, and says so", async () => {
  const { user } = openTab("patrol");
  await chooseInRow(user, 3, "Add Patrol");
  // Refused after the list has been read once, so only the read that follows the save fails.
  service.refuse("GET /v1/oculin/ptz/patrols");
  await press(user, "Save");
  await screen.findByText(/^The change was saved, but/);
  expect(within(gridRow("3")).getByText("PATROL 3")).toBeVisible();
});

it("a patrol that is saved late does not end the display of the next one's recording", async () => {
  const { user } = openTab("patrol");
  await chooseInRow(user, 1, "Add Patrol");
  // Keeps the save of patrol 1 unanswered for 15 seconds, during which patrol 3 starts recording.
  service.pace.answerSeconds["POST /v1/oculin/ptz/patrols/save"] = 15;
  await press(user, "Save");
  await chooseInRow(user, 3, "Add Patrol");
  await within(gridRow("3")).findByText("Save");
  // The answer changes what is rendered, so the clock is moved inside `act`.
  act(() => service.world.clock.advance(15_000));
  await within(gridRow("1")).findByText("PATROL 1");
  expect(within(gridRow("3")).getByText("Save")).toBeVisible();
  expect(screen.getByLabelText("Countdown Timer")).toBeVisible();
});

it("stops once more when the stop of a short tap has overtaken its start", async () => {
  const MOVE = "POST /v1/oculin/ptz";
  const { user } = openTab("preset");
  const left = await screen.findByLabelText("Left");
  // Replaced at once by the line in the promise below, whose function runs immediately; the empty
  // function only gives the variable a value until then.
  let deliverStart = () => {};
  const stopAnswered = new Promise<void>((resolve) => {
    deliverStart = resolve;
  });
  // The stop is refused only so that its answer shows on the screen.
  service.intercept(MOVE, ({ body }, pass) =>
    (body as { action: string }).action === "Stop" ? new Response(null, { status: 409 }) : stopAnswered.then(pass),
  );
  // One click is a press and a release, so it sends "Left" and then "Stop".
  await user.click(left);
  // The stop has been answered by now, while the start is still held back.
  await screen.findByText("There was an issue with this command. Please try again.");
  deliverStart();
  // The start arrives after the stop and would set the camera moving again, so a second "Stop" has
  // to follow.
  await expectBodies(MOVE, ...["Left", "Stop", "Stop"].map((action) => ({ deviceId, action, speed: 4 })));
});

it("asks for no picture after the handoff", async () => {
  openCamera(`${HANDED_OFF_DEVICES}/handed-off-camera/ptz-settings/preset`);
  await screen.findByText("Device features have been disabled following customer handoff.");
  await screen.findByText("Fuel dock");
  // The whole list must be empty: a socket that was opened and closed again would fail here too.
  expect(service.sockets()).toEqual([]);
});

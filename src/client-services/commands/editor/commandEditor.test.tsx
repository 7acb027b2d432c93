/*
 * Drives the command editor through its real screens against a simulated service and checks what
 * reaches that service. Each test opens a household at an add or edit address, works the form by
 * element id or label, then looks at the request bodies, the stored commands or the list that
 * follows. Answers that a test replaces, refuses or holds back are set up before the page opens,
 * because the editor reads them while opening. The numbers in ids such as stepTab2 are step ids,
 * which keep their value when another step is removed.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { commandsOf } from "~service/client-services/commands";
import { answerDialog, byId, clickId, HOME, openHousehold } from "~test/household";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const SAVE = "addEditCommand__saveButton";
/**
 * Sets the whole value in one change event instead of key by key, so a field never passes through
 * half-typed values such as 6 and 60 on the way to 601.
 */
const type = (id: string, value: string) => fireEvent.change(byId(id), { target: { value } });

async function choose(user: UserEvent, selectId: string, option: string) {
  await clickId(user, selectId);
  await user.click(await screen.findByRole("option", { name: option }));
  // The list has to be gone before the next click, since an open listbox would still lie over the
  // form and the following step could act on it.
  await waitFor(() => expect(screen.queryByRole("listbox")).toBeNull());
}

it("builds a command of several steps, leaving out a removed one", async () => {
  const { user } = openHousehold("/commands/add");
  // The first device by name is the battery unit, which resets one outlet at a time.
  await clickId(user, "stepTab0__checkGroup__check0");
  // The second choice replaces the first: the saved step holds outlets [4], which is index 3 plus
  // one, and nothing of index 0.
  await clickId(user, "stepTab0__checkGroup__check3");
  type("addEditCommand__commandName", "Evening");
  await clickId(user, "stepBuilder__addStepButton");
  // Two clicks add steps 1 and 2. Step 1 is left without any choice so that it can be removed
  // later, and step 2 is the one filled in.
  await clickId(user, "stepBuilder__addStepButton");
  await choose(user, "stepTab2__selectDevice", "Rack switch");
  await clickId(user, "stepTab2__action__switchPortsOnr70");
  await clickId(user, "stepTab2__checkGroup__check4");
  // Picked in the order 4, 2 but expected in the request as ports [3, 5], so the saved order does
  // not follow the clicks.
  await clickId(user, "stepTab2__checkGroup__check2");
  // The switch has SFP ports too, which useDeviceItems filters out of the ports it returns.
  expect(screen.queryByText("SFP 1")).toBeNull();
  // Step 2 is complete by now, but step 1 still has nothing chosen, and one unfinished step is
  // enough to hold back the save.
  expect(byId(SAVE)).toBeDisabled();

  await clickId(user, "stepBuilder__step1Switch");
  await clickId(user, "stepBuilder__removeStep1");
  // Removing step 1 brings up step 2 under its old id; it is not renumbered to 1.
  expect(byId("stepTab2__delayInput")).toBeVisible();
  // One above the upper limit of 600. The field is left with a blur before the message is
  // expected.
  type("stepTab2__delayInput", "601");
  fireEvent.blur(byId("stepTab2__delayInput"));
  await screen.findByText("Please enter a value between 0 and 600");
  expect(byId(SAVE)).toBeDisabled();
  // Zero is the lower limit and a real value: it must arrive in the request as delay 0 and not be
  // dropped as empty.
  type("stepTab2__delayInput", "0");
  await user.click(screen.getByLabelText("5 Minutes"));
  await clickId(user, SAVE);

  await screen.findByText("Evening");
  // The 5 minutes become 300 seconds in delayAfterRun. The first step's delay of 180 was never
  // typed, so it is the form's own starting value, and replaceIfExists is added after
  // readCommandForm, which does not return it.
  expect(service.bodies("POST /v1/connect/commands")).toEqual([
    {
      name: "Evening",
      icon: "tv",
      locationId: "underhill-home",
      delayAfterRun: 300,
      replaceIfExists: false,
      steps: [
        { deviceId: "underhill-ups", action: "resetOutlets", outlets: [4], delay: 180, continueOnFail: true },
        { deviceId: "underhill-switch", action: "switchPortsOnr70", ports: [3, 5], delay: 0, continueOnFail: true },
      ],
    },
  ]);
});

it("starts over at another location, and returns to the list it came from", async () => {
  const { user } = openHousehold("/commands/add");
  await clickId(user, "stepBuilder__addStepButton");
  await choose(user, "addEditCommand__commandLocation", "Cabin");
  // The new location replaces steps 0 and 1 by a single fresh step, which gets id 2 because used
  // ids are not handed out again.
  await clickId(user, "stepTab2__checkGroup__check0");
  type("addEditCommand__commandName", "Cabin");
  await clickId(user, SAVE);
  await screen.findByText("Command Saved");
  // An array inside toMatchObject must match in length, so this also proves that no step of the
  // first location was saved along.
  expect(commandsOf(service.world).at(-1)).toMatchObject({ locationId: "underhill-cabin", steps: [{ deviceId: "underhill-cabin-pdu" }] });
  expect(currentPath()).toBe(`${HOME}/client-services/commands`);
});

it("changes nothing when saved untouched, not even values that it does not offer or that the service leaves out", async () => {
  // Object.assign changes the record it is given and returns that same record, so the values below
  // are in place before the page reads them. Neither the icon nor the 90 seconds is among the
  // editor's choices.
  const command = Object.assign(commandsOf(service.world)[1], { icon: "sauna", delayAfterRun: 90 });
  // Port 99 is one the device does not have, and continueOnFail differs from the true that new
  // steps get.
  Object.assign(command.steps[0], { ports: [2, 99], delay: 0, continueOnFail: false });
  // A field the form knows nothing about; it survives because readStep spreads the stored step
  // into the new one.
  Object.assign(command.steps[1], { retries: 2 });
  service.intercept("GET /v1/connect/commands", async (_request, pass) => {
    const answer = await (await pass()).json();
    // A replacer that returns undefined makes JSON.stringify leave the property out, so the step's
    // delay of 0 reaches the editor as a missing delay and must still be saved as 0.
    return new Response(JSON.stringify(answer, (_name, value) => (value === 0 ? undefined : value)));
  });
  // Cloned after the changes above and before the page opens; a plain reference would change along
  // with the command and the comparison would prove nothing.
  const before = structuredClone(command);
  const { user } = openHousehold("/commands/fix-wifi/edit");
  await clickId(user, SAVE);
  await screen.findByText("Command Saved");
  expect(command).toEqual(before);
});

it("keeps a step whose device offers other actions at the moment", async () => {
  const [step] = commandsOf(service.world).find(({ commandId }) => commandId === "pump-off")?.steps ?? [];
  const before = structuredClone(step);
  const device = { deviceId: step.deviceId, deviceName: "Rack power", class: "power", connected: false };
  // The device now offers a reboot and nothing else, while the stored step switches outlets off.
  // The editor must keep that action instead of falling back to one on offer.
  const reboot = { title: "Reboot", type: "REBOOT", actions: { reboot: true } };
  service.answer("GET /v1/connect/commands/devices", { items: [{ ...device, commands: [reboot] }] });
  const { user } = openHousehold("/commands/pump-off/edit");
  await clickId(user, SAVE);
  await screen.findByText("Command Saved");
  expect(service.bodies("PUT /v1/connect/commands")).toMatchObject([{ steps: [before] }]);
});

it("returns to the stored action, but not to its items, with the stored device", async () => {
  const { user } = openHousehold("/commands/pump-off/edit");
  // The stored outlet has to be ticked first, otherwise the unticked box at the end could just
  // mean that the items had not loaded yet.
  await waitFor(() => expect(byId("stepTab0__checkGroup__check2")).toBeChecked());
  await choose(user, "stepTab0__selectDevice", "Main router");
  // The router was not the stored device, so the step falls to DEFAULT_ACTION.
  expect(byId("stepTab0__action__reboot")).toBeChecked();
  await choose(user, "stepTab0__selectDevice", "Rack power");
  expect(byId("stepTab0__action__switchOutletsOff")).toBeChecked();
  await waitFor(() => expect(byId("stepTab0__checkGroup__check2")).not.toBeChecked());
  // The action is back but works on outlets, and none is chosen, so the step counts as incomplete.
  expect(byId(SAVE)).toBeDisabled();
});

it("offers only ports with PoE", async () => {
  // Gives ports 1 and 2 PoE and port 3 none. Port 3 stays visible but cannot be ticked.
  const lanPorts = [true, true, false].map((hasPoe, index) => ({ number: index + 1, name: `Port ${index + 1}`, hasPoe }));
  service.answer("GET /v1/networking/portconfig", { lanPorts });
  openHousehold("/commands/fix-wifi/edit");
  await screen.findByText("Only PoE ports can be switched on/off.");
  expect(screen.getByLabelText("Port 3")).toBeDisabled();
});

it.each([
  { route: "GET /v1/connect/commands", text: "The command could not be loaded." },
  { route: "GET /v1/connect/commands/devices", text: "The devices of this location could not be loaded." },
  { route: "GET /v1/voltaro/alloutletsconfig", text: "Unable to load outlet information for this device." },
])("can't be saved until $route has answered", async ({ route, text }) => {
  // Refusing starts before the page opens; the returned function lifts it again.
  const mend = service.refuse(route);
  const { user } = openHousehold("/commands/pump-off/edit");
  await screen.findByText(text);
  // Passes both when the button is disabled and when the form, and with it the button, is not
  // there at all, as the three failures need not leave the same screen.
  expect(document.querySelector(`#${SAVE}:not([disabled])`)).toBeNull();
  mend();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(byId(SAVE)).toBeEnabled());
});

it("keeps the form after a refused save, and deletes the command", async () => {
  service.refuse("PUT /v1/connect/commands");
  const { user } = openHousehold("/commands/pump-off/edit");
  await clickId(user, SAVE);
  await screen.findByText("Cannot Save Command");
  // The failure dialog must be answered before the form underneath can be used again.
  await answerDialog(user);
  await clickId(user, "addEditCommand__deleteButton");
  await clickId(user, "addEditCommand__deleteCommand__confirm");
  // Another command's name shows that the list has been drawn; without this wait the missing name
  // below would also be true of an empty page.
  await screen.findByText("Fix the music");
  expect(screen.queryByText("Pond pump off")).toBeNull();
});

it("shows a save in the list that was opened while it ran", async () => {
  const release = service.hold("PUT /v1/connect/commands");
  const { user } = openHousehold("/commands/pump-off/edit");
  // Waits for the stored name, so that the new one is typed into a loaded form.
  await screen.findByDisplayValue("Pond pump off");
  type("addEditCommand__commandName", "Pump off");
  await clickId(user, SAVE);
  await user.click(screen.getByLabelText("navigate back"));
  // The save is still held, so the list first shows the old name. After the release the new one
  // must appear without the list being opened again.
  await screen.findByText("Pond pump off");
  release();
  expect(await screen.findByText("Pump off")).toBeVisible();
});

/*
 * Runs the notes tab inside the device page, against a test service whose requests can be refused,
 * held or left unanswered. The tests type through Quill, press Save or Cancel, move between tabs,
 * and then check what was sent and what the editor shows. Changes by other people are made with
 * `changeDevice`, directly in the service.
 */
import { act, screen, waitFor } from "@testing-library/react";
import Quill from "quill";
import { expect, it } from "vitest";
import { forgetUser } from "~/services/session/forgetUser";
import { NOTES_CHANGED } from "~/ui/notes/useNotesDraft";
import { openDevicePage, PIER_DEVICES } from "~test/devicePage";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { changeDevice, service } from "~test/service";
import { DEVICE_POLL_MS } from "../record/deviceQueryOptions";
import DeviceNotesWidget from "./WIDGET_DEVICE_NOTES";

const SAVE = "PUT /v1/devices";
const editor = () => screen.findByLabelText("Notes", { selector: "[contenteditable]" });
const saved = () => service.bodies(SAVE);

/**
 * Puts the text at index 0 of the editor, in front of what is there, so "New " typed into "Old"
 * reads "New Old". The source "user" makes Quill report it as a person's edit.
 */
async function type(text: string) {
  const quill = Quill.find((await editor()).parentElement as HTMLElement) as Quill;
  act(() => void quill.insertText(0, text, "user"));
}

// Empty notes send nothing, plain text is wrapped in a document, and a stored document goes back
// just as it was.
it.each([
  { notes: "", bodies: [] },
  { notes: "Gate", bodies: [{ deviceId: "hub-1", notes: '{"ops":[{"insert":"Gate"}]}' }] },
  { notes: '{"ops":[{"insert":"Gate\\n"}]}', bodies: [{ deviceId: "hub-1", notes: '{"ops":[{"insert":"Gate\\n"}]}' }] },
])("saves the untouched notes $notes as a document, or not at all", async ({ notes, bodies }) => {
  changeDevice("hub-1", { notes });
  const { user } = openDevicePage("hub-1/notes");
  await editor();
  await user.click(screen.getByText("Save"));
  await waitFor(() => expect(screen.getByText("Save")).toBeEnabled());
  expect(saved()).toEqual(bodies);
});

// Save is pressed three times. The first press only warns and sends nothing, the second gets past
// the warning but is refused by the service, and the third succeeds. The draft must last through
// all of them.
it("keeps the draft through a poll and a failed save, and says once that the notes have been changed elsewhere", async () => {
  controlTime();
  const { user, goTo } = openDevicePage("hub-1/notes");
  await type("Behind the rack");
  changeDevice("hub-1", { notes: "Somebody else's" });
  await passTime(DEVICE_POLL_MS);

  await user.click(screen.getByText("Save"));
  await screen.findByText(NOTES_CHANGED);
  expect(saved()).toEqual([]);
  const accept = service.refuse(SAVE);
  await user.click(screen.getByText("Save"));
  await screen.findByText("There was an error updating. Please try again.");
  accept();
  await user.click(screen.getByText("Save"));
  await screen.findByText("The notes for this device have been updated.");

  await goTo(`${PIER_DEVICES}/hub-1/activities`);
  await screen.findByText("Device Activities");
  await goTo(`${PIER_DEVICES}/hub-1/notes`);
  expect(await editor()).toHaveTextContent(/^Behind the rack$/);
});

// The service has stored "New Old" although the page reported an error. The second save therefore
// finds notes that differ from those it started with, and must recognise them as its own.
it("does not take the own edit for a colleague's after its answer was lost", async () => {
  changeDevice("hub-1", { notes: "Old" });
  const regain = service.loseAnswer(SAVE);
  const { user } = openDevicePage("hub-1/notes");
  await type("New ");
  await user.click(screen.getByText("Save"));
  await screen.findByText("There was an error updating. Please try again.");
  regain();
  await type("Brand ");
  await user.click(screen.getByText("Save"));
  await screen.findByText("The notes for this device have been updated.");
  expect(saved().at(-1)).toEqual({ deviceId: "hub-1", notes: '{"ops":[{"insert":"Brand New Old\\n"}]}' });
});

// The stored notes already equal the draft, so the banner about unsaved notes must not appear.
it("does not call notes unsaved whose page was loaded anew while they were saved", async () => {
  const { goTo } = openDevicePage("hub-1/notes");
  await type("Behind the rack");
  changeDevice("hub-1", { notes: '{"ops":[{"insert":"Behind the rack\\n"}]}' });
  await goTo(`${PIER_DEVICES}/hub-1/activities`);
  await screen.findByText("Device Activities");
  await goTo(`${PIER_DEVICES}/hub-1/notes`);
  expect(await editor()).toHaveTextContent("Behind the rack");
  expect(screen.queryByText("These notes have not been saved yet.")).toBeNull();
});

it("leaves no draft behind once its user has signed out in another tab", async () => {
  openDevicePage("hub-1/notes");
  await type("Gate code");
  const stored = () => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]);
  // Shows that the draft really was in storage; without this, the last check could pass for no
  // reason.
  expect(stored()).toContain("Gate code");
  forgetUser([localStorage], { mayReturn: false });
  // Typing goes on after the sign-out, and must not write the draft back.
  await type("4711 ");
  expect(stored()).not.toContain("Gate code");
});

it("never carries one device's notes over to the next", async () => {
  changeDevice("switch-1", { notes: "Second" });
  const { goTo } = openDevicePage("hub-1/notes");
  await type("First");
  await goTo(`${PIER_DEVICES}/switch-1/notes`);
  // Compares the whole text, so a leftover "First" in front of "Second" would fail.
  await waitFor(async () => expect((await editor()).textContent).toBe("Second"));
});

it("does not show the old note to somebody who comes back while the save is on its way", async () => {
  changeDevice("hub-1", { notes: "Old" });
  const { user, goTo } = openDevicePage("hub-1/notes");
  await type("New ");
  // The save is held while the user leaves and returns, so the service still has "Old" when the
  // tab opens again.
  const release = service.hold(SAVE);
  await user.click(screen.getByText("Save"));
  await goTo(`${PIER_DEVICES}/hub-1/activities`);
  await screen.findByText("Device Activities");

  controlTime();
  await goTo(`${PIER_DEVICES}/hub-1/notes`);
  await passTime(500);
  release();
  expect(await editor()).toHaveTextContent("New Old");
});

it("keeps what was typed before a touch on the next tab, but not what was cancelled", async () => {
  changeDevice("hub-1", { notes: "Old" });
  const { user, goTo } = openDevicePage("hub-1/notes");
  await type("New ");
  // The first round finds the draft and cancels it; the second must then find the stored text
  // alone.
  for (const text of ["New Old", "Old"]) {
    await goTo(`${PIER_DEVICES}/hub-1/activities`);
    await screen.findByText("Device Activities");
    await goTo(`${PIER_DEVICES}/hub-1/notes`);
    expect((await editor()).textContent).toBe(text);
    await user.click(screen.getByText("Cancel"));
  }
});

it("Cancel leads from notes that were opened directly to the device's first tab", async () => {
  const { user } = openDevicePage("hub-1/notes");
  await editor();
  await user.click(screen.getByText("Cancel"));
  await waitFor(() => expect(currentPath()).toBe(`${PIER_DEVICES}/hub-1/details`));
});

it("Cancel brings the stored notes back where no tab bar leads away", async () => {
  service.signIn();
  changeDevice("hub-1", { notes: "Old" });
  // The widget is drawn without the device page around it, so going to the previous tab leads
  // nowhere and the form stays in view.
  const { user } = renderInApp(<DeviceNotesWidget deviceId="hub-1" />);
  await type("New ");
  await user.click(screen.getByText("Cancel"));
  await waitFor(async () => expect((await editor()).textContent).toBe("Old"));
});

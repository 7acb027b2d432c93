/*
 * Follows the notes page through editing, saving, leaving and returning, with a real Quill editor
 * inside the workspace. Edits go in through the editor's own interface, and results are read from
 * the screen or from the simulated service's store. The tests use two locations: one with
 * formatted notes, and one whose notes are still plain text.
 */
import { act, screen, waitFor } from "@testing-library/react";
import Quill from "quill";
import { expect, it } from "vitest";
import { NOTES_CHANGED } from "~/ui/notes/useNotesDraft";
import { locationNotesOf } from "~service/locations/locationNotes.routes";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";

/**
 * Quill is looked up by the container it was created on, which is the parent of the element with
 * the textbox role.
 */
async function findEditor() {
  const container = (await screen.findByRole("textbox", { name: "Notes" })).parentElement;
  return Quill.find(container ?? document.body) as Quill;
}

const saveButton = () => screen.getByText("Save").closest("button") as HTMLElement;
/**
 * Parses the notes as the editor's list of operations. It would throw on plain text, so the test
 * with a colleague's plain notes compares the raw string instead.
 */
const stored = (locationId: string) => JSON.parse(locationNotesOf(service.world).get(locationId) ?? "");

it("saves edited notes with their formatting, and only while they differ", async () => {
  const { user } = openWorkspace("/customers/harbour/pier-7/notes");
  const editor = await findEditor();
  expect(saveButton()).toBeDisabled();
  // The source "user" makes Quill report the edit as the user's own rather than one made by the
  // program.
  act(() => void editor.insertText(0, "x", "user"));
  expect(saveButton()).toBeEnabled();
  // Taking the letter out again restores the first content, so Save must depend on a comparison of
  // contents and not on whether anything was touched.
  act(() => void editor.deleteText(0, 1, "user"));
  expect(saveButton()).toBeDisabled();

  act(() => void editor.insertText(0, "New ", { italic: true }, "user"));
  await user.click(saveButton());
  await screen.findByText("The notes for this location have been updated.");
  // The italic insert stays an operation of its own in front of the plain label and the bold code,
  // so no formatting has spread or been lost.
  expect(stored("pier-7").slice(0, 3)).toEqual([
    { insert: "New ", attributes: { italic: true } },
    { insert: "Gate code: " },
    { insert: "4711", attributes: { bold: true } },
  ]);
  await waitFor(() => expect(screen.getByRole("textbox", { name: "Notes" })).toHaveTextContent("New Gate code: 4711"));
  expect(saveButton()).toBeDisabled();
});

it("keeps the edit through a failed save, and stores older plain notes in the editor's form", async () => {
  const { user } = openWorkspace("/customers/harbour/boathouse/notes");
  const editor = await findEditor();
  act(() => void editor.insertText(0, "Spare: ", "user"));

  // The first save is refused and must leave the edited text in the editor, since the second save
  // sends it without further typing.
  const recover = service.refuse("PATCH /v1/locations");
  await user.click(saveButton());
  await screen.findByText("There was an error updating. Please try again.");
  expect(screen.getByRole("textbox", { name: "Notes" })).toHaveTextContent("Spare: The key hangs by the winch.");

  recover();
  await user.click(saveButton());
  await screen.findByText("The notes for this location have been updated.");
  // A Quill document ends with a line break, which is why the stored text has one that the plain
  // notes lacked.
  expect(stored("boathouse")).toEqual([{ insert: "Spare: The key hangs by the winch.\n" }]);
});

it("says that the notes have been changed since the page was opened, and then stores the own ones", async () => {
  const { user } = openWorkspace("/customers/harbour/boathouse/notes");
  const editor = await findEditor();
  // Set after the editor has loaded, so the page still holds the older text when it saves.
  locationNotesOf(service.world).set("boathouse", "The key hangs by the winch. Ring twice.");
  act(() => void editor.insertText(0, "Spare: ", "user"));
  await user.click(saveButton());
  await screen.findByText(NOTES_CHANGED);
  // The first save has written nothing. The second, made after the notice, replaces the
  // colleague's text, so "Ring twice." is gone at the end.
  expect(locationNotesOf(service.world).get("boathouse")).toBe("The key hangs by the winch. Ring twice.");
  await user.click(saveButton());
  await screen.findByText("The notes for this location have been updated.");
  expect(stored("boathouse")).toEqual([{ insert: "Spare: The key hangs by the winch.\n" }]);
});

it("counts notes as saved that can't be read again", async () => {
  const { user } = openWorkspace("/customers/harbour/pier-7/notes");
  const editor = await findEditor();
  act(() => void editor.insertText(0, "New ", "user"));
  // Refused only after the page has loaded, so it strikes the read that follows the save and not
  // the first one.
  service.refuse("GET /v1/locations/summary");
  await user.click(saveButton());
  await screen.findByText("The notes for this location have been updated.");
  await screen.findByText(/The change was saved, but the present state could not be read/);
  expect(await screen.findByRole("textbox", { name: "Notes" })).toHaveTextContent("New Gate code: 4711");
  // The edit no longer counts as a difference, although no fresh read has confirmed it.
  expect(saveButton()).toBeDisabled();
});

it("shows what is being saved when it is opened again", async () => {
  const { user } = openWorkspace("/customers/harbour/pier-7/notes");
  const editor = await findEditor();
  act(() => void editor.insertText(0, "New ", "user"));
  // The save stays unanswered while the page is left and opened again, so the new editor has to
  // show text that was still on its way.
  const release = service.hold("PATCH /v1/locations");
  await user.click(saveButton());

  await user.click(screen.getByRole("link", { name: "Settings" }));
  await waitFor(() => expect(screen.queryByRole("textbox", { name: "Notes" })).toBeNull());
  await user.click(screen.getByRole("link", { name: "Notes" }));
  release();
  expect(await screen.findByRole("textbox", { name: "Notes" })).toHaveTextContent("New Gate code: 4711");
});

it("keeps what was typed before a touch on the next tab, until it is discarded", async () => {
  const { user } = openWorkspace("/customers/harbour/pier-7/notes");
  const editor = await findEditor();
  act(() => void editor.insertText(0, "New ", "user"));
  // Leaving removes the editor without a save, so the draft must live outside it. On return it
  // still counts as unsaved, and Save is enabled.
  await user.click(screen.getByRole("link", { name: "Settings" }));
  await waitFor(() => expect(screen.queryByRole("textbox", { name: "Notes" })).toBeNull());
  await user.click(screen.getByRole("link", { name: "Notes" }));
  expect(await screen.findByRole("textbox", { name: "Notes" })).toHaveTextContent("New Gate code: 4711");
  expect(saveButton()).toBeEnabled();

  await user.click(screen.getByText("Discard"));
  // The match is tied to the start of the text, because the unsaved version also contains "Gate
  // code", after "New ".
  await waitFor(() => expect(screen.getByRole("textbox", { name: "Notes" }).textContent).toMatch(/^Gate code/));
  expect(saveButton()).toBeDisabled();
});

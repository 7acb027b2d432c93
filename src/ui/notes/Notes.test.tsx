/*
 * Runs the notes field in a form with a real Quill editor, and checks what the form receives on
 * saving. `openNotes` mounts the form and waits for the editor; its `saved` presses Save and
 * returns the notes last submitted, or undefined if there were none.
 */
import { act, screen } from "@testing-library/react";
import Quill from "quill";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { SubmitButton } from "../form/SubmitButton";
import { LegacyForm } from "../older/form/LegacyForm";
import { Notes } from "./Notes";

async function openNotes(stored: string) {
  const [save, setIsConfirmDisabled] = [vi.fn(), vi.fn()];
  const { user } = renderInApp(
    <LegacyForm onSubmit={save}>
      <Notes name="notes" required defaultValue={stored} setIsConfirmDisabled={setIsConfirmDisabled} />
      <SubmitButton>Save</SubmitButton>
    </LegacyForm>,
  );
  // The editor is loaded lazily, so its label has to be waited for.
  const area = await screen.findByLabelText("Notes");
  // happy-dom does not edit rich text, so the tests edit through the editor.
  const quill = Quill.find(area.parentElement as HTMLElement) as Quill;
  async function saved() {
    await user.click(screen.getByText("Save"));
    return save.mock.lastCall?.[0].notes;
  }
  return { area, quill, saved, setIsConfirmDisabled };
}

// A save without an edit must return the very string that was stored, not a parsed copy.
it.each([
  { stored: '[{"insert":"Gate\\n"}]', shown: "Gate" },
  { stored: '{"ops":[{"insert":"Gate"}]}', shown: "Gate" },
  { stored: "<img src=x> Gate", shown: "<img src=x> Gate" },
  { stored: "1234", shown: "1234" },
  { stored: "[1, 2]", shown: "[1, 2]" },
])("shows $stored as $shown and hands it back untouched", async ({ stored, shown }) => {
  const { area, saved } = await openNotes(stored);
  expect(area.textContent).toBe(shown);
  expect(await saved()).toBe(stored);
});

it("carries unknown formatting through an edit, and knows when the edit is undone", async () => {
  // "Gate" takes four positions, the embed one and " code" five, so position 10 lies just before
  // the line end.
  const ops = [{ attributes: { glow: "red" }, insert: "Gate" }, { insert: { mention: "Ada" } }, { insert: " code\n" }];
  const { quill, saved, setIsConfirmDisabled } = await openNotes(JSON.stringify(ops));

  act(() => void quill.insertText(10, " 42", "user"));
  expect(setIsConfirmDisabled).toHaveBeenLastCalledWith(false);
  expect(await saved()).toEqual({ ops: [ops[0], ops[1], { insert: " code 42\n" }] });

  // Takes out the three characters of " 42", which leaves the stored list again.
  act(() => void quill.deleteText(10, 3, "user"));
  expect(setIsConfirmDisabled).toHaveBeenLastCalledWith(true);
});

it("blocks the form while required notes are empty", async () => {
  const { quill, saved } = await openNotes("");
  expect(screen.getByText("Save")).toBeDisabled();
  act(() => void quill.insertText(0, "Dog", "user"));
  expect(await saved()).toEqual({ ops: [{ insert: "Dog\n" }] });
});

/*
 * Holds Enter down in two settings and counts what comes of it. A button that opens a dialog must
 * not have the dialog's focused answer pressed by the same hold, and in a form a held key may
 * repeat only where it writes new lines.
 */
import Dialog from "@mui/material/Dialog";
import { screen } from "@testing-library/react";
import { useState } from "react";
import { expect, it, vi } from "vitest";
import { DialogButton } from "~/ui/dialogs/DialogButton";
import { renderInApp } from "~test/render";

function ResetAll({ onReset }: { onReset(): void }) {
  const [isAsking, setIsAsking] = useState(false);
  return (
    <>
      <button type="button" onClick={() => setIsAsking(true)}>
        Reset All
      </button>
      <Dialog open={isAsking}>
        <DialogButton autoFocus onClick={onReset}>
          Confirm
        </DialogButton>
      </Dialog>
    </>
  );
}

it("Enter, held down, opens a question and doesn't answer it", async () => {
  const reset = vi.fn();
  const { user } = renderInApp(<ResetAll onReset={reset} />);
  screen.getByText("Reset All").focus();
  // Twenty keydowns and one release: all but the first are marked as repeats.
  await user.keyboard("{Enter>20/}");
  expect(await screen.findByText("Confirm")).toHaveFocus();
  expect(reset).not.toHaveBeenCalled();
  // Enter was released in between, so this is a first press again and may answer.
  await user.keyboard("{Enter}");
  expect(reset).toHaveBeenCalledOnce();
});

it("a held Enter goes on writing in a text, but neither adds rows nor submits again", async () => {
  const [add, submit] = [vi.fn(), vi.fn((event) => event.preventDefault())];
  const { user } = renderInApp(
    <form onSubmit={submit}>
      <input aria-label="Name" />
      <textarea aria-label="Notes" />
      <button type="button" onClick={add}>
        Add
      </button>
    </form>,
  );
  await user.type(screen.getByLabelText("Notes"), "{Enter>3/}");
  expect(screen.getByLabelText("Notes")).toHaveValue("\n\n\n");
  // Enter in a one-line field submits its form, so three unguarded keydowns would submit three
  // times.
  await user.type(screen.getByLabelText("Name"), "A{Enter>3/}");
  expect(submit).toHaveBeenCalledOnce();
  screen.getByText("Add").focus();
  await user.keyboard("{Enter>3/}");
  expect(add).toHaveBeenCalledOnce();
});

/*
 * Drives both generations of the typed confirmation as a user would, by clicks and keys, and
 * checks when the handlers are called. The handlers are mocks that never close the dialog, so what
 * is seen after a confirm or cancel is the dialog's own doing.
 */
import { render, screen } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { expect, it, vi } from "vitest";
import { setFlags } from "~test/flags";
import { renderInApp } from "~test/render";
import { TypedConfirmationDialog } from "./TypedConfirmationDialog";
import { TypedConfirmationDialogCompat } from "./TypedConfirmationDialogCompat";

/**
 * `setOpen` re-renders the same mounted dialog with the same mocks, so a word that outlived
 * closing would show up.
 */
function openDialog() {
  const handlers = { onConfirm: vi.fn(), onCancel: vi.fn() };
  const dialog = (isOpen: boolean) => (
    <TypedConfirmationDialog isOpen={isOpen} title="Factory Reset" confirmText="RESET" reason="To reset this device" {...handlers} />
  );
  const { rerender } = render(dialog(true));
  return { ...handlers, user: userEvent.setup(), setOpen: (isOpen: boolean) => rerender(dialog(isOpen)) };
}

it("confirms only after the warning and the exact word", async () => {
  const { user, onConfirm } = openDialog();
  await user.click(screen.getByText("Yes, Continue"));
  expect(screen.getByLabelText("To reset this device, type 'RESET' below:")).toHaveFocus();

  // The box has the focus already. Enter takes the key handler and not the disabled button, so
  // both ways must refuse the wrong case.
  await user.keyboard("reset{Enter}");
  expect(screen.getByText("Please type 'RESET'")).toBeInTheDocument();
  expect(document.getElementById("FactoryReset_Confirm")).toBeDisabled();
  expect(onConfirm).not.toHaveBeenCalled();

  // Five backspaces remove the five letters of "reset".
  await user.keyboard("{Backspace>5/}RESET{Enter}");
  expect(onConfirm).toHaveBeenCalledTimes(1);
  await user.click(screen.getByRole("button", { name: "Factory Reset" }));
  expect(onConfirm).toHaveBeenCalledTimes(2);
});

it("starts over after it was closed or cancelled", async () => {
  const { user, onCancel, setOpen } = openDialog();
  await user.click(screen.getByText("Yes, Continue"));
  await user.keyboard("RESET");
  // Closes from outside, without `onCancel`.
  setOpen(false);
  setOpen(true);
  await user.click(screen.getByText("Yes, Continue"));
  expect(screen.getByPlaceholderText("RESET")).toHaveValue("");

  // `isOpen` is still true after Escape, so the missing box shows that cancelling itself leads
  // back to the warning.
  await user.keyboard("{Escape}");
  expect(onCancel).toHaveBeenCalledTimes(1);
  expect(screen.queryByPlaceholderText("RESET")).toBeNull();
});

it("the older one stays at the typed word until its owner closes it", async () => {
  setFlags({ newDialogs: false });
  const onConfirm = vi.fn();
  const { user } = renderInApp(
    <TypedConfirmationDialogCompat isOpen title="Change Speed" confirmText="CHANGE SPEED" onConfirm={onConfirm} onCancel={() => {}} />,
  );
  await user.click(await screen.findByRole("button", { name: "Yes, Continue" }));
  await user.type(await screen.findByLabelText("type 'CHANGE SPEED' below:"), "CHANGE SPEED{Enter}");
  expect(onConfirm).toHaveBeenCalledTimes(1);
  // The dialog is still open here; its button now bears the title.
  expect(screen.queryByText("Yes, Continue")).toBeNull();
});

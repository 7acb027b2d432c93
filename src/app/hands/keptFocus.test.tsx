/*
 * Follows the focus through a command that is confirmed in a dialog and disables its own button
 * while it runs. The dialog can't hand the focus back to a disabled button, so the button must get
 * it once it is enabled, whether that happens before or after the dialog has gone.
 */
import Dialog from "@mui/material/Dialog";
import { screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { expect, it } from "vitest";
import { button } from "~test/buttons";
import { renderInApp } from "~test/render";

/**
 * Replaced on each confirmation, so that the test decides when the command is over.
 */
let end = () => {};

function Outlet() {
  const [isOpen, setIsOpen] = useState(false);
  const [isBusy, setIsBusy] = useState(false);

  function confirm() {
    setIsOpen(false);
    setIsBusy(true);
    end = () => setIsBusy(false);
  }

  return (
    <>
      <button type="button" disabled={isBusy} onClick={() => setIsOpen(true)}>
        Turn off
      </button>
      <Dialog open={isOpen}>
        <button type="button" onClick={confirm}>
          Confirm
        </button>
      </Dialog>
    </>
  );
}

it.each(["while the dialog fades out", "later"])("the keyboard comes back to a control whose confirmed command ends %s", async (moment) => {
  const { user } = renderInApp(<Outlet />);
  await user.click(button("Turn off"));
  await user.click(await screen.findByText("Confirm"));
  expect(screen.getByText("Turn off")).toBeDisabled();
  if (moment !== "later") end();
  await waitFor(() => expect(screen.queryByText("Confirm")).toBeNull());
  if (moment === "later") {
    expect(button("Turn off")).not.toHaveFocus();
    end();
  }
  await waitFor(() => expect(button("Turn off")).toHaveFocus());
});

/*
 * Takes one confirmation through opening, two failed submissions and cancelling, with an action
 * that rejects each time.
 */
import Button from "@mui/material/Button";
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { ConfirmActionModal } from "./ConfirmActionModal";

it("acts only when confirmed, and can be confirmed again after a failure", async () => {
  const reboot = vi.fn().mockRejectedValue(new Error("Refused"));
  const { user } = renderInApp(
    <ConfirmActionModal modalTitle="Frequency Change" modalText="It reboots." submitActionButtonText="Reboot" onSubmit={reboot}>
      {(open) => <Button onClick={open}>50 Hz</Button>}
    </ConfirmActionModal>,
  );
  await user.click(screen.getByText("50 Hz"));
  expect(screen.getByRole("dialog", { name: "Frequency Change" })).toHaveAccessibleDescription("It reboots.");
  expect(reboot).not.toHaveBeenCalled();

  await user.click(screen.getByText("Reboot"));
  // This click counts only if the first rejection was absorbed and the loading state cleared,
  // since a loading button is disabled.
  await user.click(screen.getByText("Reboot"));
  expect(reboot).toHaveBeenCalledTimes(2);

  await user.click(screen.getByText("Cancel"));
  // The dialog leaves the document after its closing transition, not at the click.
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
});

import Dialog from "@mui/material/Dialog";
import MenuItem from "@mui/material/MenuItem";
import TextField from "@mui/material/TextField";
import { act, screen, waitFor } from "@testing-library/react";
import { useState } from "react";
import { expect, it, onTestFinished, vi } from "vitest";
import { listenToBackButton } from "~/services/phone/backButton";
import { fakePhoneShell } from "~test/phoneShell";
import { renderInApp } from "~test/render";
import { letBackCloseDialogs } from "./backClosesDialogs";

function AddRoom() {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <Dialog open={isOpen} onClose={() => setIsOpen(false)}>
      <TextField label="Name" />
      <TextField select label="Floor" defaultValue="1">
        <MenuItem value="1">First</MenuItem>
      </TextField>
    </Dialog>
  );
}

it("closes the topmost layer first, keeps what was typed at the first press, and only then leaves the page", async () => {
  const { emit } = fakePhoneShell("android");
  await listenToBackButton();
  onTestFinished(letBackCloseDialogs());
  const back = vi.spyOn(history, "back").mockImplementation(() => {});
  const press = () => act(async () => emit("backButton", { canGoBack: true }));
  const { user } = renderInApp(<AddRoom />);

  await user.type(screen.getByLabelText("Name"), "Cinema");
  await user.click(screen.getByLabelText("Floor"));
  await press();
  await waitFor(() => expect(screen.queryByRole("listbox")).toBeNull());
  await press();
  await screen.findByText("Go back once more to discard what you have entered.");
  expect(screen.getByLabelText("Name")).toHaveValue("Cinema");
  await press();
  await waitFor(() => expect(screen.queryByLabelText("Name")).toBeNull());
  expect(back).not.toHaveBeenCalled();
  await press();
  expect(back).toHaveBeenCalledOnce();
});

/*
 * Opens the three-dot menu with a click and picks its item by key, checking that the list leaves
 * the page.
 */
import MenuItem from "@mui/material/MenuItem";
import { screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { MoreMenu } from "./MoreMenu";

it("runs an item chosen by keyboard, closes, and gives the focus back to its button", async () => {
  const edit = vi.fn();
  const { user } = renderInApp(
    <MoreMenu aria-label="More">
      <MenuItem onClick={edit}>Edit</MenuItem>
    </MoreMenu>,
  );
  const more = screen.getByLabelText("More");
  await user.click(more);
  expect(more).toHaveAttribute("aria-controls", screen.getByRole("menu").id);

  // No arrow key comes first: Enter finds the item only because opening the menu has focused it.
  await user.keyboard("{Enter}");
  expect(edit).toHaveBeenCalledOnce();
  expect(screen.queryByRole("menu")).toBeNull();
  expect(more).toHaveFocus();
});

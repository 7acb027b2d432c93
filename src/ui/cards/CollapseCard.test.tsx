/*
 * Checks when `CollapseCard` folds and when it must not: by its row, by its arrow, with a form
 * error and under `alwaysOpen`. The tests read the state from the arrow's `aria-expanded`, so
 * where the arrow is gone they look at the content instead.
 */
import Switch from "@mui/material/Switch";
import { render, screen, waitFor } from "@testing-library/react";
import userEvent from "@testing-library/user-event";
import { createPortal } from "react-dom";
import { describe, expect, it } from "vitest";
import { CollapseCard } from "./CollapseCard";

/**
 * The name is the card's `aria-label`, made of the title "Wired" and the word "section".
 */
const arrow = () => screen.getByRole("button", { name: "Wired section" });
const isOpen = () => arrow().getAttribute("aria-expanded") === "true";

describe("CollapseCard", () => {
  it("folds by its row and by the keyboard, and keeps what was typed", async () => {
    render(
      <CollapseCard title="Wired">
        <input aria-label="Gateway" />
      </CollapseCard>,
    );
    await userEvent.type(screen.getByLabelText("Gateway"), "10.0.0.1");
    await userEvent.click(screen.getByText("Wired"));
    // Folding is animated, so the field is hidden only after a wait.
    await waitFor(() => expect(screen.getByLabelText("Gateway")).not.toBeVisible());

    arrow().focus();
    await userEvent.keyboard("{Enter}");
    // A query by role passes over hidden elements, so finding the field shows that the card is
    // open again; its value shows that it was never unmounted.
    expect(screen.getByRole("textbox", { name: "Gateway" })).toHaveValue("10.0.0.1");
  });

  // The link case clicks the `b` inside the link, so the card has to look at the ancestors of the
  // target. The menu entry is a portal: React bubbles its click to the row although its element
  // lies outside it.
  it.each(["switch", "link", "name", "menu entry", "end note"])("stays open on a click on the %s in its row", async (control) => {
    render(
      <CollapseCard
        title="Wired"
        editTitle={<input data-testid="name" />}
        startTitleAdornment={<Switch data-testid="switch" />}
        startAdornment={
          <>
            <a href="#help">
              <b data-testid="link">Help</b>
            </a>
            {createPortal(<p data-testid="menu entry" />, document.body)}
          </>
        }
        endAdornment={<span data-testid="end note" />}
      />,
    );
    await userEvent.click(screen.getByTestId(control));
    expect(isOpen()).toBe(true);
  });

  it("opens for a form error, and can be folded only once that is mended", async () => {
    const { rerender } = render(<CollapseCard title="Wired" open={false} />);
    expect(isOpen()).toBe(false);
    rerender(<CollapseCard title="Wired" open={false} hasFormError />);
    // The click does fold the card, but the next render finds the error still there and unfolds it
    // at once.
    await userEvent.click(arrow());
    expect(isOpen()).toBe(true);

    // The card stays open here because `open` sets just the first state.
    rerender(<CollapseCard title="Wired" open={false} />);
    expect(isOpen()).toBe(true);
    await userEvent.click(arrow());
    expect(isOpen()).toBe(false);
  });

  it("follows alwaysOpen in both directions", async () => {
    const card = (alwaysOpen: boolean) => (
      <CollapseCard title="Wired" open={false} alwaysOpen={alwaysOpen}>
        Body
      </CollapseCard>
    );
    const { rerender } = render(card(false));
    rerender(card(true));
    await userEvent.click(screen.getByText("Wired"));
    expect(screen.getByText("Body")).toBeVisible();
    expect(screen.queryByRole("button")).toBeNull();
    // Had the click on the row been counted under `alwaysOpen`, the card would now come back
    // unfolded.
    rerender(card(false));
    expect(isOpen()).toBe(false);
  });
});

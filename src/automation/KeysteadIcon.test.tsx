/*
 * Checks that the icon is mere decoration by default, and that `titleAccess` turns it into an
 * image which can be found by that name.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { KeysteadIcon } from "./KeysteadIcon";

it("is hidden from screen readers unless it is given a name", () => {
  renderInApp(
    <>
      <KeysteadIcon />
      <KeysteadIcon titleAccess="Keystead" />
    </>,
  );
  const [decoration, named] = screen.getAllByTestId("KeysteadIcon");
  expect(decoration).toHaveAttribute("aria-hidden", "true");
  expect(screen.getByRole("img", { name: "Keystead" })).toBe(named);
});

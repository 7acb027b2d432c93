/*
 * Fires the start of autofill animations on an input and reads the hook's answer from the input's
 * accessible name.
 */
import { fireEvent, render, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { useAutofillDetection } from "./useAutofillDetection";

function Form() {
  // No input is called "absent": a name without a match must not keep the next one from being
  // heard.
  const { isUsingAutofill } = useAutofillDetection(["absent", "email"]);
  return <input name="email" aria-label={isUsingAutofill ? "Filled" : "Typed"} />;
}

it("follows the browser's autofill of the named inputs", () => {
  render(<Form />);
  const animate = (animationName: string) =>
    fireEvent(screen.getByRole("textbox"), Object.assign(new Event("animationstart"), { animationName }));
  animate("mui-auto-fill");
  expect(screen.getByLabelText("Filled")).toBeVisible();
  animate("mui-auto-fill-cancel");
  expect(screen.getByLabelText("Typed")).toBeVisible();
});

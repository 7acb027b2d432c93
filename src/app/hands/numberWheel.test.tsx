/*
 * Turns the wheel over a focused field: a number field must let go of the focus, while a text
 * field, which has no arrows to turn, keeps it.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";

it.each([
  { type: "number", hasFocus: false },
  { type: "text", hasFocus: true },
])("after the wheel has turned over it, a $type field has the focus: $hasFocus", ({ type, hasFocus }) => {
  renderInApp(<input aria-label="Port" type={type} />);
  const field = screen.getByLabelText("Port");
  field.focus();
  fireEvent.wheel(field);
  expect(document.activeElement === field).toBe(hasFocus);
});

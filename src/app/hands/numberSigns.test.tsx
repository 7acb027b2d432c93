/*
 * Offers characters one by one to a number field and a text field, and compares those that get
 * through.
 */
import { fireEvent, screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";

it.each([
  { type: "number", taken: "-1.5e3", refused: "%d, +" },
  { type: "text", taken: "-1.5e3%d, +", refused: "" },
])("a $type field takes each of '$taken' and refuses each of '$refused'", ({ type, taken, refused }) => {
  renderInApp(<input aria-label="Level" type={type} />);
  // False once a listener has prevented the event, so the filter keeps the accepted characters.
  const takes = (data: string) =>
    fireEvent(screen.getByLabelText("Level"), new InputEvent("beforeinput", { data, bubbles: true, cancelable: true }));
  expect([...taken, ...refused].filter(takes).join("")).toBe(taken);
});

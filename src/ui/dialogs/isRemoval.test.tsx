/*
 * Renders the same confirmation in the newer and the older set and checks that both colour its
 * button alike. The label "Go on" tells of no loss, so the title alone decides, and a title that
 * is an element instead of a string doesn't count.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { LegacyDialog } from "../older/dialogs/LegacyDialog";
import { NewerDialog } from "./newer/NewerDialog";

const sets = { newer: NewerDialog, older: LegacyDialog };

it.each([
  { titleContent: "Delete Office?", isRed: true },
  { titleContent: "Format Disk 1?", isRed: true },
  { titleContent: "Are you sure you want to reset to factory default?", isRed: true },
  { titleContent: "Reboot Device?", isRed: false },
  { titleContent: "Disable Notifications?", isRed: false },
  { titleContent: <b>Delete</b>, isRed: false },
])("the button under $titleContent is red in both sets: $isRed", ({ titleContent, isRed }) => {
  for (const Dialog of Object.values(sets)) {
    renderInApp(<Dialog dialog={{ variant: "confirm", titleContent, confirmButtonContent: "Go on", isOpen: true, close() {} }} />);
  }
  // Both dialogs stand in one document, so this finds two buttons, the newer set's first.
  const areRed = screen.getAllByText("Go on").map((button) => button.classList.contains("MuiButton-colorError"));
  expect(areRed).toEqual([isRed, isRed]);
});

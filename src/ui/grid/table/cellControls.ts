import type { FocusEvent, KeyboardEvent } from "react";

const TEXT_FIELDS = "input:not([type=checkbox], [type=radio], [aria-hidden=true]), textarea, select, [role=combobox], [contenteditable]";
// A disabled button lets a press through to its cell, which must not open the row then.
const CONTROL_CELLS = ".checkbox-cell, .actions-cell";
const CONTROLS = `${TEXT_FIELDS}, ${CONTROL_CELLS}, input, button, a, label, [role=button], .MuiSwitch-root, .MuiInputBase-root`;

/** A greyed control would let a press through to its row or card, which would open. */
export const greyedControlsCatchPresses = { "& button:disabled, & input:disabled": { pointerEvents: "auto" } } as const;

/** Enter goes from a cell into its field, Escape back; between them all keys are the field's. */
export function keepKeysForFields(event: KeyboardEvent) {
  const target = event.target as Element;
  const cell = target.closest<HTMLElement>("[role=gridcell]");
  if (!cell) return;
  const field = cell.querySelector<HTMLElement>(TEXT_FIELDS);
  if (target !== cell) {
    if (!field) return;
    event.stopPropagation();
    if (event.key === "Escape") cell.focus();
  } else if (event.key === "Enter") {
    const control = field ?? cell.querySelector<HTMLElement>("input:enabled, button:enabled");
    if (!control) return;
    event.stopPropagation();
    event.preventDefault();
    control.focus();
  }
}

/** The base hands a cell's focus on to the control in it: right for a checkbox, but a select would catch the arrows. */
export function keepFocusOnCell(event: FocusEvent) {
  if (event.target.matches("[role=gridcell]") && event.target.querySelector(TEXT_FIELDS)) event.stopPropagation();
}

/** Also true for a cell's open menu, which stands elsewhere in the page. */
export function isFromControl({ target, currentTarget }: { target: EventTarget; currentTarget: Element }) {
  if (!currentTarget.contains(target as Node)) return true;
  const control = (target as Element).closest(CONTROLS);
  return control !== null && currentTarget.contains(control);
}

/** Two quick taps on neighbouring controls are counted like a double click, and are none. */
const SAME_PLACE_PX = 15;

const CONTROLS = "button, a, input, [role=button], [role=menuitem], [role=option], [role=tab]";

/** React may reuse a button's element for the next one, as "Continue" becomes "Begin Updates". A number in its text may change. */
const nameOf = (control: Element) => (control.getAttribute("aria-label") ?? control.textContent).replace(/\d+/g, "");

/** A menu that has closed can still be clicked while it fades out. */
const isInClosedMenu = (element: Element) => Boolean(element.closest("[role=menu], [role=listbox]")?.closest("[aria-hidden=true]"));

/**
 * The second half of a double click is meant for what the first half has hit. By then another control may have appeared there:
 * a dialog, the "Delete" of the row that has moved up, "Cancel" in place of "Edit".
 */
export function guardStrayClicks() {
  let hit: { element: Element; name: string | null; x: number; y: number } | undefined;

  function guard(event: MouseEvent) {
    const clicked = event.target as Element;
    // A click on a label is followed by one on its field.
    const control = clicked.closest("label") ?? clicked.closest(CONTROLS);
    const found = { element: control ?? clicked, name: control && nameOf(control), x: event.clientX, y: event.clientY };
    const isSecondHalf = event.detail > 1 && hit && Math.hypot(found.x - hit.x, found.y - hit.y) < SAME_PLACE_PX;
    if ((isSecondHalf && (found.element !== hit?.element || found.name !== hit.name)) || isInClosedMenu(clicked)) {
      event.preventDefault();
      event.stopImmediatePropagation();
    } else if (event.type === "click") {
      hit = found;
    }
  }

  // A dialog remembers a press beside its window, and would take the next click inside for one on its backdrop.
  const types = ["mousedown", "click"] as const;
  for (const type of types) document.addEventListener(type, guard, { capture: true });
  return () => {
    for (const type of types) document.removeEventListener(type, guard, { capture: true });
  };
}

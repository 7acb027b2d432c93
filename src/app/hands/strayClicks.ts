/** Two quick taps on neighbouring controls are counted like a double click, and are none. */
const SAME_PLACE_PX = 15;

const CONTROLS = "button, a, input, [role=button], [role=menuitem], [role=option], [role=tab]";

/** An element may be used for the next thing, as "Continue" becomes "Begin Updates". A number in a text may move on. */
function meaningOf(control: Element | null) {
  return control && `${control.id} ${(control.getAttribute("aria-label") ?? control.textContent).replace(/\d+/g, "")}`;
}

/** A menu that has closed can still be seen, and hit, while it fades. */
const isInClosedMenu = (element: Element) => Boolean(element.closest("[role=menu], [role=listbox]")?.closest("[aria-hidden=true]"));

/**
 * The second half of a double click is meant for what the first half has hit. By then something else may stand there:
 * the area beside a dialog that has just opened, the bin of the row that has moved up, "Cancel" in place of "Edit".
 */
export function guardStrayClicks() {
  let hit: { target: Element; meaning: string | null; x: number; y: number } | undefined;

  function look(event: MouseEvent) {
    const clicked = event.target as Element;
    // A click on a label is followed by one on its field.
    const control = clicked.closest("label") ?? clicked.closest(CONTROLS);
    const found = { target: control ?? clicked, meaning: meaningOf(control), x: event.clientX, y: event.clientY };
    const isRepeated = event.detail > 1 && hit && Math.hypot(found.x - hit.x, found.y - hit.y) < SAME_PLACE_PX;
    const isStray = isRepeated && (found.target !== hit?.target || found.meaning !== hit.meaning);
    return { found, isStray: isStray || isInClosedMenu(clicked) };
  }

  function guard(event: MouseEvent) {
    const { found, isStray } = look(event);
    if (!isStray) {
      hit = found;
      return;
    }
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  /** Else it would mark the word, or focus the field, that lies below a dialog or menu that has just closed. */
  function guardPress(event: MouseEvent) {
    if (look(event).isStray) event.preventDefault();
  }

  const options = { capture: true };
  document.addEventListener("click", guard, options);
  document.addEventListener("mousedown", guardPress, options);
  return () => {
    document.removeEventListener("click", guard, options);
    document.removeEventListener("mousedown", guardPress, options);
  };
}

import { isFocusLost } from "./keptFocus";

/** Not a text field: a phone would open its keyboard. */
const STOPS = "button:not(:disabled), a[href], [tabindex='0'], input[type=checkbox]:not(:disabled)";

type Place = { parent: Element; index: number };

/** From the control outwards, up to the page's content. */
function placesOf(control: Element): Place[] {
  const { parentElement: parent } = control;
  if (!parent || !control.closest("main") || control.matches("main")) return [];
  return [{ parent, index: [...parent.children].indexOf(control) }, ...placesOf(parent)];
}

function firstStop(element: Element | undefined) {
  return element?.matches(STOPS) ? element : element?.querySelector(STOPS);
}

/** A row that is deleted takes the focused control along. The keyboard goes on with the row that has moved up, or else beside it. */
export function keepFocusAfterRemoval() {
  let control: Element | undefined;
  let places: Place[] = [];
  let address = "";

  function follow({ target }: Event) {
    const isInPage = target instanceof Element && target.closest("main") !== null;
    // A dialog hands the keyboard back to the control that has opened it.
    if (!isInPage) return;
    control = target;
    places = placesOf(target);
    address = location.hash;
  }

  function goOn() {
    if (!control || control.isConnected || (document.activeElement !== control && !isFocusLost())) return;
    control = undefined;
    // A new page starts at its top.
    if (address !== location.hash) return;
    const near = places.flatMap(({ parent, index }) =>
      parent.isConnected ? [parent.children[index], parent.children[index - 1], parent] : [],
    );
    const stop = near.map(firstStop).find(Boolean);
    if (stop instanceof HTMLElement) stop.focus({ preventScroll: true });
  }

  // Whoever presses elsewhere has left the control.
  function forget({ target }: Event) {
    if ((target as Element).closest("main")) control = undefined;
  }
  const removals = new MutationObserver(goOn);
  removals.observe(document.body, { childList: true, subtree: true });
  document.addEventListener("pointerdown", forget, { capture: true });
  document.addEventListener("focusin", follow);
  return () => {
    removals.disconnect();
    document.removeEventListener("pointerdown", forget, { capture: true });
    document.removeEventListener("focusin", follow);
  };
}

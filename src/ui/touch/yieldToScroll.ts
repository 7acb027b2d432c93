/** A finger never rests quite still, and shows its way after that. */
const DECISION_PX = 8;

/**
 * Lets the page scroll when a swipe up or down happens to begin on the element. Its pointerdown comes with its default prevented; a
 * second one follows as soon as the finger moves sideways. So whoever listens passes over prevented presses, and needs to know
 * nothing else of this. A tap comes as a press and a release. Mouse and pen are left alone.
 */
export function yieldToScroll(element: HTMLElement) {
  let touch: { press: PointerEvent; owner?: "element" | "page" } | undefined;
  let isRepeating = false;
  let isAnnounced = false;

  function repeat(type: string, { clientX, clientY }: { clientX: number; clientY: number }) {
    if (!touch) return;
    const { pointerId, pointerType, isPrimary, target } = touch.press;
    const place = { clientX, clientY, pointerId, pointerType, isPrimary, button: 0, buttons: type === "pointerdown" ? 1 : 0 };
    isRepeating = true;
    target?.dispatchEvent(new PointerEvent(type, { ...place, bubbles: true, cancelable: true }));
    isRepeating = false;
  }

  function take(place: { clientX: number; clientY: number }) {
    if (!touch) return;
    touch.owner = "element";
    repeat("pointerdown", place);
  }

  function press(event: PointerEvent) {
    if (isRepeating) return;
    touch = undefined;
    if (event.pointerType !== "touch") return;
    isAnnounced = true;
    event.preventDefault();
    if (event.isPrimary) touch = { press: event };
  }

  // While a finger scrolls the page, the next one comes without a pointerdown. MUI's slider would take it at once.
  function startTouch(event: TouchEvent) {
    if (!isAnnounced) event.stopImmediatePropagation();
    isAnnounced = false;
  }

  function decide(place: { clientX: number; clientY: number }) {
    if (!touch || touch.owner) return;
    const across = Math.abs(place.clientX - touch.press.clientX);
    const down = Math.abs(place.clientY - touch.press.clientY);
    if (Math.hypot(across, down) < DECISION_PX) return;
    // From where it began. The move itself is still on its way to whoever listens.
    if (across > down) take(touch.press);
    else touch.owner = "page";
  }

  // Not every browser tells of the pointer's move before the touch's, and only the latter can keep the page still.
  function moveTouch(event: TouchEvent) {
    decide(event.touches[0]);
    if (touch?.owner === "element" && event.cancelable) event.preventDefault();
  }

  // The browser makes no click of a touch that only stops a page from rolling on.
  function tap(event: MouseEvent) {
    if (!touch || touch.owner) return;
    // A click on the element's label, which the browser repeats here, is none.
    if (Math.hypot(event.clientX - touch.press.clientX, event.clientY - touch.press.clientY) > 2 * DECISION_PX) return;
    take(event);
    repeat("pointerup", event);
  }

  const listening = new AbortController();
  const { signal } = listening;
  element.addEventListener("pointerdown", press, { signal, capture: true });
  element.addEventListener("pointermove", decide, { signal, capture: true });
  element.addEventListener("touchstart", startTouch, { signal, capture: true, passive: true });
  element.addEventListener("touchmove", moveTouch, { signal, passive: false });
  element.addEventListener("click", tap, { signal });
  element.style.touchAction = "pan-y";
  return () => {
    listening.abort();
    element.style.touchAction = "";
  };
}

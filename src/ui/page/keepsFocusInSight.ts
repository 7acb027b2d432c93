/** Room for a field's frame and its message. */
const MARGIN_PX = 24;

function scrollerOf(element: Element): Element | undefined {
  const parent = element.parentElement;
  if (!parent) return undefined;
  return /auto|scroll/.test(getComputedStyle(parent).overflowY) && parent.scrollHeight > parent.clientHeight ? parent : scrollerOf(parent);
}

/** A long text may be larger than the window: there it is the line that is being written. */
function placeOf(field: Element) {
  const selection = field.matches("[contenteditable=true]") && getSelection();
  const line = selection && selection.rangeCount > 0 && selection.getRangeAt(0).getBoundingClientRect();
  return line && line.height > 0 ? line : field.getBoundingClientRect();
}

/**
 * The `ref` of a foot that stays in view over what scrolls beneath it. To the browser, a field behind it is visible: one that the
 * keyboard reaches, or over which a phone's keyboard moves the foot, is scrolled up.
 */
export function keepsFocusInSight(foot: HTMLElement | null) {
  if (!foot) return;
  let isPressed = false;
  const visit = new AbortController();
  const options = { capture: true, signal: visit.signal };

  function uncover() {
    const field = document.activeElement;
    const scroller = foot && scrollerOf(foot);
    if (!foot || !field || !scroller?.contains(field) || foot.contains(field)) return;
    const covered = placeOf(field).bottom - foot.getBoundingClientRect().top;
    if (covered > 0) scroller.scrollBy(0, covered + MARGIN_PX);
  }

  const notePress = ({ type }: Event) => {
    isPressed = type === "pointerdown";
  };
  for (const type of ["pointerdown", "pointerup", "pointercancel"]) document.addEventListener(type, notePress, options);
  // The browser scrolls first. Moved away from under the pointer, a control would miss its click.
  const uncoverSoon = () => void requestAnimationFrame(() => isPressed || uncover());
  for (const type of ["focusin", "input"]) document.addEventListener(type, uncoverSoon, options);
  window.visualViewport?.addEventListener("resize", uncoverSoon, options);
  return () => visit.abort();
}

/** Where a held key goes on writing. In a one-line field, Enter submits. */
const WRITES = { Enter: "textarea, [contenteditable=true]", " ": "textarea, [contenteditable=true], input" };

/** Tabs, menu entries and buttons that are links. To the browser a link knows no Space, and the page is scrolled. */
const PRESSABLE_LINKS = "a.MuiButtonBase-root, a[role]";

const isPress = (key: string): key is keyof typeof WRITES => key in WRITES;

/**
 * Enter and Space press a control once, however long they are held. The browser repeats Enter 30 times a second, and would answer
 * the question that the first press has opened; and a Space that is let go would press what stands there by then.
 */
export function guardHeldKeys() {
  let pressedOn: EventTarget | null = null;

  function guard(event: KeyboardEvent) {
    const { key, type, target, repeat } = event;
    if (!isPress(key)) return;
    if (type === "keydown" && !repeat) pressedOn = target;
    const isOwn = target === pressedOn && (!repeat || (target as Element).matches(WRITES[key]));
    if (isOwn && key === " " && target instanceof HTMLElement && target.matches(PRESSABLE_LINKS)) {
      event.preventDefault();
      if (type === "keyup") target.click();
    }
    if (isOwn) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  const types = ["keydown", "keypress", "keyup"] as const;
  for (const type of types) document.addEventListener(type, guard, { capture: true });
  return () => {
    for (const type of types) document.removeEventListener(type, guard, { capture: true });
  };
}

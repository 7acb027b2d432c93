/** The browser repeats a held Enter 30 times a second, and would answer the question that the first press has opened. */
export function guardHeldKeys() {
  function guard(event: KeyboardEvent) {
    if (event.key !== "Enter" || !event.repeat) return;
    // Here each Enter is a new line.
    if ((event.target as Element).matches("textarea, [contenteditable=true]")) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  }

  document.addEventListener("keydown", guard, { capture: true });
  return () => document.removeEventListener("keydown", guard, { capture: true });
}

/** A number field that has the focus takes the wheel for its arrows: whoever scrolls on to "Save" would change it unnoticed. */
export function guardNumberWheel() {
  function guard({ target }: WheelEvent) {
    if (target instanceof HTMLInputElement && target.type === "number") target.blur();
  }

  document.addEventListener("wheel", guard, { capture: true, passive: true });
  return () => document.removeEventListener("wheel", guard, { capture: true });
}

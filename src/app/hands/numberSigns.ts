// A phone's number pad may have only the comma that its user's country writes.
const [, decimalSign] = (1.1).toLocaleString();
const FOREIGN_SIGN = new RegExp(`[^\\p{Nd}.e${decimalSign}-]`, "iu");

/** Only Chromium refuses by itself what belongs to no number. Elsewhere a field with "50%" or "+5" reads as empty. */
export function guardNumberSigns() {
  function guard(event: InputEvent) {
    const field = event.target;
    if (field instanceof HTMLInputElement && field.type === "number" && FOREIGN_SIGN.test(event.data ?? "")) event.preventDefault();
  }

  document.addEventListener("beforeinput", guard);
  return () => document.removeEventListener("beforeinput", guard);
}

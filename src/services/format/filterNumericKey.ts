type KeyDown = Pick<KeyboardEvent, "code" | "target" | "preventDefault">;

/** For a text field's `onKeyDown`: blocks a point or a minus that would spoil the number. */
export function filterNumericKey(event: KeyDown, allowsNegatives = false, allowsDecimals = false) {
  const { value, selectionStart } = event.target as HTMLInputElement;
  const isPoint = event.code === "Period" || event.code === "NumpadDecimal";
  const isMinus = event.code === "Minus" || event.code === "NumpadSubtract";
  const fitsPoint = allowsDecimals && !value.includes(".");
  const fitsMinus = allowsNegatives && !value.includes("-") && !selectionStart;
  if ((isPoint && !fitsPoint) || (isMinus && !fitsMinus)) event.preventDefault();
}

/** For a text field's `onBeforeInput`: only digits can be typed or pasted. In some browsers Enter comes as a sign too. */
export function acceptDigits(event: { data: string; preventDefault(): void }) {
  if (/[^\d\r]/.test(event.data)) event.preventDefault();
}

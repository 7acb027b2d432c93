import { type ChangeEvent, type CompositionEvent, useState } from "react";

/** Were React to write a changed text, the caret would jump to its end. */
function writeField(field: HTMLInputElement, text: string, caret: number) {
  if (field.value === text) return;
  // Numbers and e-mail addresses tell of no caret.
  const hasCaret = field.selectionStart !== null;
  field.value = text;
  if (hasCaret) field.setSelectionRange(caret, caret);
}

const beforeCaret = (field: HTMLInputElement) => field.value.slice(0, field.selectionStart ?? undefined);

/** Rewrites the typed text where it stands. */
export function rewriteField(field: HTMLInputElement, rewrite: (typed: string) => string) {
  writeField(field, rewrite(field.value), rewrite(beforeCaret(field)).length);
}

/** Brings back the text from before the last typing or pasting. */
export function undoTyping(field: HTMLInputElement, before: string) {
  writeField(field, before, beforeCaret(field).length - (field.value.length - before.length));
}

/**
 * For an input that rewrites what is typed, as into upper case. A phone's keyboard composes each word, and would repeat the
 * letters that it has so far if they changed meanwhile: they stay as typed until the word is done. `onChange` hears only what is rewritten.
 */
export function useRewrittenText(text: string, rewrite: (typed: string) => string, onChange: (rewritten: string) => void) {
  const [composed, setComposed] = useState<string>();

  function write(field: HTMLInputElement) {
    rewriteField(field, rewrite);
    setComposed(undefined);
  }

  return {
    value: composed ?? text,
    onChange({ target: field, nativeEvent }: ChangeEvent<HTMLInputElement>) {
      if ((nativeEvent as InputEvent).isComposing) setComposed(field.value);
      else write(field);
      onChange(rewrite(field.value));
    },
    onCompositionEnd: ({ target }: CompositionEvent) => write(target as HTMLInputElement),
  };
}

import { type ChangeEvent, type CompositionEvent, useState } from "react";

/** Rewrites the typed text where it stands. Were React to write it, the caret would jump to its end. */
function rewriteField(field: HTMLInputElement, rewrite: (typed: string) => string) {
  const text = rewrite(field.value);
  if (text === field.value) return;
  // Numbers and e-mail addresses tell of no caret.
  const caret = field.selectionStart === null ? null : rewrite(field.value.slice(0, field.selectionStart)).length;
  field.value = text;
  if (caret !== null) field.setSelectionRange(caret, caret);
}

/**
 * For an input that rewrites what is typed, as into upper case. A phone's keyboard composes each word, and would repeat the
 * letters that it has so far if they changed meanwhile: they stay as typed until the word is done. `onChange` hears only what is rewritten.
 */
export function useRewrittenText<Text extends string | number>(
  text: Text,
  rewrite: (typed: string) => string,
  onChange: (rewritten: string) => void,
) {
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

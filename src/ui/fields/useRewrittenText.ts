import { type ChangeEvent, type CompositionEvent, useState } from "react";

/**
 * For an input that rewrites what is typed, as into upper case. A phone's keyboard composes each word, and would repeat the
 * letters that it has so far if they changed meanwhile: they stay as typed until the word is done. `onChange` hears only what is rewritten.
 */
export function useRewrittenText(text: string, rewrite: (typed: string) => string, onChange: (rewritten: string) => void) {
  const [composed, setComposed] = useState<string>();

  function write(field: HTMLInputElement) {
    // Were React to write the changed text, the caret would jump to its end.
    const caret = rewrite(field.value.slice(0, field.selectionStart ?? undefined)).length;
    field.value = rewrite(field.value);
    field.setSelectionRange(caret, caret);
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

import { type ChangeEvent, type CompositionEvent, useState } from "react";
import { rewriteField, undoTyping } from "../fields/useRewrittenText";

type Options = {
  /** The text of the form's value. */
  stored: string | number;
  /** What the field would show of the typed text, were that its value. */
  read(typed: string): string | number;
  store(typed: string): void;
  /** The field shows `stored` at once, not only when it is left. */
  isRewritten?: boolean;
  isAllowed?(typed: string): boolean;
};

/**
 * The text of a field whose value isn't always what was typed to the letter, such as one without the blanks at its ends: the field
 * shows what was typed until it is left, or no blank could be typed between two words.
 */
export function useTypedText({ stored, read, store, isRewritten = false, isAllowed = () => true }: Options) {
  const [typed, setTyped] = useState<{ text: string; isComposing?: boolean }>();
  const isUpToDate = typed && !isRewritten && String(read(typed.text)) === String(stored);
  // A phone's keyboard would repeat the word that it is composing if that were rewritten meanwhile.
  const shown = typed && (typed.isComposing || isUpToDate) ? typed.text : stored;
  const rewrite = (text: string) => String(read(text));

  return {
    shown,
    change({ target, nativeEvent }: ChangeEvent<HTMLInputElement>) {
      const { isComposing } = nativeEvent as InputEvent;
      const text = target.value;
      const before = String(shown);
      setTyped({ text, isComposing });
      // Deleting always works.
      if (text.length >= before.length && !isAllowed(text)) {
        if (!isComposing) undoTyping(target, before);
        return;
      }
      if (isRewritten && !isComposing) rewriteField(target, rewrite);
      store(text);
    },
    endComposition({ target }: CompositionEvent) {
      if (isRewritten) rewriteField(target as HTMLInputElement, rewrite);
      setTyped((last) => last && { text: last.text });
    },
    leave: () => setTyped(undefined),
  };
}

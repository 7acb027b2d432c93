import type Inputmask from "inputmask";
import { type RefObject, useEffect, useEffectEvent } from "react";

export type InputMask = string | Inputmask.Options;

/** A record of options must keep its identity between renders: each new one is applied afresh. */
export function useInputMask(element: RefObject<HTMLInputElement | null>, mask: InputMask | undefined, onText: (text: string) => void) {
  const tellText = useEffectEvent(onText);

  useEffect(() => {
    const input = element.current;
    if (!input || !mask) return;
    let applied: Inputmask.Instance | undefined;
    let isOver = false;
    // The mask writes the element's value itself, so React sees no change.
    const readText = () => tellText(input.value);

    import("inputmask").then(({ default: createMask }) => {
      if (isOver) return;
      applied = createMask({ jitMasking: true, ...(typeof mask === "string" ? { mask } : mask) }).mask(input);
      input.addEventListener("input", readText);
    });

    return () => {
      isOver = true;
      input.removeEventListener("input", readText);
      applied?.remove();
    };
  }, [element, mask]);
}

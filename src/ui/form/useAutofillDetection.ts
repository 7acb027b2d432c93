/*
 * Tells whether the browser has filled in one of the named inputs, by listening on their DOM nodes
 * for the start of an animation.
 */
import { useEffect, useState } from "react";

// Browsers have no event for it; MUI's inputs run this animation while they match ":autofill".
const AUTOFILL_ANIMATION = "mui-auto-fill";

export function useAutofillDetection(names: readonly string[]) {
  const [isUsingAutofill, setIsUsingAutofill] = useState(false);
  // Text compares by content, so an array written anew at each render does not subscribe again.
  const nameList = names.join("\n");

  useEffect(() => {
    // A name that matches no input adds nothing.
    const inputs = nameList
      .split("\n")
      .flatMap((name) => document.querySelector<HTMLInputElement>(`input[name="${CSS.escape(name)}"]`) ?? []);
    // Another animation's name, such as "mui-auto-fill-cancel", sets the answer back to false.
    const hear = ({ animationName }: AnimationEvent) => setIsUsingAutofill(animationName === AUTOFILL_ANIMATION);
    for (const input of inputs) input.addEventListener("animationstart", hear);
    return () => {
      for (const input of inputs) input.removeEventListener("animationstart", hear);
    };
  }, [nameList]);

  return { isUsingAutofill };
}

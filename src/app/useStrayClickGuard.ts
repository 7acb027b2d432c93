import { useEffect } from "react";

const CONTROLS = "button, a, label, input, [role=button], [role=menuitem], [role=option], [role=tab]";

/**
 * The second half of a double click is meant for what the first half has hit. By then something else may stand there:
 * the area beside a dialog that has just opened, the bin of the row that has moved up, "Cancel" in place of "Edit".
 */
export function useStrayClickGuard() {
  useEffect(() => {
    let hit: Element | undefined;

    function guard(event: MouseEvent) {
      const target = event.target as Element;
      const control = target.closest(CONTROLS) ?? target;
      if (event.detail < 2 || control === hit) {
        hit = control;
        return;
      }
      event.preventDefault();
      event.stopImmediatePropagation();
    }

    document.addEventListener("click", guard, { capture: true });
    return () => document.removeEventListener("click", guard, { capture: true });
  }, []);
}

import { useEffect } from "react";

/**
 * A control that is disabled while its own command runs loses the keyboard, though the browser tells nobody. It gets the keyboard back
 * when it is usable again, unless the user has gone on.
 */
export function useKeptFocus() {
  useEffect(() => {
    let control: Element | null = null;
    const enabling = new MutationObserver(() => {
      const isLost = document.activeElement === document.body;
      if (isLost && control instanceof HTMLElement && !control.matches(":disabled")) control.focus({ preventScroll: true });
    });

    function follow({ target }: FocusEvent) {
      enabling.disconnect();
      control = target as Element;
      enabling.observe(control, { attributeFilter: ["disabled"] });
    }

    // Also told of a control that has been disabled, by some browsers.
    function leave() {
      if (!control?.matches(":disabled")) enabling.disconnect();
    }

    document.addEventListener("focusin", follow);
    document.addEventListener("focusout", leave);
    return () => {
      enabling.disconnect();
      document.removeEventListener("focusin", follow);
      document.removeEventListener("focusout", leave);
    };
  }, []);
}

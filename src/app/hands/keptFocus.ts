const isInDialog = (target: EventTarget | null) => target instanceof Element && target.closest(".MuiModal-root") !== null;

/** Nothing has the keyboard, or only what is fading out with its dialog. */
export const isFocusLost = () => document.activeElement === document.body || Boolean(document.activeElement?.closest("[aria-hidden=true]"));

/**
 * A control that is disabled while its own command runs loses the keyboard, though the browser tells nobody. It gets the keyboard back
 * when it is usable again, unless the user has gone on. So does one whose command was confirmed in a dialog: that gives the keyboard
 * back when it closes, in vain if the control is disabled by then.
 */
export function keepFocus() {
  let control: Element | null = null;
  let awaited: HTMLElement | undefined;

  function giveBack() {
    if (!awaited || !isFocusLost()) return;
    awaited.focus({ preventScroll: true });
    awaited = undefined;
  }

  const enabling = new MutationObserver((changes) => {
    const enabled = changes.map(({ target }) => target).find((target) => target instanceof HTMLElement && !target.matches(":disabled"));
    awaited = enabled as HTMLElement | undefined;
    giveBack();
  });
  // A quick answer comes while the dialog is still fading out, and has the keyboard.
  const closing = new MutationObserver(giveBack);
  closing.observe(document.body, { childList: true });

  function forget() {
    enabling.disconnect();
    awaited = undefined;
  }

  function follow({ target }: FocusEvent) {
    if (!isInDialog(target)) forget();
    control = target as Element;
    enabling.observe(control, { attributeFilter: ["disabled"] });
  }

  // Also told of a control that has been disabled, by some browsers.
  function leave({ relatedTarget }: FocusEvent) {
    if (!control?.matches(":disabled") && !isInDialog(control) && !isInDialog(relatedTarget)) forget();
  }

  document.addEventListener("focusin", follow);
  document.addEventListener("focusout", leave);
  return () => {
    enabling.disconnect();
    closing.disconnect();
    document.removeEventListener("focusin", follow);
    document.removeEventListener("focusout", leave);
  };
}

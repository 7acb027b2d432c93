/** A disabled button hears of no press: what lies behind it does. One that is at work, or rests with its form, is disabled on purpose. */
function sleepingButtonAt({ target, clientX: x, clientY: y }: MouseEvent) {
  return [...(target as Element).querySelectorAll<HTMLButtonElement>("button:disabled")].find((button) => {
    const { left, right, top, bottom } = button.getBoundingClientRect();
    return (
      x >= left &&
      x <= right &&
      y >= top &&
      y <= bottom &&
      !button.closest("[aria-busy=true]") &&
      !button.querySelector("[role=progressbar]")
    );
  });
}

/**
 * Some buttons wait for the field that is being edited: "Save" for a text that is checked when it is left. A press on one of them
 * leaves the field and so enables the button, but the browser has already given the click to what lies behind it.
 */
export function pressWokenButtons() {
  let pressed: HTMLButtonElement | undefined;

  function press(event: MouseEvent) {
    pressed = sleepingButtonAt(event);
  }

  function click(event: MouseEvent) {
    const button = pressed;
    pressed = undefined;
    if (!button || button.disabled || !(event.target as Element).contains(button)) return;
    event.stopImmediatePropagation();
    button.click();
  }

  document.addEventListener("mousedown", press, { capture: true });
  document.addEventListener("click", click, { capture: true });
  return () => {
    document.removeEventListener("mousedown", press, { capture: true });
    document.removeEventListener("click", click, { capture: true });
  };
}

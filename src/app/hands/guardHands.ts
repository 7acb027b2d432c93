import { keepFocusAfterRemoval } from "./focusAfterRemoval";
import { guardHeldKeys } from "./heldKeys";
import { keepFocus } from "./keptFocus";
import { guardNumberWheel } from "./numberWheel";
import { guardPastes } from "./pastedText";
import { guardStrayClicks } from "./strayClicks";
import { pressWokenButtons } from "./wokenButtons";

/** What holds for fingers, keys and the clipboard on every screen. The page is drawn before anybody can need it. */
export function guardHands() {
  const guards = [guardStrayClicks, guardHeldKeys, guardNumberWheel, pressWokenButtons, keepFocus, keepFocusAfterRemoval, guardPastes];
  const stops = guards.map((start) => start());
  return () => {
    for (const stop of stops) stop();
  };
}

import { guardHeldKeys } from "./heldKeys";
import { guardNumberSigns } from "./numberSigns";
import { guardNumberWheel } from "./numberWheel";
import { guardPastes } from "./pastedText";
import { guardStrayClicks } from "./strayClicks";

/** What holds for fingers, keys and the clipboard on every screen. The page is drawn before anybody can need it. */
export function guardHands() {
  const stops = [guardStrayClicks, guardHeldKeys, guardNumberSigns, guardNumberWheel, guardPastes].map((start) => start());
  return () => {
    for (const stop of stops) stop();
  };
}
